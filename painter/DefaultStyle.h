#pragma once

// How elements look of which the page says nothing.
constexpr const char* defaultStyle = R"(
html, body, div, p, h1, h2, h3, h4, h5, h6, ul, ol, dl, dt, dd, pre, blockquote, address, center, form, fieldset,
legend, hr, article, aside, details, figure, figcaption, footer, header, hgroup, main, menu, nav, section, summary,
dir, noscript { display: block; }
head, title, meta, link, style, script, template, area, base, datalist, param, source, track, frameset, frame, noframes, iframe,
object, embed, audio, video, canvas, svg, input, select, textarea, button { display: none; }

html { color: #1c2430; }
body { margin: 12px 16px; line-height: 1.4; }
p, ul, ol, dl, pre, blockquote, figure, menu, dir { margin-top: 0.8em; margin-bottom: 0.8em; }
h1, h2, h3, h4, h5, h6 { font-weight: bold; line-height: 1.25; }
h1 { font-size: 1.7em; margin: 0.5em 0; }
h2 { font-size: 1.4em; margin: 0.7em 0 0.5em 0; }
h3 { font-size: 1.17em; margin: 0.8em 0 0.5em 0; }
h4, h5, h6 { font-size: 1em; margin: 1em 0 0.5em 0; }

a:link { color: #1450aa; text-decoration: underline; }
b, strong, th, dt { font-weight: bold; }
i, em, cite, dfn, var, address { font-style: italic; }
u, ins { text-decoration: underline; }
s, del, strike { text-decoration: line-through; }
small, sub, sup { font-size: 0.83em; }
big { font-size: 1.17em; }
sub { vertical-align: sub; }
sup { vertical-align: super; }
mark { background: #ffee88; }
pre, code, kbd, samp, tt { font-family: monospace; font-size: 0.9em; }
pre { white-space: pre; }
center { text-align: center; }
blockquote, figure { margin-left: 2em; margin-right: 2em; }
hr { border: 0; border-top: 1px solid #a0a8b0; margin: 0.8em 0; }

ul, ol, menu, dir { padding-left: 2em; list-style-type: disc; }
ol { list-style-type: decimal; }
ul ul, ol ul { list-style-type: circle; }
ul ul, ol ul, ul ol, ol ol { margin-top: 0; margin-bottom: 0; }
li { display: list-item; }
dd { margin-left: 2em; }

table { display: table; border-collapse: separate; border-spacing: 2px; border-color: #808890; }
caption { display: table-caption; text-align: center; }
colgroup { display: table-column-group; }
col { display: table-column; }
thead { display: table-header-group; }
tbody { display: table-row-group; }
tfoot { display: table-footer-group; }
tr { display: table-row; }
td, th { display: table-cell; padding: 2px 4px; vertical-align: middle; }
th { text-align: center; }
img, br { display: inline-block; }

img[align="left"], table[align="left"] { float: left; }
img[align="right"], table[align="right"] { float: right; }
[align="center"] { text-align: center; }
table[align="center"], center > table, [align="center"] > table { margin-left: auto; margin-right: auto; }
table[align="center"], center table, [align="center"] table { text-align: left; }
)";
