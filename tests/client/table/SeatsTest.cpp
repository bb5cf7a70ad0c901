/*
 * Sits players at a table on a simulated stage, moves its clock on by set times and checks what is
 * then drawn, heard or sent. Seats are driven directly through their own methods, or from outside
 * by touches and by `act`, which plays a code such as *f1 or *e5 for a player. The run times
 * within a test add up, so changing one shifts every later check. `sent` hands over what went out
 * since it was last asked, so a skipped call would leave older messages for the next check. The
 * last test draws the kinds of seats together at three window widths.
 */
#include "client/table/BareTable.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Skeleton.h"
#include "support/Gallery.h"
#include "util/TipUtil.h"

namespace {

// Places in a window 1280 wide. Tests seat players here and later touch or measure the same
// points, so both uses must stay equal. The side seats are a tenth of the width from their edge:
// 128, and 1280 - 1152.
constexpr Vec2 bottom{640, 108}, right{1152, 360}, top{640, 612}, left{128, 360};
// The unit in which a burst's distance from its seat is given: an offset of -0.6 means 0.6 * 148 =
// 88.8 below it.
constexpr float frameWidth = 148;
const RoundLook diceLook{.showsAllGold = false, .menu = MenuLook::round("img/hilo/avt_other.png", 0.2f)};

// Spells the star row in the order of the body's children. A "*" is worth two levels and a "+"
// one, so level 7 reads "***+.". Other sprites add nothing, and children that aren't sprites are
// passed over.
std::string stars(const PlayerView& seat) {
    std::string row;
    for (const auto& part : seat.parts().body->children())
        if (const auto sprite = std::dynamic_pointer_cast<Sprite>(part)) {
            const std::string& name = sprite->picture()->name;
            row += name == "img/star.png"    ? "*"
                   : name == "img/star1.png" ? "+"
                   : name == "img/star0.png" ? "."
                                             : "";
        }
    return row;
}

}  // namespace

