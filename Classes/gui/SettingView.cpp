/*
 * Builds the settings dialog: a plate with three tick boxes above a column of buttons. A tick box
 * writes straight into the game manager's settings through turn(). Most buttons remove the dialog
 * and then run one of the free functions, which look again at whether the player is at a table
 * before they act. Which of the two last buttons is offered is decided once, when the dialog is
 * built.
 */
#include "gui/SettingView.h"

#include "engine/base/Settings.h"
#include "gui/Features.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/SoundManager.h"
#include "util/SystemPopup.h"

namespace {

constexpr Size panelSize{470, 604};
constexpr float middle = panelSize.width / 2;
constexpr float textScale = 0.75f;

// The pointer to member says which setting a row stands for, so one loop can both read the
// settings and write them.
struct Switch {
    const char* caption;
    float captionY, boxY;
    bool SettingData::*flag;
};
constexpr Switch switches[]{
    {"sound", 145, 145, &SettingData::sound},
    {"invite_block", 95, 90, &SettingData::invite},
    {"vibrate", 45, 35, &SettingData::vibrate},
};

// A current table view is taken as the sign that the player is at a table.
bool atTable() {
    return GameViewManager::getInstance().currentView != nullptr;
}

void addText(Node& parent, const char* key, Vec2 anchor, Vec2 place) {
    const auto label = smallLabel(CFS(key));
    label->setScale(textScale);
    label->setAnchor(anchor);
    label->setPosition(place);
    parent.add(label);
}

void turn(bool SettingData::*flag, bool on) {
    GameManager::getInstance().settings.*flag = on;
    // Sound is the one setting that has to be passed on at once; the others are just stored. The
    // click follows after the sound has been switched.
    if (flag == &SettingData::sound) on ? SoundManager::setTurnOnSFX() : SoundManager::setTurnOffSFX();
    SoundManager::click();
}

void addSwitches(Node& panel) {
    const auto plate = Sprite::create("img/button/setting_10.png");
    plate->setPosition(middle, 450);
    panel.add(plate);
    for (const Switch& row : switches) {
        addText(*plate, row.caption, {0, 0.5f}, {50, row.captionY});
        const auto box = tickBox();
        box->setPosition(320, row.boxY);
        // Set before onChange() is attached, so that showing the stored value can't run turn() and
        // click.
        box->setSelected(GameManager::getInstance().settings.*row.flag);
        box->onChange([flag = row.flag](bool on) { turn(flag, on); });
        plate->add(box);
    }
}

// --- The buttons. The dialog has gone when they are called.

void onOutAccount() {
    // The stored login is cleared in either case. At a table the function ends there, and the
    // player isn't logged out of the running game.
    Settings& settings = Stage::current().settings();
    settings.set("user_login", "");
    settings.set("last_login_success", false);
    settings.set("clickReconnectVelo", false);
    if (!atTable()) GameViewManager::getInstance().logOut();
}

void onReconnect() {
    // Stored before the table check, so that the wish is kept even when nothing is reconnected
    // now.
    Stage::current().settings().set("clickReconnectVelo", true);
    if (atTable()) return;
    SocketZq::getInstance().closeSocket();
    // The operator's own channel has nothing to do with it, and stays open.
    GameViewManager& screens = GameViewManager::getInstance();
    // The login screen is brought up first, since the next line reaches for its view.
    screens.showLoginAutoConnect();
    screens.loginView->reConnect();
}

void onPersonal() {
    if (!atTable()) openFeature(Feature::Personal);  // he may have been seated meanwhile
}

// A player who isn't host is told so first, whatever the table is doing. The host can change the
// stake only while the table waits, and otherwise gets the second message.
void onChange() {
    if (!GameManager::getInstance().isHost())
        SystemPopup::showWithContent(CFS("host_can_be_change_bet"));
    else if (GameViewManager::getInstance().tableState != TableScreen::Waiting)
        SystemPopup::showWithContent(CFS("change_bet_requirement"));
    else
        openFeature(Feature::ChangeStake);
}

}  // namespace

void SettingView::init() {
    OnTopObjectUtil::init();
    onBack({.released = [this] { close(); }});
    dim(100);
    const auto panel = NineSlice::create("img/dialog.png", panelSize);
    addText(*panel, "setting", {0.5f, 1}, {middle, panelSize.height - 15});
    addSwitches(*panel);
    initMenu(*panel);
    openBoard(panel);
}

void SettingView::initMenu(Node& panel) {
    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { close(); });
    cross->setPosition(panelSize.width - 10, panelSize.height - 10);
    panel.add(cross);

    // Each button raises y by its own height and 10 more. With pictures 70 high the buttons would
    // lie at 55, 135, 215 and 295, so the order of the calls below is the order from the bottom.
    float y = 55;  // from the bottom up
    const auto addButton = [&](const char* caption, ButtonUtil::Call pressed) {
        const auto button =
            ButtonUtil::createButtonWithImage("img/button/setting_18.png", std::move(pressed));
        addCaption(*button, CFS(caption), textScale);
        button->setPosition(middle, y);
        panel.add(button);
        y += button->size().height + 10;
    };
    // Wraps an action so that the dialog is removed before it runs. What the action opens, such as
    // a popup or another screen, then doesn't share the window with this dialog. Only a plain
    // function fits, which can't hold on to the dialog.
    const auto leaving = [this](void (*then)()) {
        return [this, then] {
            SoundManager::click();
            remove();
            then();
        };
    };
    addButton("quit_game", [] { Stage::current().quit(); });
    addButton("out_account", leaving(onOutAccount));
    addButton("re_connect", leaving(onReconnect));
    // At a table the fourth button changes the stake; elsewhere it opens the player's own page.
    if (atTable())
        addButton("setting_change", leaving(onChange));
    else
        addButton("personal", leaving(onPersonal));
}

void SettingView::close() {
    // The empty handler keeps a second press of the back key from starting the closing again.
    onBack({});  // it is on its way already
    SoundManager::click();
    closeBoard();
}
