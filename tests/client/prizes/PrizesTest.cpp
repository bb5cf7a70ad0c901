/*
 * Checks the prize screen: how its two lists and the pictures are fetched, kept and shown, and
 * what choosing a card or an item leads to. Winner enters the hall, and each test then answers the
 * recorded web requests by hand, so it decides when a reply comes and whether it fails. The items
 * are asked for first and the cards only after the items have come, so replies must be given in
 * that order. Lists outlive the screen, which is why several tests close and reopen it.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "gui/Features.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

namespace {

constexpr char itemPath[] = "/doithuongzq.json", cardPath[] = "/thecaozq.json";
// Begins with a byte order mark, which the reader has to skip. The cost of 3,000,000,000 does not
// fit into 32 signed bits.
const std::string items =
    "\xEF\xBB\xBF"
    R"([
    {"name":"Xe máy","type":"http://goods/bike.png","cost":3000000000,"minag":3000000000,"minvip":3},
    {"name":"Điện thoại thông minh","type":"http://goods/phone.png","cost":200000000,"minag":1,"minvip":1}])";
const std::string cards = R"([{"name":"50000","type":"MOBIFONE","cost":250000},
    {"name":"20000","type":"VINAPHONE","cost":100000}, {"name":"100000","type":"OTHER","cost":500000},
    {"name":"200000","type":"VIETTEL","cost":1000000}, {"name":"500000","type":"VIETTEL","cost":2500000}])";

struct Winner : LobbyClient {
    explicit Winner(Size window = {1280, 720}) : LobbyClient(window) {
        enterHall();
        stage.requests.clear();
        config.hotline = "1900 1234";
    }
    void open() {
        openFeature(Feature::Gifts);
        stage.step(0);
    }
    void close() {
        stage.back();
        stage.step(0);
        ASSERT_EQ(game.screenState, GameManager::Hall);
    }
    // Part of an address is enough to find the request. A failed assertion leaves only this
    // helper, and the test itself goes on.
    void arrives(const std::string& address, const std::string& body, int status = 200) {
        ASSERT_TRUE(stage.answer(address, body, status)) << address;
        stage.step(0);
    }
    void openStocked() {
        open();
        arrives(itemPath, items);
        arrives(cardPath, cards);
        settle();
    }
    void choose(const std::string& text) {
        stage.run(0.5);  // no double click
        ASSERT_TRUE(shows(text)) << text;
        stage.touch(stage.shown(text));
    }
    // A request whose reply function is used up counts as answered.
    Texts asked() {  // and not yet answered
        Texts addresses;
        for (const auto& [request, onReply] : stage.requests)
            if (onReply) addresses.push_back(request.url);
        return addresses;
    }
};

TEST(Prizes, TheListsAreFetchedOnceAndTheCardsComeToTheFront) {
    Winner ann;
    ann.open();
    EXPECT_EQ(ann.asked(), Texts{itemPath});
    ann.arrives(itemPath, items);
    EXPECT_EQ(ann.asked(), Texts{cardPath});
    EXPECT_TRUE(ProgressUtil::isShown());

    ann.settle();
    // The tab can be chosen while the cards are still on their way. Their arrival then brings the
    // card tab forward and hides the item again.
    ann.choose(CFS("gift_item"));
    EXPECT_TRUE(ann.shows("Xe máy") && ann.stage.sounds.empty());
    ann.arrives(cardPath, cards);
    EXPECT_FALSE(ann.shows("Xe máy"));
    EXPECT_EQ(ann.stage.shown("50,000VNĐ")->color(), (Color{19, 102, 166}));
    EXPECT_EQ(ann.sprite("img/the_mobi.png")->toScene({}), (Vec2{20, 150}));

    ann.close();
    ann.stage.requests.clear();
    ann.open();
    // Both lists are kept from the first opening, so the second asks for nothing.
    EXPECT_EQ(ann.asked(), Texts{});
    EXPECT_TRUE(ann.shows("250,000 Gold"));
}

TEST(Prizes, WhatFailedIsAskedForAtTheNextOpening) {
    Winner ann;
    for (const auto& [path, list] : {std::pair{itemPath, items}, {cardPath, cards}}) {
        // In the second round the screen is already open: the items that arrived at the end of the
        // first round have set off the request for the cards. Opening again here would be one
        // opening too many.
        if (ann.asked().empty()) ann.open();
        // Status 0 stands for a failed connection. It ends the chain, so no request for the other
        // list follows until the screen is opened anew.
        ann.arrives(path, "", 0);
        EXPECT_EQ(ann.dialog(), CFS("err_connect_server"));
        EXPECT_EQ(ann.asked(), Texts{});
        ann.closeDialog();
        ann.close();
        ann.open();
        EXPECT_EQ(ann.asked(), Texts{path});
        ann.arrives(path, list);
    }
    EXPECT_TRUE(ann.shows("50,000VNĐ"));
    EXPECT_FALSE(ProgressUtil::isShown());
}

TEST(Prizes, ListsThatComeLateAreKeptAndDisturbNobody) {
    Winner ann;
    ann.open();
    ann.stage.run(12.1);
    ann.close();
    ann.arrives(itemPath, items);
    EXPECT_FALSE(ProgressUtil::isShown());

    ann.open();
    // Only the cards are missing, which shows that the items were kept although they came after
    // closing.
    EXPECT_EQ(ann.asked(), Texts{cardPath});
    // The arriving cards may end only the screen's own wait, not one that another part of the
    // client has begun.
    ProgressUtil::show(Wait::Tables);  // somebody else's
    ann.arrives(cardPath, cards);
    EXPECT_TRUE(ann.shows("50,000VNĐ") && ProgressUtil::isShown());
    EXPECT_EQ(ann.prizes.list(Prizes::Items).size(), 2U);
}

TEST(Prizes, OfABadListWhatMakesSenseIsShown) {
    // Reading starts at the first bracket, so leading rubbish does no harm. Of the long list only
    // the last entry has a name that is text; its first name, "a", wins over the second, and its
    // other ill-typed fields do not cost it its place. Without an array nothing is left.
    const std::pair<std::string, std::size_t> cases[]{
        {R"(abc[{"name":"a"}])", 1},
        {R"([{"name":"a"}])", 1},
        {R"([5,null,[],{},{"name":7},{"type":"x"},{"name":"a","name":"b","type":1,"cost":"x","minag":1e99,"minvip":[]}])",
         1},
        {R"({"name":"a"})", 0},
        {"12345", 0},
        {"<html></html>", 0},
        {"ab", 0},
        {"", 0}};
    for (const auto& [body, count] : cases) {
        Winner ann;
        ann.open();
        ann.arrives(itemPath, body);
        // An unreadable list does not stop the second request, unlike a failed connection: arrives
        // would find nothing to answer here.
        ann.arrives(cardPath, body);
        ann.closeDialog();
        ann.choose(CFS("gift_item"));
        EXPECT_EQ(ann.prizes.list(Prizes::Cards).size(), count) << body;
        EXPECT_EQ(ann.shows("a"), count > 0) << body;
    }
}

TEST(Prizes, ACardIsAskedOfTheServerOnceThePlayerIsSure) {
    Winner ann;
    ann.openStocked();
    // Cancelling comes first, so the single message at the end can only stem from the confirmed
    // round. It carries the plain name 50000, not the formatted text of the button.
    for (const bool sure : {false, true}) {
        ann.choose("50,000VNĐ");
        EXPECT_EQ(ann.dialog(), CFS("you_sure") + "\n MOBIFONE 50,000VNĐ");
        ann.stage.run(0.5);
        ann.choose(CFS(sure ? "ok" : "label_cancel"));
        ann.stage.run(0.5);
    }
    EXPECT_EQ(ann.sent(), Texts{R"({"evt":"cashout","M":"50000","T":"MOBIFONE"})"});
    EXPECT_EQ(ann.analyst.events, (Texts{"CashOutBlock", "CashOutBlock", "CashOutConfirm"}));
}

TEST(Prizes, AnItemTellsWhatIsLackingOrWhomToCall) {
    Winner ann;
    // The first case lacks both level and gold, and the level is named, so it is checked first. In
    // the last the gold equals the minimum exactly, which is enough, and the player is told whom
    // to call.
    const std::tuple<int, std::int64_t, std::string> cases[]{
        {2, 5, StringUtil::fill(CFS("transfer_gift3"), {3})},
        {3, 2'000'000'000, StringUtil::fill(CFS("transfer_gift1"), {"3000000000"})},
        {3, 3'000'000'000, StringUtil::fill(CFS("transfer_gift2"), {"1900 1234"})}};
    ann.openStocked();
    ann.choose(CFS("gift_item"));
    for (const auto& [vip, gold, notice] : cases) {
        ann.game.user.vipLevel = vip;
        ann.game.user.gold = gold;
        ann.choose("Xe máy");
        EXPECT_EQ(ann.dialog(), notice);
        ann.closeDialog();
    }
    EXPECT_EQ(ann.sent(), Texts{});
}

TEST(Prizes, AnItemsPictureIsFetchedUntilItHasComeAndIsFittedIn) {
    Winner ann;
    ann.openStocked();
    ann.choose(CFS("gift_item"));
    // Choosing the tab again while the pictures are under way must not ask for them twice.
    ann.choose(CFS("gift_item"));
    EXPECT_EQ(ann.asked(), (Texts{"http://goods/bike.png", "http://goods/phone.png"}));
    // A reply that is no picture counts as not received. That address is asked for again at the
    // next opening, while the bike's picture is kept.
    ann.arrives("phone.png", "no picture");
    ann.arrives("bike.png", Files::read("avatars/5.png").value());
    ASSERT_TRUE(ann.sprite("http://goods/bike.png"));
    EXPECT_NEAR(ann.sprite("http://goods/bike.png")->boundingBox().height, 110, 0.01);

    ann.close();
    ann.open();
    ann.choose(CFS("gift_item"));
    EXPECT_TRUE(ann.sprite("http://goods/bike.png"));
    EXPECT_EQ(ann.asked(), Texts{"http://goods/phone.png"});
}

struct PrizesGallery : testing::TestWithParam<int> {};

TEST_P(PrizesGallery, EveryTextCanBeRead) {
    Winner ann({static_cast<float>(GetParam()), 720});
    Gallery sheet{2};
    ann.openStocked();
    for (const char* tab : {"card", "gift_item"}) {
        ann.choose(CFS(tab));
        // Goes past arrives on purpose: on the card tab no picture has been asked for, and the
        // assertion there would fail.
        ann.stage.answer("bike.png", Files::read("avatars/5.png").value());
        ann.stage.step(0);
        EXPECT_EQ(unreadable(ann.stage), "");
        sheet.add(ann.stage.picture());
    }
    EXPECT_TRUE(sheet.savePng("prizes-" + std::to_string(GetParam()) + ".png"));
}

INSTANTIATE_TEST_SUITE_P(Windows, PrizesGallery, testing::Values(960, 1280, 1600),
                         testing::PrintToStringParamName());

}  // namespace
