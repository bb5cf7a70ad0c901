/*
 * Drives the small interface helpers on a simulated stage: motions, labels, buttons, web pictures,
 * a counter, a grid, backgrounds, named views and a stopwatch. A test puts nodes on the scene,
 * moves the stage clock by hand with `step` and `run`, and then compares scale, text, position or
 * parent. Web requests stay open until the test answers them, so late and failing answers can be
 * placed at a chosen moment. Where callbacks matter they write into the fixture's `log`, whose
 * final text shows both what was called and in which order.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "gui/unopened/BaseView.h"
#include "gui/unopened/DelayTest.h"
#include "places/Places.h"
#include "support/TestStage.h"
#include "util/Backgrounds.h"
#include "util/ButtonUtil.h"
#include "util/FloatingText.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/LabelUtil.h"
#include "util/Motion.h"
#include "util/MultiRowTableViewUtil.h"
#include "util/NumberLabelUtil.h"

namespace {

struct KitTest : testing::Test {
    TestStage stage;
    std::string log;

    template <class T>
    std::shared_ptr<T> put(std::shared_ptr<T> node) {
        // The middle of a 1280 × 720 stage, so that a press at {640, 360} hits the node.
        node->setPosition(640, 360);
        stage.scene()->add(node);
        return node;
    }
    void answer(const std::string& url, const std::string& body, int status = 200) {
        // An ASSERT inside a helper returns from the helper alone; the calling test goes on with
        // the failure recorded.
        ASSERT_TRUE(stage.answer(url, body, status)) << url;
        stage.step(0);
    }
};

// --- Motion

TEST_F(KitTest, APulseComesBackToTheScaleOfTheLayout) {
    const auto seat = put(Node::create());
    seat->setScale(0.8f);
    pulse(*seat, 0.8f, 0.1f);
    stage.run(0.11);
    // This pulse begins 0.11 s after the first one, so it has to end at the scale passed in and
    // not at whatever scale it found.
    pulse(*seat, 0.8f, 0.1f);  // the next card follows at once
    stage.run(0.3);
    EXPECT_EQ(seat->scale(), 0.8f);

    beckon(*seat, 0.8f, 0.2f);
    stage.run(10.32);
    EXPECT_GT(seat->scale(), 0.85f);
    calm(*seat, 0.8f);
    stage.run(1);
    EXPECT_EQ(seat->scale(), 0.8f);
}

TEST_F(KitTest, ABoardSpringsOpenAndIsGoneWhenItCloses) {
    const auto board = put(Node::create());
    popIn(*board, 0.3f);
    EXPECT_EQ(board->scale(), 0.3f);
    // A step of no length goes before the timed one, and the overshoot to 1.1 is expected 0.15 s
    // after it.
    stage.step(0);
    stage.step(0.15);
    EXPECT_EQ(board->scale(), 1.1f);
    popOut(*board);  // before it has come to rest
    stage.step(0);
    stage.step(0.08);
    EXPECT_EQ(board->scale(), 1.2f);
    // By now 0.22 s have passed since popOut, which takes the board off the scene by itself; the
    // caller removes nothing.
    stage.run(0.14);
    EXPECT_FALSE(board->parent());
}

// --- Labels

TEST_F(KitTest, ANameIsCutToWholeLettersThatFit) {
    const auto name = smallLabel("Đặng Thị Bích Ngọc");
    // Measured before the first cut, because cutLabel changes the label itself. One unit more than
    // this width leaves the name whole; 0.6 of it leaves ten characters and two dots.
    const float width = name->boundingBox().width;
    cutLabel(*name, width + 1);
    EXPECT_EQ(name->text(), "Đặng Thị Bích Ngọc");
    cutLabel(*name, width * 0.6f);
    EXPECT_EQ(name->text(), "Đặng Thị B..");
    // This cut starts from the name already shortened, and with no room at all the dots still
    // remain.
    cutLabel(*name, 0);
    EXPECT_EQ(name->text(), "..");
    EXPECT_EQ(cutStringNew("Nguyen", 60, 40, 1), "Ng..");
}

TEST_F(KitTest, AHintRunsSidewaysWithASecondBehindIt) {
    const auto hint = put(FloatingText::createTextGopY("Thank you", 596));
    ASSERT_EQ(hint->children().size(), 2U);
    stage.step(0);
    // Both start positions are kept because the checks below are relative: the two texts move left
    // while the second keeps its height.
    const Vec2 first = hint->children()[0]->position(), second = hint->children()[1]->position();
    EXPECT_GT(second.x, first.x);
    stage.run(1);
    EXPECT_LT(hint->children()[0]->position().x, first.x);
    EXPECT_LT(hint->children()[1]->position().x, second.x);
    EXPECT_EQ(hint->children()[1]->position().y, second.y);
}

// --- Buttons

TEST_F(KitTest, ATilesCaptionGrowsWithItOnlyWhileItIsPressed) {
    const auto tile = put(UIButtonUtil::create("img/button/btn1.png"));
    const auto caption = addCaption(*tile, "Sâm", 0.8f);
    tile->onPress([this](bool pressed) { log += pressed ? "pressed " : "normal "; });
    // Switching the tile off and on again must neither call onPress nor touch the caption: the log
    // at the end holds one press and one release.
    tile->setEnabled(false);
    tile->setEnabled(true);
    EXPECT_FLOAT_EQ(caption->scale(), 0.8f);
    stage.press({640, 360});
    EXPECT_FLOAT_EQ(caption->scale(), 0.9f);
    stage.release({640, 360});
    EXPECT_FLOAT_EQ(caption->scale(), 0.8f);
    EXPECT_EQ(log, "pressed normal ");
}

// --- Pictures from the web

TEST_F(KitTest, AnAvatarFillsTheBoxOfItsStandIn) {
    const std::string coin = Files::read("img/coin.png").value();
    auto avatar = put(WebPicture::create("img/default_avatar.png"));
    const auto standIn = avatar->picture();
    const Size box = avatar->size();
    // If the coin had the size of the box by itself, the size check after loading would prove
    // nothing.
    ASSERT_NE(Sprite::create("img/coin.png")->size(), box);

    avatar->load("http://x/gone.png");
    answer("gone", coin, 404);
    avatar->load("http://x/page.png");
    answer("page", "<html>");
    EXPECT_EQ(avatar->picture(), standIn);

    avatar->load("http://x/first.png");
    avatar->load("http://x/second.png");
    answer("second", coin);
    const auto second = avatar->picture();
    EXPECT_NE(second, standIn);
    answer("first", coin);  // too late: the row shows somebody else
    EXPECT_EQ(avatar->picture(), second);
    EXPECT_EQ(avatar->size(), box);
    avatar->load("");
    EXPECT_EQ(avatar->picture(), standIn);

    // A weak pointer, so that the test itself doesn't keep the avatar alive. An open request
    // mustn't do so either, or `closed` would not expire.
    const std::weak_ptr<Node> closed = avatar;
    avatar->load("http://x/third.png");
    avatar->remove();
    avatar = nullptr;
    stage.step(0);
    EXPECT_TRUE(closed.expired());
    // The request outlives its avatar and still takes an answer, which must then reach nobody.
    answer("third", coin);
}

TEST_F(KitTest, TextsAndFilesComeToTheirOwner) {
    auto owner = Node::create();
    // Texts and files treat failure differently. A text with status 500 is dropped, while a file
    // with 404 is reported with its status. Status 0 is not reported for a file either, so the
    // three rounds leave "hello 200bytes 404 ".
    const auto ask = [&] {
        ImageUrlLoaderUtil::createTextUrl("http://x/text", owner.get(),
                                          [this](auto& text) { log += text + ' '; });
        ImageUrlLoaderUtil::downLoadFile("http://x/file", owner.get(), [this](const Reply& reply) {
            log += std::to_string(reply.status) + reply.body + ' ';
        });
    };
    ask();
    answer("text", "hello");
    answer("file", "bytes");
    ask();
    answer("text", "sorry", 500);
    answer("file", "", 404);
    ask();
    answer("file", "", 0);  // no answer at all
    // The text request is still open here; without its owner the answer must not reach the
    // callback.
    owner = nullptr;
    answer("text", "late");
    EXPECT_EQ(log, "hello 200bytes 404 ");
    // The picture does exist on disk, so it is the kind of address that is refused.
    EXPECT_FALSE(ImageUrlLoaderUtil::createWithUrl("file://" + (places::assets() / "img/coin.png").string()));
}

// --- Counting

TEST_F(KitTest, GoldCountsToItsNewAmount) {
    const auto gold = put(NumberLabelUtil::create(1000, "fonts/normal_40.fnt"));
    gold->setCustomScale(0.67f);
    gold->setNumber(1500);
    EXPECT_EQ(gold->text(), "1,500");
    // Back to 1,000 while changes still show at once, so the animated count below has a known
    // start.
    gold->setNumber(1000);

    gold->setEnableAnimation(true);
    gold->setNumber(2000);
    const auto count = [&](int ticks) {
        std::string seen;
        for (int i = 0; i < ticks; ++i) {
            stage.step(0.03);
            seen += gold->text() + ' ';
        }
        return seen;
    };
    stage.step(0);
    stage.step(0.1);
    // The label swells before the digits move: it has reached 0.75 after 0.1 s, and counting
    // begins after 0.15 s.
    EXPECT_FLOAT_EQ(gold->scale(), 0.75f);
    stage.step(0.05);
    // A tick of 0.03 s adds 30. Three ticks end at 1,089, the next 29 at 1,959, then comes 1,989,
    // and the last tick stops at 2,000 instead of running on to 2,019.
    EXPECT_EQ(count(3), "1,029 1,059 1,089 ");
    count(29);
    EXPECT_EQ(count(2), "1,989 2,000 ");
    stage.run(0.2);
    EXPECT_EQ(gold->scale(), 0.67f);

    // From where it stands, not from where it began.
    gold->setNumber(1000);
    stage.run(0.7);
    const std::string shown = gold->text();
    // Comparing as text works because both amounts have four digits and the comma in the same
    // place.
    EXPECT_LT(shown, "1,700");
    gold->setNumber(3000);
    stage.step(0);
    stage.step(0.15);
    count(1);
    EXPECT_GT(gold->text(), shown);
    stage.run(1.3);
    EXPECT_EQ(gold->text(), "3,000");
    EXPECT_EQ(gold->scale(), 0.67f);
}

// --- Grid: thirty cells of 100 × 100, in a view of 600 × 400

TEST_F(KitTest, AGridFillsColumnAfterColumn) {
    int count = 30;
    const auto grid = MultiRowTableViewUtil::create({.cellSize =
                                                         [] {
                                                             return Size{100, 100};
                                                         },
                                                     .count = [&] { return count; },
                                                     .cell = [](int) { return TableCell::create(); }},
                                                    {600, 400});
    grid->setListener({.touched = [&](TableCell& cell) { log += std::to_string(cell.index()); }});
    stage.scene()->add(grid);
    grid->reload();
    // The cells are ordered by index, so the first and last entries give the range that exists at
    // the moment.
    const auto shown = [&] { return std::pair{grid->cells().begin()->first, grid->cells().rbegin()->first}; };
    // Four cells fill a column, and six columns would end at cell 23. The grid keeps some cells
    // beyond the right edge as well, which page view further down does not.
    EXPECT_EQ(shown(), (std::pair{0, 28}));
    grid->setOffset({-150, 0});
    EXPECT_EQ(shown(), (std::pair{4, 29}));
    grid->setOffset({0, 0});

    // x = 150 lies in column 1 and y = 250 in the second row from the top, so the cell is 1 × 4 +
    // 1 = 5.
    stage.touch({150, 250});
    EXPECT_EQ(log, "5");
    EXPECT_EQ(grid->getTouchPoint(), (Vec2{150, 250}));
    // Moving 95 units counts as scrolling and chooses nothing. The drag of 80 below still counts
    // as a touch and chooses cell 9.
    stage.drag({250, 250}, {155, 250});
    EXPECT_EQ(log, "5");
    // Lets the motion left over from the drag run out before the offset is set by hand.
    stage.run(3);
    grid->setOffset({0, 0});
    stage.drag({250, 250}, {170, 250});
    EXPECT_EQ(log, "59");

    stage.run(3);
    grid->setIsPageView(true);
    grid->setOffset({0, 0});
    EXPECT_EQ(shown(), (std::pair{0, 23}));
    grid->goToIndex(4);
    // Cell 4 tops the second column, at {100, 300} from the lower left corner, and the offset is
    // that position negated.
    EXPECT_EQ(grid->offset(), (Vec2{-100, -300}));

    // Lower than a cell: one line.
    const auto flat = MultiRowTableViewUtil::create({.cellSize =
                                                         [] {
                                                             return Size{100, 100};
                                                         },
                                                     .count = [&] { return count; },
                                                     .cell = [](int) { return TableCell::create(); }},
                                                    {600, 50});
    flat->reload();
    // 50 / 100 gives no whole line, so one is used and cell 2 stands two widths to the right.
    EXPECT_EQ(flat->cellPosition(2), (Vec2{200, 0}));
}

// --- Backgrounds

TEST_F(KitTest, APanelGrowsInSteps) {
    EXPECT_EQ(BackgroundUtil::calculateSize({10, 10}), (Size{64, 64}));  // its corners
    // Above 64 a side grows in steps of 32 and is rounded down: 95 stays at 64, 96 is reached
    // exactly. In the same way 500 becomes 64 + 13 × 32 = 480.
    EXPECT_EQ(BackgroundUtil::calculateSize({64 + 31, 64 + 32}), (Size{64, 96}));
    EXPECT_EQ(BackgroundUtil::create({500, 300})->size(), (Size{480, 288}));
    // The full background is not stepped, or its height would be 704.
    EXPECT_EQ(NodeBackground::create()->size(), (Size{1280, 720}));
}

// --- Screens made of parts

TEST_F(KitTest, APartTakesThePlaceOfTheOneWithItsName) {
    const auto screen = put(make<BaseView>());
    const auto first = make<BaseGUI>(), second = make<BaseGUI>();
    screen->addView(first, "shop", 2);
    // The name decides, not the layer: the first view has to go although it stood in layer 2.
    screen->addView(second, "shop", 3);
    EXPECT_FALSE(first->parent());
    EXPECT_EQ(screen->getView("shop"), second);
    EXPECT_EQ(second->parent(), screen->getLayer(3).get());
    // Removing a name that isn't there has to be harmless, and so has closing the view that was
    // already replaced.
    screen->removeView("bank");
    first->close();
    second->close();
    EXPECT_FALSE(second->parent());
    EXPECT_FALSE(screen->getView("shop"));
}

// --- Stopwatch

TEST_F(KitTest, OnlySlowOperationsAreLogged) {
    logs::setSink([this](LogLevel, const std::string& line) { log += line; });
    // The limit of 1000 is in microseconds and must be exceeded: 0.001 s is exactly 1000 and stays
    // silent, 0.0015 s is logged as 1500.
    for (const double seconds : {0.001, 0.0015}) {
        const auto test = DelayTest::startDelayTest("parse", 1000);
        stage.passWallTime(seconds);
        test.endDelayTest();
    }
    // The sink holds `this`, so it has to be taken out before the fixture goes.
    logs::setSink({});
    EXPECT_EQ(log, "DelayTest parse: 1500");
}

}  // namespace
