/*
 * Opens the test layer in a client of its own and checks what it shows: proposed cards, named rows
 * of thirteen cards, the clock and the result board. Opened puts the layer on the stage and
 * collects log lines; the tests then call the layer's methods, let time pass and look for cards by
 * height or for texts on the stage. The last test goes through the same states in three window
 * widths and saves pictures of them.
 */
#include <gtest/gtest.h>

#include "TestLayer.h"
#include "engine/base/Log.h"
#include "gui/maubinh/Result.h"
#include "gui/table/parts/AlarmClock.h"
#include "support/Gallery.h"
#include "support/TestClient.h"

namespace {

using rules::Codes;
using Texts = std::vector<std::string>;

// Thirteen codes make rows of 3, 5 and 5, and codes 13 apart have the same rank. So 4 and 17 are a
// pair, 8 and 21 another, and the last row holds two: 13 with 26 and 25 with 38.
const Codes twoPairsBehind{4, 17, 12, 8, 21, 27, 41, 6, 13, 26, 25, 38, 1};

struct Opened : TestClient {
    explicit Opened(float width = 1280) : TestClient({}, {width, 720}) {
        // Must be set before the layer is created, since creating it adds to this list.
        servers.serverList = {{1, "real"}};
        logs::setSink([this](LogLevel, const std::string& line) { log.push_back(line); });
        stage.scene()->add(layer = TestLayer::create());
    }
    // The sink holds a pointer to this object and would write into a destroyed log if it stayed
    // set.
    ~Opened() { logs::setSink(nullptr); }

    // Returns the codes in the order of the layer's children. Heights are compared with a
    // tolerance because they are floating-point sums.
    Codes cardsAt(float y) const {
        Codes codes;
        for (const auto& child : layer->children())
            if (const auto* card = dynamic_cast<const CardSprite*>(child.get());
                card && std::abs(card->position().y - y) < 0.1f)
                codes.push_back(card->code());
        return codes;
    }
    template <class Part>
    std::shared_ptr<Part> part() const {
        return std::static_pointer_cast<Part>(
            stage.find([](const Node& node) { return dynamic_cast<const Part*>(&node); }));
    }

    std::shared_ptr<TestLayer> layer;
    Texts log;
};

}  // namespace

TEST(TestLayer, AddsTheOperatorsServers) {
    Opened screen;
    screen.texts.read(R"({"ConfigClient":{"Lip":"[{\"Gid\":8005,\"Ip\":\"own;\"}]"}})");
    // The layer made by Opened came before this text was read, so a second one is created to take
    // the address from it. The Lip value is itself JSON inside a string.
    TestLayer::create();
    ASSERT_EQ(screen.servers.serverList.size(), 2u);
    EXPECT_EQ(screen.servers.serverList[0].address, "real");
    EXPECT_EQ(screen.servers.serverList[1].address, "own;");
}

TEST(TestLayer, RaisesTheProposedCards) {
    Opened screen;
    // Proposed cards stand 20 higher than the other six, which is how the two groups are told
    // apart here.
    EXPECT_EQ(screen.cardsAt(212.4f), (Codes{29, 27, 28, 30}));
    EXPECT_EQ(screen.cardsAt(192.4f), (Codes{9, 48, 50, 42, 46, 33}));
    const auto notice = screen.layer->children().end()[-2];
    EXPECT_LE(notice->size().width, 384);

    // The ten cards from before must still be there once, not twice, after this call.
    screen.layer->initPlayerCards();
    EXPECT_EQ(screen.cardsAt(400), (Codes{34, 34}));
    EXPECT_EQ(screen.cardsAt(212.4f), (Codes{29, 27, 28, 30}));
    EXPECT_EQ(screen.cardsAt(192.4f).size(), 6U);
}

