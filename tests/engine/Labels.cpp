/*
 * Measures labels and rich text against a small bitmap font with advances that can be added up by
 * hand, and against real font files where marks and missing letters matter. The fixture writes the
 * font and its page into a temporary folder, which the stage gets as an asset folder beside the
 * real ones. A log sink counts messages, so a test can tell whether a font was complained about.
 * Positions count upwards from the bottom, which is why first lines have the larger y.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Label.h"
#include "engine/scene/RichText.h"
#include "engine/scene/Stage.h"
#include "places/Places.h"
#include "support/Folder.h"

namespace {

struct LabelsTest : testing::Test {
    Folder folder;
    // Members are initialised in the order they are declared, so folder has to stand above stage,
    // whose settings read its path.
    Stage stage{{.assets = {folder.path, places::assets()}}};
    int complaints = 0;

    void SetUp() override {
        logs::setSink([this](LogLevel, const std::string&) { ++complaints; });
        ASSERT_TRUE(Pixels(64, 32).savePng(folder.path / "page.png"));
        // Widths to reckon with: a is 10, b is 12, ệ (7879) is 14, and b directly after a moves 2
        // closer. The blank in the common part adds 5, and a line is 20 high.
        font("small", R"(char id=97 x=0 y=0 width=8 height=10 xoffset=1 yoffset=5 xadvance=10 page=0
                         char id=98 x=10 y=0 width=8 height=10 xoffset=1 yoffset=5 xadvance=12 page=0
                         char id=7879 x=20 y=0 width=8 height=10 xoffset=1 yoffset=5 xadvance=14 page=0
                         kerning first=97 second=98 amount=-2)");
    }
    // The sink holds a pointer to this fixture and would be called on a dead object if it stayed
    // set.
    void TearDown() override { logs::setSink(nullptr); }

    void font(const std::string& name, const std::string& letters) {
        folder.write(name + ".fnt",
                     "info face=\"a font\" size=20\ncommon lineHeight=20 base=15 pages=1\n"
                     "page id=0 file=\"page.png\"\n"
                     "char id=32 x=0 y=0 width=0 height=0 xoffset=0 yoffset=0 xadvance=5 page=0\n" +
                         letters);
    }
    static Size sizeOf(const std::string& text, const std::string& font = "small.fnt", float size = 0) {
        return Label::create(text, font, size)->size();
    }
};

TEST_F(LabelsTest, TheSizeIsRightAtOnce) {
    // "ab a" is 10 - 2 + 12 + 5 + 10 = 35. In "a?b" the font has no "?": it adds no width but
    // parts the pair, so the 2 are not taken off and 22 remain. A final line break still opens a
    // second line.
    const std::pair<std::string, Size> cases[] = {
        {"", {0, 0}},
        {"a", {10, 20}},
        {"ab a", {35, 20}},
        {"b\na", {12, 40}},
        {"a\n", {10, 40}},
        {"a?b", {22, 20}},
        {"a\xe1\xbb", {10, 20}},  // cut in the middle of a letter
        {"\x87"
         "a",
         {10, 20}},                   // from the middle of a letter on
        {"e\u0323\u0302", {14, 20}},  // a letter and its accents
    };
    // One label takes the texts in turn, so a size left over from the text before would show.
    const auto label = Label::create("aaaa", "small.fnt");
    for (const auto& [text, size] : cases) {
        label->setText(text);
        EXPECT_EQ(label->size(), size) << text;
    }
    EXPECT_EQ(complaints, 0);
}

TEST_F(LabelsTest, LinesWrapBetweenWordsAndInsideOnesThatAreTooLong) {
    const auto label = Label::create("aa aa aa\naaaaaaa", "small.fnt");
    label->setWrapWidth(50);
    // The lines are "aa aa", "aa", "aaaaa" and "aa". A third "aa" would need 70 of the 50, and the
    // long word breaks after five letters, which fill the width exactly.
    EXPECT_EQ(label->lines(), 4);
    EXPECT_EQ(label->size(), (Size{50, 80}));
    label->setAlign(Align::Right);
    EXPECT_EQ(label->layout().penBefore(0),
              (Vec2{5, 60}));  // the blank at the end of the line counts no more
    // Index 6 begins the second line, 20 wide, hence x = 50 - 20 = 30. Index 9 begins the full
    // third line, hence x = 0.
    EXPECT_EQ(label->layout().penBefore(6), (Vec2{30, 40}));
    EXPECT_EQ(label->layout().penBefore(9), (Vec2{0, 20}));
}

TEST_F(LabelsTest, AFixedBoxHoldsTheLinesThatFit) {
    const auto label = Label::create("a\na\na", "small.fnt");
    label->setBox({100, 45}, VerticalAlign::Top);
    label->setAlign(Align::Center);
    EXPECT_EQ(label->size(), (Size{100, 45}));
    EXPECT_EQ(label->layout().inks().size(), 2u);
    // Two lines of 20 fit into 45 and the third is dropped. From the top, the first line stands at
    // 45 - 20 = 25; centred, a letter of 10 starts at (100 - 10) / 2 = 45.
    EXPECT_EQ(label->layout().penBefore(0), (Vec2{45, 25}));
    label->setBox({100, 100}, VerticalAlign::Bottom);
    EXPECT_EQ(label->layout().inks().size(), 3u);
    EXPECT_EQ(label->layout().penBefore(4), (Vec2{45, 0}));
}

TEST_F(LabelsTest, LettersKeepTheirMarksTogether) {
    // Composed or not, and with vowels and tones above and below: they take no room of their own.
    EXPECT_EQ(sizeOf("e\u0323\u0302o\u031b\u0301", "fonts/arial.ttf", 30),
              sizeOf("ệớ", "fonts/arial.ttf", 30));
    EXPECT_EQ(sizeOf("ນ້ຳ", "fonts/normal_40.fnt"), sizeOf("ນາ", "fonts/normal_40.fnt"));

    // The Thai face stands beside one that has no Thai letters and borrows them.
    std::filesystem::copy(places::assets() / "fonts/arial.ttf", folder.path / "arial.ttf");
    // The copy throws if this system font is not installed, and the test fails there.
    std::filesystem::copy("/usr/share/fonts/truetype/noto/NotoSansThai-Bold.ttf", folder.path / "thai.ttf");
    // Gives the highest upper edge of the ink. Equal sizes alone would not show whether a tone
    // mark is stacked on the vowel or drawn over it.
    const auto inked = [](const std::string& text, const std::string& font) {
        const auto label = Label::create(text, font, 30);
        float top = 0;
        for (const auto& ink : label->layout().inks()) top = std::max(top, ink.box.top());
        return top;
    };
    for (const std::string font : {"fonts/normal_40.fnt", "thai.ttf", "arial.ttf"}) {
        EXPECT_GT(sizeOf("ท", font, 30).width, 10) << font;
        EXPECT_EQ(sizeOf("ที่ผู้", font, 30), sizeOf("ทผ", font, 30)) << font;
        EXPECT_GT(inked("ที่", font), inked("ที", font) + 3) << font;  // the tone stands on the vowel
    }
}

TEST_F(LabelsTest, ALetterThatTheFontLacksLeavesASign) {
    for (const char* const font : {"fonts/normal_40.fnt", "fonts/arial.ttf"}) {
        const float name = sizeOf("bob:", font, 30).width;
        for (const char* const text : {"🙂", "Привет", "你好"})
            EXPECT_GT(sizeOf(std::string("bob:") + text, font, 30).width, name) << font << ' ' << text;
        // A zero-width space is no missing letter, so it must not get the sign that the others
        // get.
        EXPECT_EQ(sizeOf("bob:\u200b", font, 30).width, name) << "nothing was written";
    }
}

TEST_F(LabelsTest, RichTextRunsOnInItsColours) {
    const auto rich = RichText::create(), more = RichText::create();
    rich->setFont("small.fnt");
    rich->addText("ab", Color::red);
    rich->addText("a", Color::green);
    more->append(*rich);
    more->append(*rich);
    EXPECT_EQ(more->pieces(), 4);
    EXPECT_EQ(more->size(), (Size{60, 20}));
    // One copy of rich is 20 + 10 = 30 wide ("ab" with its kerning, then "a"), so the fourth piece
    // starts at 30 + 20 = 50.
    EXPECT_EQ(more->children()[3]->position(), (Vec2{50, 0}));
    EXPECT_EQ(more->children()[3]->color(), Color::green);
    rich->newLine();
    rich->addText("b", Color::red);
    EXPECT_EQ(rich->size(), (Size{30, 40}));
    // The new line goes below, so the pieces of the first one move up by a line height.
    EXPECT_EQ(rich->children()[0]->position(), (Vec2{0, 20}));
    rich->clear();
    EXPECT_EQ(rich->size(), Size{});
}

TEST_F(LabelsTest, ABrokenFontIsReplacedAndLoggedOnce) {
    // The glyph reaches to x = 68 on a page 64 wide, so the file can be read but its letter lies
    // outside the picture.
    font("outside", "char id=97 x=60 y=0 width=8 height=10 xoffset=1 yoffset=5 xadvance=10 page=0");
    folder.write("text.ttf", "no font");
    for (const std::string font : {"outside.fnt", "none.fnt", "text.ttf"}) {
        complaints = 0;
        const auto label = Label::create("ab", font, 20);
        // Another text at another size asks for the same broken font, and must not bring a second
        // message.
        Label::create("b", font, 30);
        EXPECT_GT(label->size().width, 0) << font;
        EXPECT_EQ(label->layout().inks().size(), 2u) << font;
        EXPECT_EQ(complaints, 1) << font;
    }
}

}  // namespace
