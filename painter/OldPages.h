#pragma once

#include <litehtml/litehtml.h>

// What the portal's pages count on, most of them written long ago, and litehtml doesn't know.

// The page's outermost element. Colours that are written as attributes (<body bgcolor text link>) hold, but
// any style sheet of the page is stronger.
class OldRoot : public litehtml::html_tag {
public:
    using html_tag::html_tag;
    void parse_attributes() override;
};

// What sticks to the window's edge while one scrolls would lie there over what comes next: it stays in its
// place.
void unstick(const litehtml::element::ptr& page);

// A <br> ends its line. To litehtml it begins the next one, which is as good only between two texts: before a
// table there would be an empty line, and after one it would be missing.
void endLines(const litehtml::element::ptr& page);