TEST(Seat, ShowsWhoSitsThere) {
    BareTable table;
    const auto seat = table.sit("123456789", top, PlayerView::create(), 99'999'999);
    EXPECT_TRUE(table.shows("123456789"));
    EXPECT_TRUE(table.shows("99,999,999")) << "the first amount doesn't count up";
    // Nine characters fit whole, while ten are cut to seven and three dots.
    seat->setName("1234567890");
    EXPECT_TRUE(table.shows("1234567..."));
    // The length is counted in bytes: ễ takes three in UTF-8, so these nine letters are eleven
    // bytes and too long. A cut after seven bytes would split the ễ, so it falls back to six.
    seat->setName("123456ễ89");
    EXPECT_TRUE(table.shows("123456...")) << "never inside a letter";

    const struct {
        std::int64_t gold;
        const char* text;
        float scale;
    } amounts[]{{100'000'000, "100,000,000", 0.56f},
                {1'000'000'000, "1,000,000,000", 0.5f},
                {99'999'999, "99,999,999", 0.67f},
                {-200, "0", 0.67f}};
    // The rows build on each other, as each count starts from the amount before it; two equal
    // neighbours would fail the check that it counts. The scale shrinks with the digits: 0.67 for
    // eight, 0.56 for nine, 0.5 for ten. A debt is shown as 0.
    for (const auto& [gold, text, scale] : amounts) {
        seat->setMoney(gold);
        table.stage.run(0.5);
        EXPECT_NE(seat->parts().gold->text(), text) << "it counts";
        table.stage.run(1.5);
        EXPECT_EQ(seat->parts().gold->text(), text);
        EXPECT_FLOAT_EQ(seat->parts().gold->scale(), scale);
    }
}

TEST(Seat, ShowsRank) {
    BareTable table;
    // Levels beyond the row are held to its ends: 12 gives five full stars and -3 none. The border
    // comes with either enough gold or enough level: at level 6 it takes 500,000, at level 7 it is
    // there with no gold at all.
    const struct {
        std::int64_t gold;
        int level;
        const char* stars;
        bool border;
    } ranks[]{{0, 7, "***+.", true},
              {499'999, 6, "***..", false},
              {500'000, 6, "***..", true},
              {0, 12, "*****", true},
              {0, -3, ".....", false}};
    for (const auto& rank : ranks) {
        const auto seat = table.sit("A", top, PlayerView::create(), rank.gold, rank.level);
        EXPECT_EQ(stars(*seat), rank.stars);
        EXPECT_EQ(table.sprite("img/xocdia/avatarborder.png") != nullptr, rank.border) << rank.level;
        // Both the seat and the player have to go, since the next row sits "A" down again and
        // looks for a border on the whole table, where an old one would be found too.
        seat->remove();
        table.game.removePlayer("A");
    }
}

TEST(Seat, IsGreyUntilReadyOrHost) {
    BareTable table;
    const auto seat = table.sit("A", top);
    // Changing the player's flag alone isn't relied on to redraw the seat; `updateReadyStatus`
    // comes last so that it sees both the flag and the host.
    const auto looks = [&](bool ready, bool host) {
        seat->player()->isReady = ready;
        seat->setHost(host);
        seat->updateReadyStatus();
        return std::pair{seat->parts().avatar->color(), seat->parts().readyMark->visible()};
    };
    EXPECT_EQ(looks(true, false), std::pair(Color::white, true));
    EXPECT_EQ(looks(false, false), std::pair(Color::grey, false));
    // A host is drawn in full colour without being ready, but doesn't get the mark.
    EXPECT_EQ(looks(false, true), std::pair(Color::white, false));
}

TEST(Seat, ItsBubbleStaysInTheWindowAndGoesWithIt) {
    BareTable table;
    const auto seat = table.sit("A", right);
    seat->showChat("hello");
    // The second line takes the place of the first, so one bubble is left. At the right-hand seat
    // it would run past the edge if it were simply centred there.
    seat->showChat("a line so long that it would leave the window");
    table.stage.run(1);
    EXPECT_EQ(table.count<TipUtil>(), 1);
    EXPECT_EQ(unreadable(table.stage), "");
    table.stage.run(3.7);
    EXPECT_EQ(table.count<TipUtil>(), 0);

    // No time passes between these calls, so the bubble must go together with the seat and not by
    // its own timer.
    seat->showChat("bye");
    seat->remove();
    EXPECT_EQ(table.count<TipUtil>(), 0);
}

TEST(Seat, CheersAWinnerEachTimeWithTheFirstWords) {
    BareTable table;
    const auto seat = table.sit("A", top, PlayerView::create());
    // The second round passes "Again" but still expects "Win": the words of the first call stay.
    // Each cheer grows to about four times its size by 4.9 s and is gone by 5.1 s.
    for (const char* words : {"Win", "Again"}) {
        seat->showWinnerImage(words);
        table.stage.run(4.9);
        ASSERT_TRUE(table.shows("Win"));
        EXPECT_NEAR(table.stage.shown("Win")->scale(), 4, 0.1);
        table.stage.run(0.2);
        EXPECT_FALSE(table.shows("Win"));
    }
}

TEST(RoundSeat, ASparkleGoesByItself) {
    BareTable table;
    const auto seat = table.sit<CirclePlayerView>("A", top);
    seat->startTurn(20);
    // Counted after the turn has begun, so that whatever the turn adds isn't taken for the
    // sparkle. That one child is still there after 1.4 s and gone after 2.4 s.
    const std::size_t parts = seat->children().size();
    seat->createSmallStar({10, 10});
    table.stage.run(1.4);
    EXPECT_EQ(seat->children().size(), parts + 1);
    table.stage.run(1);
    EXPECT_EQ(seat->children().size(), parts);
}

TEST(RoundSeat, MayKeepOthersGoldToThemselves) {
    BareTable table;
    const auto own = table.sit("me", bottom, CirclePlayerView::create(diceLook), 12'000);
    // The same look hides this seat's gold but not that of "me". The hidden amount can't be had
    // from `getMoney` either, which gives 0.
    const auto other = table.sit("A", top, CirclePlayerView::create(diceLook), 34'000);
    table.sit("B", left, CirclePlayerView::create(), 56'000, 99);
    EXPECT_TRUE(table.shows("12,000"));
    EXPECT_FALSE(table.shows("34,000"));
    EXPECT_EQ(other->getMoney(), 0);
    EXPECT_TRUE(table.shows("56,000"));
    EXPECT_TRUE(table.sprite("img/circle_avatar/vip/10.png")) << "the highest there is";

    // A win or loss is still shown at a seat that hides its total, and only for about two seconds.
    other->showPlusMoneyHilo(-1500, 32'500);
    ASSERT_TRUE(table.shows("-1,500"));
    EXPECT_EQ(table.stage.shown("-1,500")->color(), Color::white);
    table.stage.run(2.1);
    EXPECT_FALSE(table.shows("-1,500"));
}

TEST(RoundSeat, ItsRingReddensAndEachTurnBeginsAnew) {
    BareTable table;
    const auto seat = table.sit<CirclePlayerView>("A", top);
    const TurnRing& ring = *seat->parts().ring;
    seat->startTurn(20);
    const auto spark = table.sprite("img/circle_avatar/star_1.png");
    ASSERT_TRUE(spark);
    // A quarter of the 20 s turn. The spark starts and ends at the top, so a positive x here means
    // it went to the right.
    table.stage.step(5);
    EXPECT_NEAR(spark->position().x, 50, 0.1) << "clockwise";
    table.stage.step(5);
    // Half of the turn: red has climbed from 25 to 239 while green stayed full. In the second half
    // green sinks, to about 55 at the end.
    EXPECT_EQ(ring.color(), (Color{239, 255, 0}));
    EXPECT_FLOAT_EQ(ring.percentage(), 50);
    table.stage.step(9.9);
    EXPECT_NEAR(ring.color().g, 55, 3);

    // The first turn has 0.1 s left here. The one second that follows runs past its end, so
    // anything still alive from it would hide the ring or colour it red, whereas a thousandth of
    // the new turn leaves it green.
    seat->startTurn(1000);
    table.stage.step(1);
    EXPECT_EQ(ring.color(), (Color{25, 255, 0})) << "nothing of the last turn runs on";
    table.stage.step(999);
    EXPECT_FALSE(ring.visible() || spark->visible());
    EXPECT_TRUE(near(spark->position(), {0, 80}));

    // A turn without length shows no ring at all.
    seat->startTurn(0);
    EXPECT_FALSE(ring.visible() || spark->visible());
}

TEST(SeatMenu, ThrowsAtWhoWasTouched) {
    BareTable table;
    table.sit("me", bottom);
    table.sit("a long name", top);
    table.stage.touch(bottom);
    EXPECT_EQ(table.count<ThowItemView>(), 0) << "not at oneself";
    table.screens.tableState = TableScreen::Watching;
    table.stage.touch(top);
    EXPECT_EQ(table.count<ThowItemView>(), 0) << "not while watching";
    table.screens.tableState = TableScreen::Hand;

    const std::pair<const char*, const char*> items[]{{"hand", "*f0"},   {"egg", "*f1"},   {"bom", "*f2"},
                                                      {"flower", "*f3"}, {"water", "*f4"}, {"tomato", "*f5"}};
    for (const auto& [item, code] : items) {
        table.stage.touch(top);
        table.stage.run(0.2);
        table.touch(StringUtil::fill("anim/ani_%s.png", {item}));
        // Exactly one message is expected for the two touches, so the menu must stop listening as
        // soon as an item is chosen. The name goes out in full, though it is too long for the seat
        // to show whole.
        table.touch(StringUtil::fill("anim/ani_%s.png", {item}));  // while it closes
        EXPECT_EQ(
            table.sent(),
            Texts{StringUtil::fill(
                R"({"evt":"chattable","Name":"me","NName":"a long name","Data":"","T":"%s"})", {code})});
        table.stage.run(0.1);
        EXPECT_EQ(table.count<ThowItemView>(), 0);
    }

    table.stage.touch(top);
    // A touch beside the menu closes it and throws nothing.
    table.stage.touch(Vec2{5, 5});
    table.stage.run(0.1);
    EXPECT_EQ(table.count<ThowItemView>(), 0);
    EXPECT_EQ(table.sent(), Texts{});
}

TEST(SeatMenu, OnlyTheHostKicksAndNotInAHand) {
    BareTable table;
    table.sit("A", top);
    const auto offersKick = [&](bool isHost, TableScreen::State state) {
        // A menu left from the call before would still offer its old buttons and spoil the answer,
        // so it is taken away before the host and state change.
        table.stage.scene()->removeTagged(ThowItemView::shownTag);
        table.game.host = isHost ? "me" : "A";
        table.screens.tableState = state;
        table.stage.touch(top);
        table.stage.run(0.2);
        return table.button("anim/ani_kick.png") != nullptr;
    };
    EXPECT_FALSE(offersKick(false, TableScreen::Waiting));
    EXPECT_FALSE(offersKick(true, TableScreen::Hand));
    ASSERT_TRUE(offersKick(true, TableScreen::Waiting));
    table.touch("anim/ani_kick.png");
    EXPECT_EQ(table.sent(), Texts{R"({"evt":"ktable","Name":"A"})"});
}

TEST(SeatMenu, TurnsAwayFromTheEdges) {
    BareTable table;
    const auto square = table.sit("A", {});
    const auto round = table.sit<CirclePlayerView>("B", {});
    // Puts the seat at the place, opens its menu and gives the menu's angle, or -1, which no case
    // expects, if none opened. The seat is then moved out of the window, so that it can't catch
    // the touch meant for the other one.
    const auto turn = [&](SeatView& seat, Vec2 place) {
        seat.setPosition(place);
        table.stage.touch(place);
        const auto menu = table.first<ThowItemView>();
        seat.setPosition({-500, 0});
        if (!menu) return -1.f;
        EXPECT_EQ(table.button("anim/ani_egg.png")->rotation(), -menu->rotation()) << "items stay upright";
        menu->remove();
        return menu->rotation();
    };
    EXPECT_EQ(turn(*square, right), -90);
    EXPECT_EQ(turn(*square, left), 90);
    EXPECT_EQ(turn(*square, top), 180);
    EXPECT_EQ(turn(*square, {900, 150}), 0);
    // In the corner both edges are near. The square seat turns from the side and the round one
    // from the top, hence two answers for one place.
    EXPECT_EQ(turn(*square, {right.x, top.y}), -90);
    EXPECT_EQ(turn(*round, {right.x, top.y}), 180);
}

TEST(Thrown, FliesSoundsAndBursts) {
    BareTable table;
    table.sit("me", bottom);
    const auto target = table.sit("A", right);
    table.act("me", "*f1", "A");
    // The flight takes about half a second, so a quarter finds the egg midway. At 0.55 s it has
    // landed and sounded, but the burst appears only by 0.6 s. It is still there at 2.65 s and
    // gone at 2.7 s.
    table.stage.run(0.25);
    ASSERT_TRUE(table.sprite("anim/icon_egg.png"));
    EXPECT_TRUE(near(table.sprite("anim/icon_egg.png")->position(), (bottom + right) / 2));
    EXPECT_TRUE(table.stage.sounds.empty());
    table.stage.run(0.3);
    EXPECT_TRUE(table.stage.heard("sounds/action/beer.mp3"));
    EXPECT_FALSE(table.sprite("anim/icon_egg.png") || table.first<Skeleton>());
    table.stage.run(0.05);
    const auto burst = table.first<Skeleton>();
    ASSERT_TRUE(burst);
    EXPECT_TRUE(near(burst->position(), right - Vec2{0, 0.6f * frameWidth}));
    EXPECT_EQ(burst->scale(), target->scale());
    table.stage.run(2.05);
    EXPECT_TRUE(burst->onStage());
    table.stage.run(0.05);
    EXPECT_FALSE(burst->onStage());
}

TEST(Thrown, LandsWhereTheGameSaysAndEndsTheLastBurst) {
    BareTable table({.landing = {.water = {0.2f, -1}}});
    table.sit("me", bottom);
    table.sit("A", top);
    table.act("A", "*f5", "me");
    table.stage.run(1);
    // Thrown while the first burst is playing, which ends at once. The first burst's own end would
    // fall within the next two seconds and must not take the new one with it. The water lands at
    // (640 + 0.2 * 148, 612 - 148), which is (669.6, 464).
    table.act("me", "*f4", "A");
    EXPECT_FALSE(table.first<Skeleton>());
    table.stage.run(2);
    ASSERT_TRUE(table.first<Skeleton>()) << "the first one's end is not the second one's";
    EXPECT_TRUE(near(table.first<Skeleton>()->position(), top + Vec2{0.2f, -1} * frameWidth));
}

TEST(Thrown, NeedsBothSeatsAndTheTable) {
    BareTable table;
    const auto seat = table.sit("me", bottom);
    table.sit("A", top);
    // None of these may draw anything: a target without a seat, a sender without one, and codes
    // just past the last item and the last emoticon.
    table.act("me", "*f2", "gone");
    table.view->showAction("gone", "me", "*f2");
    table.act("me", "*f6", "A");
    table.act("me", "*e13");
    table.stage.run(0.1);
    EXPECT_TRUE(table.first<CommonAction>()->children().empty());
    EXPECT_FALSE(seat->parts().emoticon->visible());

    table.act("me", "*f5", "A");
    table.stage.run(0.1);
    table.view->leave();
    // The lobby may have skeletons of its own, so they are counted after leaving and compared
    // later. The tomato was still in the air, and neither its burst nor its sound may follow.
    const int inLobby = table.count<Skeleton>();
    table.stage.run(1);
    EXPECT_EQ(table.count<Skeleton>(), inLobby);
    EXPECT_FALSE(table.stage.heard("sounds/action/bomb.mp3") ||
                 table.stage.heard("sounds/action/tomato.mp3"));
}

TEST(Emoticons, ShortOnesPlayTwice) {
    BareTable table;
    const Sprite& emoticon = *table.sit("A", top)->parts().emoticon;
    // A picture lasts 0.08 s, so *e5 plays for 34 * 0.08 = 2.72 s. The 19 pictures of *e12 run
    // twice, for 3.04 s. Each is looked at 0.01 s before that end, still opaque, and 0.21 s after
    // it.
    for (const auto& [code, frames] : {std::pair{"*e5", 34}, {"*e12", 2 * 19}}) {
        table.act("A", code);
        table.stage.run(frames * 0.08 - 0.01);
        EXPECT_TRUE(emoticon.visible() && emoticon.opacity() == 255) << code;
        table.stage.run(0.22);
        EXPECT_FALSE(emoticon.visible()) << code;
    }
}

TEST(BaseTable, ShowsNumberAndStakeOnce) {
    BareTable table;
    const int labels = table.count<Label>();
    EXPECT_EQ(table.view->requiredGold, 1000);
    // The required gold follows M and not AG, and needs more than 32 bits. The label count shows
    // that the texts are changed in place instead of added anew.
    table.view->setGameConfig(json::parse(R"({"Id":8,"M":1000000000000000,"AG":1000000000})"));
    EXPECT_EQ(table.view->requiredGold, 1'000'000'000'000'000);
    EXPECT_EQ(table.count<Label>(), labels);
    EXPECT_TRUE(table.shows(CFS("xito_ban") + "8"));
    // Here the data is itself JSON within a string, so its quotes are escaped.
    table.receiveAtTable(R"({"evt":"setting","data":"{\"M\":5000}"})");
    EXPECT_TRUE(table.shows(CFS("xito_cuoc") + "5K"));
}

TEST(BaseTable, TellsAWatcherThatHeWatches) {
    BareTable table;
    const auto own = table.sit("me", bottom);
    const std::string status = CFS("vtable_status");
    table.view->showMessage("wait");
    EXPECT_EQ(table.stage.shown("wait")->parent()->boundingBox(), (Rect{0, 640, 1280, 80}));
    EXPECT_EQ(own->parts().avatar->color(), Color::grey);
    // The dots start over after three, with 0.8 s for each step. The five steps take 4 s, in which
    // the message stays; it goes by 4.3 s while the status runs on.
    for (const char* dots : {"", ".", "..", "...", ""}) {
        EXPECT_TRUE(table.shows(status + dots));
        table.stage.run(0.8);
    }
    EXPECT_TRUE(table.shows("wait"));
    table.stage.run(0.3);
    EXPECT_FALSE(table.shows("wait"));

    table.view->showMessage("again");
    table.touch("img/xito/btn_upan_unclick.png");
    EXPECT_FALSE(table.shows("again"));
    table.view->hideStatus();
    EXPECT_FALSE(table.shows(status) || table.shows(status + "."));
}

TEST(BaseTable, AsksForTheFirstLevelNowAndThen) {
    BareTable table;
    const auto finish = [&](int hands) {
        for (int i = 0; i < hands; ++i) table.view->checkLevelUp();
        return table.sent();
    };
    const Texts asks{R"({"evt":"uvip","vip":1})"};
    // The first request comes with the 7th hand and the next 107 hands later, with the 114th.
    EXPECT_EQ(finish(6), Texts{});
    EXPECT_EQ(finish(1), asks);
    EXPECT_EQ(finish(106), Texts{});
    EXPECT_EQ(finish(1), asks);
}

TEST(SeatGallery, AllKindsCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        const float w = static_cast<float>(width);
        BareTable table({}, {w, 720});
        table.view->add(ColorLayer::create({24, 90, 60}), -1);
        const auto own = table.sit("me", {0.5f * w, 108}, PlayerView::create(), 1'250'000, 3);
        // The scale grows evenly with the window, by 0.125 for every 320 of width.
        EXPECT_FLOAT_EQ(own->scale(), width == 960 ? 0.695f : width == 1280 ? 0.82f : 0.945f);
        const auto host = table.sit("Bích Ngọc", {0.9f * w, 360}, PlayerView::create(), 1'234'567'890, 7);
        const auto ready = table.sit("Minh", {0.1f * w, 360});
        const auto tall =
            table.sit("Somchai", {0.3f * w, 560}, PlayerView::create(SeatLook::withPoints()), 90'000, 8);
        const auto round =
            table.sit("Nguyễn Thị Lan", {0.7f * w, 540}, CirclePlayerView::create(), 4'500'000, 5);
        const auto dice = table.sit("Noi", {0.25f * w, 140}, CirclePlayerView::create(diceLook));
        host->setHost(true);
        ready->setReady(true);
        round->setReady(true);
        tall->setPoint(-45);
        // Set apart from the mark on the other seat: this is what lets the menu opened below offer
        // a kick.
        table.game.host = "me";
        for (SeatView* seat : std::initializer_list<SeatView*>{host.get(), tall.get(), round.get()})
            seat->startTurn(3);

        Gallery gallery(2);
        const auto picture = [&](double after) {
            table.stage.run(after);
            EXPECT_EQ(unreadable(table.stage), "") << width;
            gallery.add(table.stage.picture());
        };
        table.view->showMessage(CFS("gamescene_msg_vtable"));
        host->showChat("Chơi nhanh lên nào!");
        ready->showChat("ok");
        round->showChat("Chúc may mắn");
        dice->showEmo("*e2");
        picture(1);
        table.view->hideStatus();
        // With the second before it this makes 5 s, enough for the chat bubbles to go before the
        // menu is drawn.
        table.stage.run(4);
        table.stage.touch(host->position());
        table.act("me", "*f5", "Minh");
        // The tomato is still flying at 0.3 s. The next picture comes 1.3 s after the throw and so
        // has its burst.
        picture(0.3);
        table.stage.back();
        table.stage.run(0.2);
        table.stage.touch(round->position());
        tall->showEmo("*e3");
        picture(0.8);
        EXPECT_TRUE(gallery.savePng("seats-" + std::to_string(width) + ".png"));
    }
}
