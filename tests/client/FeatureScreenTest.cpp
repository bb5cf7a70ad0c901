/*
 * Touches and measures the parts that feature screens are made of. The Tabs tests check which tab
 * is lit, which page shows, when a click sounds and where tabs stand in a row. The FeatureScreen
 * tests check which screen state is left after closing, and that captions and forms are readable
 * in windows of several widths.
 */
#include <gtest/gtest.h>

#include "gui/FeatureScreen.h"
#include "gui/Features.h"
#include "gui/FormParts.h"
#include "gui/TabRow.h"
#include "support/Gallery.h"
#include "support/TestClient.h"

namespace {

struct Tabs : testing::Test {
    TestClient client;
    std::shared_ptr<TabRow> tabs = TabRow::create();
    std::string log;

    void SetUp() override { client.stage.scene()->add(tabs); }
    // Each choice of a tab writes its name to the log, with a ! if the tab was chosen already.
    void add(const std::string& name, const std::shared_ptr<Node>& page = nullptr) {
        tabs->add(name, page, [this, name](bool again) { log += name + (again ? "! " : " "); });
    }
};

TEST_F(Tabs, OneIsLitAndShowsItsPage) {
    const auto form = Node::create(), list = Node::create();
    add("write", form);
    // Two tabs share this page, so it must stay visible when one of them is chosen and the other
    // isn't.
    add("system", list);
    add("players", list);
    tabs->spread(550, 5);
    // A choice made by the code makes no sound; one made by touch does.
    tabs->choose(0);
    EXPECT_TRUE(form->visible() && !list->visible());
    EXPECT_TRUE(client.stage.sounds.empty());

    // The middle of three tabs. The second touch finds it lit and is reported as a repeat.
    client.stage.touch({640, 550});
    client.stage.touch({640, 550});
    EXPECT_EQ(log, "write system system! ");
    EXPECT_TRUE(!form->visible() && list->visible());
    EXPECT_EQ(tabs->tab(0)->picture(), "img/button/tab_05.png");
    EXPECT_EQ(tabs->tab(1)->picture(), "img/button/tab_03.png");
    EXPECT_TRUE(client.stage.heard("sounds/click.mp3"));

    client.stage.run(1);
    client.stage.sounds.clear();
    // First only the third tab is silenced and touched, then the whole row and the first tab.
    tabs->setClicks(2, false);
    client.stage.touch({873, 550});
    tabs->setClicks(false);
    client.stage.touch({407, 550});
    EXPECT_EQ(log, "write system system! players write ");
    EXPECT_TRUE(client.stage.sounds.empty());
}

TEST_F(Tabs, ShareTheWindowAndAHiddenOneTakesNoRoom) {
    for (const char* name : {"a", "b", "c", "d", "e", "f"}) add(name);
    tabs->stretch(550, 5, 1250);
    // 1250 / 6 = 208.33 for a tab, and 5 more for the gap make a step of 213.33. The row is
    // centred on 640, so the first tab stands at 640 - 2.5 * 213.33 = 106.67.
    EXPECT_NEAR(tabs->tab(0)->position().x, 106.67, 0.01);
    EXPECT_NEAR(tabs->tab(5)->position().x, 1173.33, 0.01);
    tabs->tab(0)->setVisible(false);
    tabs->stretch(550, 5, 1250);
    // Five visible tabs: 1250 / 5 + 5 = 255, and 640 - 2 * 255 = 130. The row has to be stretched
    // again after a tab is hidden.
    EXPECT_NEAR(tabs->tab(1)->position().x, 130, 0.01);
    EXPECT_NEAR(tabs->tab(2)->position().x, 385, 0.01);
}

// Shows a bank screen above the rest and sets the state to match, whatever tag it is given.
std::shared_ptr<FeatureScreen> open(TestClient& client, int tag = Node::noTag) {
    const auto screen = make<FeatureScreen>(CFS("bank"));
    client.screens.showAbove(screen, 0, tag);
    client.game.screenState = GameManager::Bank;
    return screen;
}

TEST(FeatureScreen, ClosesIntoWhatLiesBelow) {
    TestClient client;
    client.openHall();
    // Both screens set the state to Bank, so the Roulette expected below can only come from this
    // tag.
    open(client, tags::roulette);
    open(client)->setClicks(false);
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Roulette);
    EXPECT_TRUE(client.stage.sounds.empty());
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
    EXPECT_TRUE(client.stage.heard("sounds/click.mp3"));
}

TEST(FeatureScreen, ReturnsOnceToWhereItWasTold) {
    TestClient client;
    client.openLobby();
    int returns = 0;
    const auto screen = std::dynamic_pointer_cast<FeatureScreen>(openFeature(Feature::Rules, [&] {
        // The way back opens another screen, whose state must survive the closing of the first
        // one.
        ++returns;
        open(client);
    }));
    screen->close();
    // Closing twice must not run the way back twice.
    screen->close();
    EXPECT_EQ(returns, 1);
    EXPECT_EQ(client.game.screenState, GameManager::Bank);
}

TEST(FeatureScreen, TabsAndFormsCanBeReadInEveryWindow) {
    for (const float width : {960.f, 1280.f, 1600.f}) {
        TestClient client({}, {width, 720});
        const auto screen = open(client);
        const char* const captions[]{"recei_gold", "send_gold", "ket_bac", "game_rule", "system", "player"};
        // Three rows of tabs, one below another, which take the first three, four and six
        // captions. The row of six is fitted to the window, less 30.
        for (const auto& [count, y] : {std::pair{3, 550.f}, {4, 455.f}, {6, 360.f}}) {
            const auto tabs = TabRow::create();
            screen->add(tabs);
            for (int i = 0; i < count; ++i) tabs->add(CFS(captions[i]), nullptr, {});
            count == 6 ? tabs->stretch(y, 5, width - 30) : tabs->spread(y, 10);
            tabs->choose(1);
        }
        const float x = width / 2;
        FormParts::addField(*screen, {.at = {x, 200}, .placeholder = CFS("tai_khoan")},
                            {.text = CFS("full_name"), .at = {x - 400, 215}});
        // This field is filled and masked, while the one above shows its placeholder, so both
        // states are checked.
        FormParts::addField(*screen, {.at = {x, 110}, .kind = EditBox::Kind::Masked},
                            {.text = CFS("new_pw"), .at = {x - 400, 125}})
            ->setText("secret");
        FormParts::addButton(*screen, CFS("update"), {x + 285, 185}, {});
        // An empty answer means that nothing was found unreadable; otherwise the failure prints
        // what was.
        EXPECT_EQ(unreadable(client.stage), "") << width;
        Gallery sheet{1};
        // A picture of half the size for each width, such as kit-tabs-960.png, to look at by eye.
        sheet.add(client.stage.picture(0.5f));
        EXPECT_TRUE(sheet.savePng("kit-tabs-" + std::to_string(static_cast<int>(width)) + ".png"));
    }
}

}  // namespace
