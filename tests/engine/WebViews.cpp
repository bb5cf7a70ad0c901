/*
 * Drives a WebView as a reader would: a page is loaded, the test plays the server and answers the
 * requests the stage has gathered, then colours are picked from the screen at places worked out
 * from the styles. Reader joins the stage, the view and a log, to which the view's callbacks and
 * the stage's browser add a word when called. Pages are painted by a separate program, so a test
 * lets the stage run until the log or the requests show that the work has come far enough.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <cerrno>

#include "engine/widgets/WebView.h"
#include "support/Folder.h"
#include "support/TestStage.h"

namespace {

constexpr Color red{255, 0, 0}, green{0, 128, 0}, blue{0, 0, 255};

// Somebody who reads pages of 600 x 400; a unit of theirs is one and a half of ours.
struct Reader {
    TestStage stage;
    std::string log;
    // The view's centre lies at (640, 360), so its left edge is at 337 and its top at 581; at()
    // goes 3 units further in on both, to 340 and 578.
    std::shared_ptr<WebView> view = WebView::create({606, 442}, {"can't be shown", "browser"});

    explicit Reader(bool paints = true) {
        if (paints) stage.setPagePainter(places::pagePainter());
        stage.setBrowser([this](const std::string& address) {
            log += "browse " + address + ' ';
            return true;
        });
        view->setPosition(640, 360);
        stage.scene()->add(view);
        view->onStart([this](const std::string& address) {
            log += "start " + address + ' ';
            return true;
        });
        view->onFinish([this](const std::string&) { log += "finished "; });
        view->onFail([this](const std::string&) { log += "failed "; });
    }

    void open(const std::string& address, const std::string& html) {
        view->load(address);
        EXPECT_TRUE(stage.answer(address, html));
    }
    // The text must be the last thing told, so a "finished " from an earlier page no longer counts
    // once something has been added after it.
    [[nodiscard]] bool hears(const std::string& text) {
        return stage.until([&] { return log.ends_with(text); });
    }
    // Looks at the newest request, so there must have been one already; open() sees to that.
    [[nodiscard]] bool asks(const std::string& address) {
        return stage.until([&] { return stage.requests.back().request.url == address; });
    }
    // From the page's upper left, in our units.
    static Vec2 at(float x, float y) { return {340 + x, 578 - y}; }
    Color colorAt(float x, float y) {
        stage.run(0.2);  // a page comes to the screen strip by strip
        return stage.colorAt(at(x, y));
    }
};

TEST(WebViews, ShowThePageFirstAndItsPicturesWhenTheyCome) {
    const Folder folder;
    Pixels dot(1, 1);
    dot.rgba = {255, 0, 0, 255};
    ASSERT_TRUE(dot.savePng(folder.path / "dot.png"));

    Reader reader;
    reader.open(
        "http://a.example/rules/sam.html",
        R"(<link rel="stylesheet" href="look.css"><p></p><img src="dot.png"><img src="file:///etc/passwd">)");
    ASSERT_TRUE(reader.asks("http://a.example/rules/look.css"));
    reader.stage.answer("look.css",
                        "body, p { margin: 0 } p { height: 100px; background: blue }"
                        "img { width: 100px; height: 100px; display: block }");
    ASSERT_TRUE(reader.asks("http://a.example/rules/dot.png"));
    // The paragraph's 100px are 150 units: 140 is still inside it, and 160 is where the picture
    // will stand, white while its file is on the way.
    EXPECT_EQ(reader.colorAt(10, 140), blue);
    EXPECT_EQ(reader.colorAt(10, 160), Color::white);
    EXPECT_FALSE(reader.log.ends_with("finished "));
    reader.stage.answer("dot.png", folder.read("dot.png"));
    ASSERT_TRUE(reader.hears("finished "));
    EXPECT_EQ(reader.colorAt(10, 160), red);
    EXPECT_EQ(reader.stage.requests.size(), 3u) << "a page names no files of this computer";
}

TEST(WebViews, FollowLinks) {
    Reader reader;
    reader.open("http://a.example/rules/sam.html",
                R"(<style>body, p { margin: 0 } a { display: block; height: 40px }
        p { height: 2000px } #end { background: green }</style>
        <a href="lieng.html">1</a><a href="sms:789?body=TOPUP%20A">2</a><a href="#end">3</a><p></p><p id="end">)");
    ASSERT_TRUE(reader.hears("finished "));
    reader.log.clear();
    // A link of 40px is 60 units high, so the second one reaches from 60 to 120 and the third from
    // 120 to 180. Touching at 90 presses the text message, which onStart hears of while the view
    // keeps its address.
    reader.stage.touch(Reader::at(10, 90));
    EXPECT_EQ(reader.log, "start sms:789?body=TOPUP%20A ");
    EXPECT_EQ(reader.view->address(), "http://a.example/rules/sam.html");

    reader.stage.touch(Reader::at(10, 150));
    EXPECT_EQ(reader.colorAt(10, 10), green);
    // Pulling the page down by 100 units brings back the end of the white paragraph above #end.
    reader.stage.drag(Reader::at(10, 100), Reader::at(10, 200));
    EXPECT_EQ(reader.colorAt(10, 10), Color::white);
    reader.view->load("http://a.example/rules/sam.html");  // from its top again
    reader.stage.answer("sam.html", R"(<body style="margin: 0"><a href="lieng.html">all the rules</a>)");
    ASSERT_TRUE(reader.hears("finished "));
    // The link is the first line of the page, so this touch finds it only if the old scroll offset
    // is gone.
    reader.stage.touch(Reader::at(10, 10));
    EXPECT_EQ(reader.view->address(), "http://a.example/rules/lieng.html");
}

TEST(WebViews, AllOfALinkCanBePressed) {
    Reader reader;
    reader.open("http://a.example/", R"(<style>body { margin: 0 } a { padding: 20px 40px }</style>
        <a href="sms:1" style="display: block">block</a>
        <a href="sms:2" style="float: left; padding: 0"><img width=100 height=60></a>
        <a href="sms:3" style="padding: 0"><div style="height: 60px">card</div></a>
        <div style="padding-top: 20px"><a href="sms:4">line</a></div>)");
    ASSERT_TRUE(reader.hears("finished "));
    const float block = 1.5f * 62;  // its text is 22 units high
    // One place for each link. The first lies in the block's padding at the far right. The second
    // is just inside the floated picture, which is 150 by 90 units. The third is on the card
    // beside it. The last line starts at 93 + 90 + 30 = 213, and its link has 60 units of padding
    // on the left, so x = 10 is still in front of the word.
    const std::pair<Vec2, std::string> touches[]{{{595, 5}, "sms:1"},
                                                 {{140, block + 80}, "sms:2"},
                                                 {{595, block + 80}, "sms:3"},
                                                 {{10, block + 150}, "sms:4"}};
    for (const auto& [place, address] : touches) {
        reader.stage.touch(Reader::at(place.x, place.y));
        EXPECT_TRUE(reader.log.ends_with("start " + address + ' ')) << address;
    }
}

TEST(WebViews, ABreakEndsItsLine) {
    // The number of lines the markup must take. A break ends the line it stands on but opens none
    // by itself: "a<br>" is one line, "<br>a" is two, and a space after the last break adds
    // nothing.
    const std::pair<std::string, int> pages[]{
        {"a<br>b", 2},       {"a<br>", 1},         {"<br>a", 2},         {"<br>", 1},
        {"a<br><br>b", 3},   {"a<br> <br>", 2},    {"<b>a<br></b>b", 2}, {"<p>a<br></p><br>", 2},
        {"<p><br></p>a", 2}, {"<i>a</i><br> ", 1},
    };
    Reader reader;
    for (const auto& [html, lines] : pages) {
        reader.open("http://a.example/",
                    "<style>body, p { margin: 0; font-size: 12px; line-height: 20px }</style>" + html +
                        R"(<div style="height: 20px; background: blue"></div>)");
        ASSERT_TRUE(reader.hears("finished "));
        // A line of 20px is 30 units, so after "a<br>b" the blue bar begins at 60 and the colours
        // are taken at 63 and 57. At x = 500 no letters are in the way.
        const float end = 30.f * static_cast<float>(lines);
        EXPECT_EQ(reader.colorAt(500, end + 3), blue) << html;
        EXPECT_EQ(reader.colorAt(500, end - 3), Color::white) << html;
    }
}

TEST(WebViews, ColorsMayBeAttributes) {
    Reader reader;
    reader.open(
        "http://a.example/",
        R"(<style>body, hr { margin: 0 } td { height: 36px; padding: 0 } .pale { background: white }</style>
        <body bgcolor=008000><table width=100 bgcolor="#ff0000"><tr><td></table>
        <table width=100 bgcolor=red class=pale><tr><td></table><hr color=blue style="border-width: 20px">)");
    ASSERT_TRUE(reader.hears("finished "));
    // A cell of 36px with the usual 2px of spacing above and below makes a table 60 units high. So
    // 10 lies in the first table and 70 in the second; the rule begins at 120 and its two borders
    // make it 60 high, which puts 140 inside it.
    EXPECT_EQ(reader.colorAt(10, 10), red);
    EXPECT_EQ(reader.colorAt(10, 70), Color::white) << "a style sheet is stronger";
    EXPECT_EQ(reader.colorAt(300, 140), blue);
    EXPECT_EQ(reader.colorAt(300, 300), green);
}

TEST(WebViews, HeadersAndTablesKeepToThemselves) {
    Reader reader;
    reader.open("http://a.example/", R"(<style>* { margin: 0 } div { height: 20px }</style>
        <div style="position: sticky; top: 0; background: red"></div><div style="background: blue"></div>
        <table border=0 cellspacing=0 cellpadding=0><tr><td>
        <table border=1 bordercolor=red cellspacing=0><tr><td width=100 height=50></table></table>)");
    ASSERT_TRUE(reader.hears("finished "));
    EXPECT_EQ(reader.colorAt(10, 15), red);
    EXPECT_EQ(reader.colorAt(10, 45), blue);
    EXPECT_NE(reader.colorAt(50, 62), Color::white) << "the inner table has lines";
}

TEST(WebViews, SayWhenAPageCantBeShown) {
    std::string tables = "x", wide = "<td colspan=100000000 rowspan=100000000>x";
    for (int i = 0; i < 30; ++i) tables = "<table><tr><td>" + tables;
    // Each of these must end in "failed " and the notice, however odd the markup, large the
    // numbers or deep the nesting. The PNG's length is given because the string holds a zero byte,
    // where it would otherwise end.
    const std::string cases[]{
        "<style>@media ({a{b:url(;",
        R"(<div style="height: 2000000000px">)",
        std::string("\x89PNG\0", 5),
        "<frameset cols=50%,*><frame src=a.html><frame src=b.html><noframes>old</noframes></frameset>",
        "<table><tr>" + wide,
        tables,
    };
    Reader reader;
    for (const std::string& html : cases) {
        reader.log.clear();
        reader.open("http://a.example/", html);
        // One wait can run out before the view gives up, so a second one carries on from there;
        // after a quick failure it isn't reached.
        const bool told =
            reader.hears("failed ") || reader.hears("failed ");  // the last takes its whole time
        EXPECT_TRUE(told && reader.stage.shown("can't be shown")) << html.substr(0, 40);
    }
    reader.log.clear();
    reader.view->load("http://a.example/gone");
    reader.stage.answer("/gone", "not here", 404);
    EXPECT_TRUE(reader.hears("failed "));
    reader.log.clear();
    reader.view->load("file:///etc/passwd");  // addresses come from the server
    EXPECT_TRUE(reader.log.ends_with("failed "));

    reader.view->load("");
    EXPECT_FALSE(reader.stage.shown("can't be shown") || reader.stage.shown("browser"));
}

TEST(WebViews, ALaterPageWinsAndNoProgramStays) {
    std::string endless = "x";
    for (int i = 0; i < 30; ++i) endless = "<table><tr><td>" + endless;
    // With WNOHANG, waitpid returns 0 while a child is running, and -1 with ECHILD once this
    // process has none. Any child counts, not just a painter.
    const auto nothingRuns = [] { return waitpid(-1, nullptr, WNOHANG) == -1 && errno == ECHILD; };
    Reader reader;
    reader.open("http://a.example/1", endless);
    // The painter must really be at work before the next load, or there would be nothing to cut
    // short.
    ASSERT_TRUE(reader.stage.until([&] { return !nothingRuns(); }));
    reader.view->load("http://a.example/2");
    reader.view->load("http://a.example/3");
    // Answered in the wrong order on purpose: the late answer for /2 must not replace /3, so the
    // screen has to be green and not blue.
    reader.stage.answer("/3", R"(<body style="background: green">3)");
    reader.stage.answer("/2", R"(<body style="background: blue">2)");
    ASSERT_TRUE(reader.hears("finished "));
    EXPECT_EQ(reader.colorAt(300, 200), green);

    reader.open("http://a.example/1", endless);
    ASSERT_TRUE(reader.stage.until([&] { return !nothingRuns(); }));
    reader.view->remove();
    // Lets go of the reader's own share of the view, which would otherwise keep it alive after its
    // removal from the scene.
    reader.view = nullptr;
    EXPECT_TRUE(reader.stage.until(nothingRuns));
}

TEST(WebViews, WithoutAPainterThereIsTheWayToTheBrowser) {
    Reader reader(false);
    reader.view->load("https://portal/rules");
    EXPECT_TRUE(reader.stage.shown("https://portal/rules"));
    reader.stage.touch(reader.stage.shown("browser"));
    // Without a painter the view reports the page as finished though no request was answered;
    // "browse " is added by the touch on the button.
    EXPECT_EQ(reader.log, "start https://portal/rules finished browse https://portal/rules ");
}

}  // namespace