TEST(TestLayer, LogsAnglesAndSides) {
    Opened screen;
    TestLayer::testAngle({640, 600}, {880, 360});
    TestLayer::testAngle({640, 360}, {880, 360});
    const std::pair<double, const char*> expected[]{
        {90.76, "Ben phai"},  {166.98, "Ben phai"}, {176.18, "Ben trai"}, {145.46, "Ben trai"},
        {118.18, "Ben trai"}, {90, "Ben trai"},     {0, "Ben phai"}};
    ASSERT_EQ(screen.log.size(), 2 * std::size(expected));
    // Every angle takes two log lines, the number and then the side, so the iterator moves twice
    // for each entry. The side cannot be told from the angle alone: 90.76 and 90 have different
    // ones.
    for (auto line = screen.log.begin(); const auto& [angle, side] : expected) {
        EXPECT_NEAR(std::stod(line++->substr(std::string("logangle = ").size())), angle, 0.01);
        EXPECT_EQ(*line++, side);
    }
}

TEST(TestLayer, NamesTheRowsOfThirteenCardsAndCountsDown) {
    Opened screen;
    const std::pair<Codes, const char*> cases[]{
        {{9, 48, 50, 29, 42, 27, 28, 46, 33, 30, 2, 8, 41}, "Binh Lủng"},
        {{13, 12, 11, 1, 2, 3, 4, 6, 5, 7, 8, 9, 10}, "Sảnh Rồng\nĐồng Hoa"},
        {{13, 12, 11, 14, 2, 3, 4, 6, 5, 7, 8, 9, 10}, "Sảnh Rồng"},
        {{4, 17, 30, 8, 21, 34, 6, 19, 13, 26, 39, 52, 1}, "1.Sám (+2)\n2.Cù lũ (+1)\n3.Tứ quý (+3)"},
        {twoPairsBehind, "1.Đôi\n2.Đôi\n3.Hai đôi"}};
    for (const auto& [codes, report] : cases) {
        screen.layer->showRows(codes);
        EXPECT_TRUE(screen.stage.shown(report)) << report;
    }
    EXPECT_EQ(screen.cardsAt(655), (Codes{4, 17, 12}));
    screen.stage.run(4.5);
    EXPECT_TRUE(screen.part<AlarmClock>()->rings());
    screen.stage.run(30);
    // The clock stops at 0 even when much more time passes, and it has made no sound.
    EXPECT_TRUE(screen.stage.shown("0"));
    EXPECT_TRUE(screen.stage.sounds.empty());

    // Too few cards for three rows: the previous cards and their report must go instead of staying
    // on screen.
    screen.layer->showRows({1, 2, 3});
    EXPECT_EQ(screen.cardsAt(655), Codes{});
    EXPECT_FALSE(screen.stage.shown(cases[4].second));
}

TEST(TestLayer, TheResultStaysUntilItsCrossAndOpensAgainAsItWas) {
    Opened screen;
    const auto dialog = screen.part<MauBinhResultBoard>();
    // The second round shows that closing has not changed the board's size or content; it is the
    // same object both times.
    for (int twice = 0; twice < 2; ++twice) {
        screen.layer->showResult();
        screen.stage.run(10);
        EXPECT_EQ(dialog->boundingBox().size(), (Size{1152, 480}));
        EXPECT_TRUE(screen.stage.shown("tester"));
        // The cross is the board's last child. Ten seconds before this touch have not closed the
        // board.
        screen.stage.touch(dialog->children().back());
        screen.stage.run(0.2);
        EXPECT_FALSE(dialog->shown());
    }
}

TEST(TestLayer, CanBeReadInEveryWindow) {
    for (const int width : {960, 1280, 1600}) {
        Opened screen(static_cast<float>(width));
        Gallery gallery(3);
        // Step 0 takes the layer as it opens, step 1 adds the rows and step 2 the result board,
        // each checked for readable texts before its picture is taken.
        for (int step = 0; step < 3; ++step) {
            if (step == 1) screen.layer->showRows(twoPairsBehind);
            if (step == 2) screen.layer->showResult();
            screen.stage.run(0.5);
            EXPECT_EQ(unreadable(screen.stage), "") << width;
            gallery.add(screen.stage.picture());
        }
        EXPECT_TRUE(gallery.savePng("test-screen-" + std::to_string(width) + ".png"));
    }
}
