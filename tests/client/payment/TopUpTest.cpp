/*
 * Plays a player who buys gold by card, text message or store, or looks at the rates, and checks
 * the page, the requests that leave the client and the events reported. Card payments go out as
 * web requests that the test answers; text messages and store purchases go to the host through
 * numbered functions, and its replies are played in through the bridge. The helper clears the
 * records before an action, so a check sees what that action caused.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/WebView.h"
#include "gui/Features.h"
#include "gui/OfferStrip.h"
#include "gui/payment/NaptienView.h"
#include "gui/unopened/TygiaView.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

namespace {

const std::string uag = R"({"evt":"uag"})";
// Places in the scene of a window 1280 wide, which is the size a buyer gets unless told otherwise.
constexpr Vec2 serialBox{640, 230}, pinBox{640, 150}, okButton{940, 150};

struct Buyer : LobbyClient {
    std::shared_ptr<NaptienView> view;

    explicit Buyer(Size window = {1280, 720}) : LobbyClient(window) {
        enterHall();
        config.card = config.sms = config.iap = config.rate = true;
        config.url_payment_card = "http://pay/card.php?userid=%name%&pin=%pin%&serial=%serial%&type=%type%";
        config.url_exchange_rate = "http://pay/rates.html";
    }
    // The old records go first, so that requests made by opening the page itself are kept for the
    // test. The cast leaves view null if another kind of screen comes up.
    void open() {
        stage.requests.clear();
        host.requests.clear();
        view = std::dynamic_pointer_cast<NaptienView>(openFeature(Feature::TopUp));
        stage.step(0);
    }
    void choose(const std::string& tab) {
        // Two touches in quick succession would count as one double click, so some time passes
        // before each choice.
        stage.run(0.5);  // no double click
        host.requests.clear();
        analyst.events.clear();
        stage.touch(stage.shown(tab));
    }
    void fillIn(const std::string& serial, const std::string& pin) {
        // A company has to be chosen first: the boxes for serial and pin are not there before
        // that.
        touch("img/viettel0_zq.png");
        for (const auto& [box, text] : {std::pair{serialBox, serial}, {pinBox, pin}}) {
            stage.touch(box);
            stage.type(text);
        }
    }
    void offerSms(int list, const std::string& offers) {
        config.smsProviders.loadConfigSms(list, json::parse(offers));
    }
    // The names come by one call and the prices by another, and belong together by their position:
    // 120K Gold costs 219.000.
    void productsArrive() {
        bridge.callIn(6, R"(["10K Gold","50K Gold","120K Gold"])");
        bridge.callIn(7, R"(["22.000","109.000","219.000"])");
    }
    Vec2 middleOf(const Node& node) { return node.toScene(node.size().middle()); }
    // 0 when it is not shown.
    float xOf(const std::string& text) { return shows(text) ? middleOf(*stage.shown(text)).x : 0; }
    std::shared_ptr<WebView> webPage() {
        // Looks for a web view that is shown, so one kept on a hidden page does not count; the
        // result is null when there is none.
        return std::dynamic_pointer_cast<WebView>(
            stage.find([](const Node& node) { return dynamic_cast<const WebView*>(&node) && node.shown(); }));
    }
};

TEST(TopUp, TabsTakeTheirSlotsAndTheFirstWayIsOpen) {
    const struct {
        // The numbers are the middles of the tabs for card, SMS, IAP and rates, with 0 for a tab
        // that is not there. All four stand 238 apart in this order, three stand the other way
        // round with the rates first, and a single way gets no tab at all.
        bool card, sms, iap, rate;
        std::vector<float> places;
    } cases[]{{true, true, true, true, {283, 521, 759, 997}},
              {true, false, true, true, {759, 0, 521, 283}},
              {true, false, false, true, {521, 0, 0, 759}},
              {false, false, false, true, {0, 0, 0, 0}},
              {false, false, false, false, {0, 0, 0, 0}}};
    Buyer ann;
    for (const auto& [card, sms, iap, rate, places] : cases) {
        std::tie(ann.config.card, ann.config.sms, ann.config.iap, ann.config.rate) =
            std::tie(card, sms, iap, rate);
        // The config has to be in place before the page opens, because the same client goes
        // through all cases.
        ann.settle();
        ann.open();
        EXPECT_EQ((std::vector{ann.xOf(CFS("card")), ann.xOf("SMS"), ann.xOf("IAP"), ann.xOf(CFS("rate"))}),
                  places);
        EXPECT_EQ(ann.shows(CFS("note_thecao")), card);
        // The card page comes first wherever cards are on, so the rates are open at once just
        // where they are the one way left.
        EXPECT_EQ(ann.webPage() != nullptr, rate && !card);
        EXPECT_EQ(std::ranges::count(ann.analyst.events, "PurchaseClick"), 1);
        ann.stage.back();
        EXPECT_EQ(ann.game.screenState, GameManager::Hall);
        // Coming back to the hall asks for the player's data once, whether or not anything was
        // bought.
        EXPECT_EQ(ann.sent(), Texts{uag});
    }
}

TEST(TopUp, OpenedFromTheBankItLeadsBackThere) {
    Buyer ann;
    // The second argument says where the way back leads. Without it the player would come out in
    // the hall, as in the test above.
    openFeature(Feature::TopUp, [] { openFeature(Feature::Bank); });
    ann.settle();
    ann.stage.back();
    EXPECT_TRUE(ann.stage.scene()->child(tags::bank));
    EXPECT_EQ(ann.game.screenState, GameManager::Bank);
    EXPECT_EQ(std::ranges::count(ann.sent(), uag), 1);
}

TEST(TopUp, ACardNeedsCompanySerialAndPin) {
    Buyer ann;
    ann.open();
    // Before a company is chosen the page shows the companies and a note instead of the boxes.
    EXPECT_FALSE(ann.shows(CFS("seri")));
    EXPECT_EQ(ann.middleOf(*ann.button("img/vina0_zq.png")), (Vec2{940, 370}));
    // This choice is replaced by the one in fillIn(), so afterwards one company is marked and this
    // one is plain again.
    ann.touch("img/mobifone0_zq.png");
    ann.fillIn("A B", "");
    EXPECT_TRUE(ann.button("img/viettel1_zq.png") && ann.button("img/mobifone0_zq.png"));
    EXPECT_FALSE(ann.shows(CFS("note_thecao")));

    // The pin was left empty, so the touch ends in a dialog and no request. The confirmation is
    // reported all the same.
    ann.stage.touch(okButton);
    EXPECT_EQ(ann.dialog(), CFS("input_code_seri"));
    EXPECT_TRUE(ann.stage.requests.empty());
    EXPECT_EQ(ann.analyst.events.back(), "PurchaseCardConfirm");
}

TEST(TopUp, WhatIsTypedArrivesAsItIsAndStandsInNoLog) {
    Buyer ann;
    std::string log;
    const LogLevel level = logs::level();
    // At the lowest level everything the client logs reaches the sink, including what the event
    // tracking and the failed request below may write.
    logs::setLevel(LogLevel::Debug);
    logs::setSink([&log](LogLevel, const std::string& line) { log += line; });
    ann.config.urlTrackingEvent = "http://operator/A";
    ann.analyst.startTrackingEvent();
    ann.open();
    ann.fillIn("A B", "12&%pin%");
    ann.stage.touch(okButton);
    ann.stage.answer("card.php", "", 500);
    ann.stage.step(0);
    // Restored before the first ASSERT, which would leave the test at once and let later logging
    // write to a string that is gone.
    logs::setSink({});
    logs::setLevel(level);

    ASSERT_EQ(ann.stage.requests.size(), 1U);
    // The typed & becomes %26 and each typed % becomes %25. The pin contains a placeholder itself,
    // which must arrive as typed and not be filled in a second time.
    EXPECT_EQ(ann.stage.requests[0].request.url,
              "http://pay/card.php?userid=ann&pin=12%26%25pin%25&serial=A%20B&type=VIETTEL");
    // The word stands both in the address and in the typed pin, so one search finds either of
    // them.
    EXPECT_EQ(log.find("pin"), std::string::npos) << log;
}

TEST(TopUp, TheServicesAnswerIsToldAndReported) {
    const struct {
        std::string body;
        int status;
        const char* text;
        std::string reported;
    } cases[]{{"00", 200, "error_payment_card_OK", R"("payment_success")"},
              {" 00\r\n", 200, "error_payment_card_OK", R"("payment_success")"},
              {"-1", 200, "error_payment_card_banned_account", R"("payment_failed","errcode":"-1")"},
              {"2", 200, "error_payment_card_wrong_info", R"("payment_failed","errcode":"2")"},
              {"00", 500, "outcome_unknown", ""}};
    Buyer ann;
    ann.config.urlTrackingEvent = "http://operator";
    ann.analyst.startTrackingEvent();
    ann.open();
    ann.fillIn("1", "2");
    for (const auto& [body, status, text, reported] : cases) {
        ann.analyst.channel.clear();
        ann.stage.touch(okButton);
        // While the request is under way the overlay keeps this from leaving the page; otherwise
        // the next round would find no button to touch.
        ann.stage.back();  // not under the busy overlay
        ASSERT_TRUE(ann.stage.answer("card.php", body, status));
        ann.stage.step(0);
        EXPECT_EQ(ann.dialog(), CFS(text));
        EXPECT_FALSE(ProgressUtil::isShown());
        // The player's data is asked for again after a success, not after a failure. The
        // comparison makes a string first, as two pointers would be compared by address.
        EXPECT_EQ(ann.sent(), text == std::string(cases[0].text) ? Texts{uag} : Texts{});
        EXPECT_EQ(ann.analyst.channel,
                  reported.empty() ? Texts{} : Texts{R"(event {"event":)" + reported + '}'});
        // An open dialog would catch the next touch on the button. Serial and pin stay in their
        // boxes and serve all rounds.
        ann.closeDialog();
    }
}

TEST(TopUp, ALateAnswerIsHeardOnAnotherScreenWhoseOverlayStays) {
    Buyer ann;
    ann.open();
    ann.fillIn("1", "2");
    ann.stage.touch(okButton);
    // By now the overlay has given up waiting, so the second touch reaches the button but must not
    // send the same card again.
    ann.stage.run(12.1);
    ann.stage.touch(okButton);
    EXPECT_EQ(ann.popup(), CFS("not_answered"));
    EXPECT_EQ(ann.stage.requests.size(), 1U) << "the card may still be accepted";
    ann.stage.back();
    // The test's own pointer would keep the page alive; the answer has to find its way after the
    // page is gone.
    ann.view = nullptr;
    ann.settle();
    ASSERT_EQ(ann.game.screenState, GameManager::Hall);

    ProgressUtil::show(Wait::Tables);
    ann.stage.answer("card.php", "00");
    ann.stage.step(0);
    EXPECT_EQ(ann.dialog(), CFS("error_payment_card_OK"));
    EXPECT_EQ(ann.sent(), Texts{uag});
    // The late answer may end its own wait, but this overlay was put up for the tables and has to
    // stay.
    EXPECT_TRUE(ProgressUtil::isShown());
}

TEST(TopUp, DuringASaleTheCardPageTellsOfIt) {
    Buyer ann;
    // The text of the sale takes the place of the usual note.
    ann.receive(R"({"evt":"SAON","Cmd":"100% more today"})");
    ann.open();
    EXPECT_TRUE(ann.shows("100% more today"));
    EXPECT_FALSE(ann.shows(CFS("note_thecao")));
}

TEST(TopUp, TextMessagesAreThoseOfThePlayersCompany) {
    const std::tuple<const char*, const char*, const char*> cases[]{{"2", "img/the_vina.png", "2 Gold"},
                                                                    {"3", "img/the_mobi.png", "3 Gold"},
                                                                    {"7", "img/the_viettel.png", "1 Gold"}};
    Buyer ann;
    for (const int list : {1, 2, 3}) {
        // The number of the list is also its amount of gold, so the amount on the page tells which
        // list was used. The second offer has neither an amount nor a number to write to.
        ann.offerSms(list, StringUtil::fill(R"([{"bcoin":%d,"vnd":1,"add":"8077"},{"bcoin":0}])", {list}));
    }
    // Companies 2 and 3 use the list of the same number, while company 7 uses list 1.
    for (const auto& [company, background, gold] : cases) {
        // Prepares the host's answer to function 2, by which the page asks for the company when
        // the SMS tab is chosen.
        ann.host.answers[2] = {{2, company}};
        ann.open();
        ann.choose("SMS");
        EXPECT_EQ(ann.host.requests, Texts{R"({"functionName":2,"params":[""]})"});
        // Has to be an ASSERT, as the next line goes through the pointer to the background.
        ASSERT_TRUE(ann.sprite(background) && ann.shows(gold)) << company;
        EXPECT_EQ(ann.sprite(background)->toScene({}), (Vec2{50, 150}));
        EXPECT_FALSE(ann.shows("0 Gold"));  // it has no number
        ann.stage.back();
    }
}

TEST(TopUp, ATouchOnAnOfferSendsItsTextMessage) {
    Buyer ann;
    // The name of the player is put in at both places. The quotation marks belong to the message
    // and have to be escaped again on their way to the host.
    ann.offerSms(1, R"([{"bcoin":1234567,"vnd":10000,"content":"NAP \"%user%\" %user%","add":"8077"}])");
    ann.open();
    ann.choose("SMS");
    EXPECT_EQ(ann.analyst.events, Texts{"PurchaseSMSClick"});
    EXPECT_EQ(ann.stage.shown("10,000VNĐ")->color(), (Color{29, 159, 217}));
    // The whole offer can be touched, not just its price. Function 13 gets the text and the number
    // to send it to.
    ann.choose("1,234,567 Gold");
    EXPECT_EQ(ann.host.requests, Texts{R"({"functionName":13,"params":["NAP \"ann\" ann","8077"]})"});
    EXPECT_EQ(ann.analyst.events, Texts{"PurchaseSMSBlock"});
}

TEST(TopUp, PricesAreColouredByTheirSize) {
    // The cases sit at the edges: 10,000 still has the first colour, as the test above shows, and
    // 10,001 the next. 500,000 is the last price in red, and one more falls back to green.
    const std::pair<int, Color> cases[]{{-5, {29, 159, 217}},
                                        {10'001, {153, 217, 234}},
                                        {18'000, Color::green},
                                        {500'000, {212, 27, 23}},
                                        {500'001, Color::green}};
    for (const auto& [price, color] : cases) EXPECT_EQ(priceColor(price), color) << price;
}

TEST(TopUp, TheStoreIsSetUpOnceAndSellsOnlyOnItsOwnPage) {
    Buyer ann;
    ann.open();
    // The first visit asks the host for the products by function 7; the second finds that already
    // done. The note waits until there is something to sell.
    ann.choose("IAP");
    EXPECT_EQ(ann.host.requests, Texts{R"({"functionName":7,"params":["error"]})"});
    EXPECT_FALSE(ann.shows(CFS("note_iap")));
    ann.choose("IAP");
    EXPECT_EQ(ann.host.requests, Texts{});

    ann.productsArrive();
    EXPECT_TRUE(ann.shows(CFS("note_iap")) && ann.shows("120K Gold"));
    // The place is kept while the product is shown, because the test touches it again once the
    // product is hidden.
    const Vec2 third = ann.middleOf(*ann.stage.shown("219.000VNĐ"));
    ann.choose("219.000VNĐ");
    // Products are counted from 0, so the third one is bought as "2".
    EXPECT_EQ(ann.host.requests, Texts{R"({"functionName":8,"params":["2"]})"});
    EXPECT_EQ(ann.analyst.events, Texts{"PurchaseIAPBlock"});

    ann.choose(CFS("card"));
    // The store page still exists behind the card page, but a touch at the place of a product must
    // not buy it there.
    ann.stage.touch(third);
    EXPECT_EQ(ann.host.requests, Texts{});
}

TEST(TopUp, WithoutTabsTheProductsStandHigher) {
    Buyer ann;
    ann.config.card = ann.config.sms = ann.config.rate = false;
    ann.open();
    ann.productsArrive();
    // With the store as the one way there is no row of tabs, and the products move into its space.
    EXPECT_EQ(ann.sprite("img/the_bg.png")->toScene({}), (Vec2{20, 205}));
}

TEST(TopUp, PagesKeepWhatWasDoneOnThem) {
    Buyer ann;
    ann.open();
    ann.fillIn("777", "888");
    ann.choose(CFS("rate"));
    const auto rates = ann.webPage();
    ASSERT_TRUE(rates);
    EXPECT_EQ(rates->address(), "http://pay/rates.html");
    // Neither choosing the open tab again nor asking for the unknown pages 6 and -1 may replace
    // the web view, which would load its page afresh.
    ann.choose(CFS("rate"));
    ann.view->updateView(6);
    ann.view->updateView(-1);
    EXPECT_EQ(ann.webPage(), rates);

    // These two pages show neither tabs nor content. Each round goes back to the card page first,
    // to see that the company, the serial and the pin have outlasted the empty page.
    for (const int empty : {NaptienView::ReceiveGold, NaptienView::SendGold}) {
        ann.view->updateView(NaptienView::Card);
        EXPECT_TRUE(ann.button("img/viettel1_zq.png") && ann.shows("777") && ann.shows("888"));
        // Empties the records, so that the last check of the round sees just what the switch to
        // the empty page causes: no sound and no report.
        ann.settle();
        ann.view->updateView(empty);
        EXPECT_FALSE(ann.button("img/button/tab_03.png") || ann.button("img/viettel1_zq.png") ||
                     ann.webPage());
        EXPECT_TRUE(ann.stage.sounds.empty() && ann.analyst.events.empty());
    }
}

TEST(TopUp, TheRatesAlsoStandAloneAndAsASheet) {
    Buyer ann;
    const auto screen = make<FeatureScreen>(CFS("rate"));
    ann.screens.showAbove(screen);
    screen->add(make<TygiaView>());
    ASSERT_TRUE(ann.webPage());
    EXPECT_EQ(ann.webPage()->boundingBox(), (Rect{230, 0, 820, 500}));
    EXPECT_EQ(ann.webPage()->address(), "http://pay/rates.html");
    Gallery sheet{2};
    sheet.add(ann.stage.picture());

    // The web view goes first, so that the sheet of rates can take its place on the same screen.
    ann.webPage()->remove();
    const auto table = TableView::create({1300, 1900});
    table->setSource(TygiaView::source());
    table->reload();
    // Shrinks the sheet of 1300 by 1900 to 390 by 570, so that all of it fits into the window.
    table->setScale(0.3f);
    table->setPosition(445, 0);
    screen->add(table);
    EXPECT_EQ(table->cells().size(), 1U);
    EXPECT_TRUE(ann.shows(CFS("menh_gia_the_cao")) && ann.shows(CFS("nguyen_tac")));
    sheet.add(ann.stage.picture());
    EXPECT_TRUE(sheet.savePng("rates.png"));
}

// The parameter is the width of the window; the height stays at 720.
struct TopUpGallery : testing::TestWithParam<int> {};

TEST_P(TopUpGallery, EveryTextCanBeRead) {
    Buyer ann({static_cast<float>(GetParam()), 720});
    Gallery sheet{2};
    const auto picture = [&] {
        EXPECT_EQ(unreadable(ann.stage), "");
        sheet.add(ann.stage.picture());
    };
    for (const int price : {10'000, 15'000, 20'000, 30'000, 50'000, 100'000})
        ann.offerSms(1, StringUtil::fill(R"([{"bcoin":%d,"vnd":%d,"add":"8077"}])", {price / 2, price}));
    // Here the products come in before the page is opened, the other way round from the tests
    // above.
    ann.productsArrive();
    ann.open();
    picture();
    ann.touch("img/mobifone0_zq.png");
    picture();
    for (const std::string& tab : Texts{"SMS", "IAP", CFS("rate")}) {
        ann.choose(tab);
        picture();
    }
    EXPECT_TRUE(sheet.savePng("top-up-" + std::to_string(GetParam()) + ".png"));
}

// The widths themselves become the ends of the test names, such as EveryTextCanBeRead/960, and the
// sheets are named by width too, so no run overwrites the picture of another.
INSTANTIATE_TEST_SUITE_P(Windows, TopUpGallery, testing::Values(960, 1280, 1600),
                         testing::PrintToStringParamName());

}  // namespace
