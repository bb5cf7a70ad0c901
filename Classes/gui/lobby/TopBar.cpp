/*
 * Builds the one bar for hall and lobby and keeps it up to date. hideAvatar switches between the
 * player's card and the title with its back button, and whether that button is visible then tells
 * which state the bar is in. Gold and the rename button are looked up each frame; name, avatar,
 * rank and sale badge change when a refresh method is called. checkBtnHide arranges the buttons by
 * the features that are switched on.
 */
#include "gui/lobby/TopBar.h"

#include "config/ConfigManager.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Particles.h"
#include "gui/Features.h"
#include "gui/Games.h"
#include "gui/lobby/LobbyParts.h"
#include "gui/lobby/PlayerCard.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "state/Session.h"
#include "util/ButtonUtil.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

constexpr float middle = XocDiaTopPanel::box.height / 2 + 10;  // of what stands on the bar

std::shared_ptr<Node> addPlate(Node& to, Vec2 at, float width, int z = 0) {
    const auto plate = NineSlice::create("img/ombrel_bg_popup_setting.png", {width, 100});
    plate->setPosition(at);
    to.add(plate, z);
    return plate;
}

// Names and amounts stand on it.
std::shared_ptr<Sprite> addHolder(Node& to, Vec2 at) {
    auto holder = Sprite::create("img/gold_03.png");
    holder->setPosition(at);
    to.add(holder);
    return holder;
}

}  // namespace

void XocDiaTopPanel::init() {
    setSize(box);
    setAnchor(0.5f, 0.5f);
    const Size window = Stage::current().size();
    // Everything on the bar is placed in units of the box, 1280 by 141, and scaled as a whole. In
    // a window 1600 wide the scale is 1.25 and the bar about 176 high; the position is that of its
    // middle, hence half the scaled height.
    setScale(window.width / box.width);
    setPosition(window.width / 2, window.height - box.height / 2 * scale());

    const auto background = NineSlice::create("img/top.png", box);
    background->setPosition(box.middle());
    add(background, -1);
    addPlate(*this, {0.2f * box.width, middle}, 285);
    const auto centre = addPlate(*this, {0.513f * box.width, 0.57f * box.height}, 510);
    const auto coin = Sprite::create("img/icon1.png");
    coin->setScale(0.62f);
    coin->setPosition(0.1f * centre->size().width, centre->size().height / 2);
    centre->add(coin);
    addPlate(*this, {0.855f * box.width, 0.57f * box.height}, 360);

    addTitle();
    addButtons();
    addGold();
    player_ = make<PlayerCard>();
    add(player_);
    // Needs all that was built above: the card, title and back button, and through checkBtnHide
    // also the gold and the buttons. The sale badge, too, takes its place from the top-up button.
    hideAvatar(false);
    refreshSale();
    // Many messages change the gold, and come when the screen that they are for has gone.
    onFrame([this](float) {
        gold_->setText(StringUtil::formatNumber(GameManager::getInstance().user.gold));
        // The back button is visible only in the lobby's state, so it serves as the sign for it.
        const bool inTheHall = !back_->visible();
        renameButton_->setVisible(inTheHall && Session::getInstance().needsName);
    });
    // The lobby must be on the screen both when the key goes down and when it comes up. A wait or
    // a dialog at the release also keeps the player where he is.
    onBack({.pressed = [] { return GameManager::getInstance().screenState == GameManager::Lobby; },
            .released =
                [this] {
                    // An answer may have come while the key was down.
                    if (GameManager::getInstance().screenState == GameManager::Lobby &&
                        !ProgressUtil::isShown() && !DialogUtil::isShown())
                        onBackClick();
                }});
}

// --- Left: who plays, or where

void XocDiaTopPanel::addTitle() {
    title_ = addHolder(*this, {0.2f * box.width, middle});
    addPlate(*title_, {0.3f * title_->size().width - 2.5f, title_->size().height / 2}, 395, -1);
    titleLabel_ = Label::create("", "fonts/normal_40.fnt");
    titleLabel_->setPosition(title_->size().middle() + Vec2{0, 5});
    title_->add(titleLabel_);

    back_ = ButtonUtil::createButtonWithImage("img/button/ombrel_button_back.png", [this] { onBackClick(); });
    back_->setPosition(back_->size().width / 2 + 17, middle);
    add(back_);

    // rename_ is read at the click, so onRename may set it long after the bar was built; until
    // then a click does nothing.
    renameButton_ = ButtonUtil::createButtonWithImage("img/rename.png", [this] {
        if (rename_) rename_();
    });
    renameButton_->setScale(1.05f, 0.9f);
    renameButton_->setTouchMargin(renameButton_->size().width, renameButton_->size().height);
    // Title and button are both children of the bar, so the title's bounding box can be used
    // directly to put the button into its upper right corner.
    renameButton_->setPosition(title_->boundingBox().right() - renameButton_->size().width / 2,
                               title_->boundingBox().top() - renameButton_->size().height / 2);
    add(renameButton_, 1);
    renameButton_->setVisible(false);
}

void XocDiaTopPanel::hideAvatar(bool hidden) {
    player_->setVisible(!hidden);
    title_->setVisible(hidden);
    back_->setVisible(hidden);
    // Back in the hall the buttons are arranged anew, since what stands in the bank's place
    // depends on the screen.
    if (!hidden) return checkBtnHide();
    const std::string title = gameTitle(GameManager::getInstance().currentGameId);
    // A game without a title leaves the former text.
    if (!title.empty()) titleLabel_->setText(title);
}

void XocDiaTopPanel::showName(const std::string& name) {
    player_->showName(name);
}

void XocDiaTopPanel::onBackClick() {
    TableData& tables = TableData::getInstance();
    Analytics& analytics = Analytics::getInstance();
    GameViewManager& screens = GameViewManager::getInstance();
    analytics.sendFBEvents("GameBackClick");
    SoundManager::click();
    // With the room given up below and both lists emptied, nothing of it is left in TableData for
    // the next lobby.
    tables.playNow = false;
    screens.showGameList();
    SocketZq::getInstance().unsubcribeRoom();
    tables.tables.clear();
    tables.roomList.clear();
    analytics.logEvent();
}

// --- Right: gold and the buttons

void XocDiaTopPanel::addButtons() {
    settings_ = addBarButton(*this, "img/button/2_09.png", openMenu);
    news_ = addBarButton(*this, "img/button/2_1_05.png", opens(Feature::News));
    bank_ = addBarButton(*this, "img/button/2_1_03.png", opens(Feature::Bank));
    topUp_ = addBarButton(*this, "img/button/2_12.png", [this] { onNapGoldClick(); });
    // From the right edge leftwards. The top-up button comes last, so that checkBtnHide can put
    // the gold on its free side.
    lineUpLeft({box.width - 25, middle}, {{0, settings_}, {10, news_}, {10, bank_}, {38, topUp_}});

    const auto glow = Particles::create("spine/particle_napgold/particle_texture.plist");
    glow->setSource(topUp_->size().middle() - Vec2{320, 370});
    // Stays hidden until refreshData finds a VIP level above 0.
    glow->setVisible(false);
    topUp_->add(glow);
    glow_ = glow;

    // Whoever helps a player on the telephone asks him to hold this button.
    topUp_->onPress([this](bool pressed) {
        // Pressing and letting go both stop a running count, so a release before the three seconds
        // are over prevents the version from being shown. Each release also puts the name back,
        // cut to 14.
        holding_.stop();
        if (pressed)
            holding_ = run(sequence(delay(3), call([this] { showVersion(); })));
        else
            showName(StringUtil::cutString(GameManager::getInstance().user.name, 14));
    });
}

void XocDiaTopPanel::addGold() {
    goldBox_ = addHolder(*this, {});
    goldBox_->setScale(1, 0.9f);
    gold_ = Label::create("0", "fonts/normal_40.fnt");
    gold_->setScale(0.9f);
    gold_->setPosition(goldBox_->size().middle() + Vec2{0, 5});
    // refreshData makes it visible; until then no amount is seen, though the text is already being
    // set each frame.
    gold_->setVisible(false);
    goldBox_->add(gold_);
}

void XocDiaTopPanel::checkBtnHide() {
    const bool sellsGold = !isSwitchedOff(FeatureId::topUp);
    topUp_->setVisible(sellsGold);
    // The gold stands to the left of the top-up button. Without that button it moves to the middle
    // of the bar.
    if (sellsGold)
        lineUpLeft(topUp_->position() - Vec2{topUp_->size().width / 2, 0}, {{6, goldBox_}});
    else
        goldBox_->setPosition(box.width / 2, news_->size().height - 10);

    // Without a bank its place is for what the screen's lower bar lacks.
    const bool hasBank = !isSwitchedOff(FeatureId::bank);
    bank_->setVisible(hasBank);
    // Taken away and made again at each call, because the choice depends on the screen: chat in
    // the hall, the mailbox elsewhere. Without the removal, repeated calls would pile up buttons.
    if (insteadOfBank_) insteadOfBank_->remove();
    insteadOfBank_ = nullptr;
    if (hasBank) return;
    if (GameManager::getInstance().screenState == GameManager::Hall) {
        insteadOfBank_ = addBarButton(*this, "img/button/button1-1.png", opens(Feature::LobbyChat));
    } else {
        insteadOfBank_ = addBarButton(*this, "img/button/homthu.png", [] {
            SoundManager::click();
            openFeature(Feature::Mailbox);
        });
        insteadOfBank_->setScale(0.9f);
    }
    // A hidden bank button still has the position that addButtons gave it.
    insteadOfBank_->setPosition(bank_->position());
}

void XocDiaTopPanel::onNapGoldClick() {
    openFeature(Feature::TopUp);
}

void XocDiaTopPanel::showVersion() {
    const Device& device = HostBridge::getInstance().device;
    const std::string program = "Ver:" + device.gameVersion +
                                "||Ref:" + ConfigManager::getInstance().publisher +
                                "||Dis_id:" + device.disId;
    const std::string bundle = "||Bundle:" + device.bundleId;
    HostBridge::getInstance().callOut(HostBridge::TellSupport, {program + bundle});
    // Uses the name's label for a longer text than the host gets, with ad count and application
    // id. Letting go of the button brings the name back.
    showName(program + "\nAdCount:" + device.adCount + "||Apid:" + device.applicationId + bundle);
}

// --- What the account says

void XocDiaTopPanel::refreshView() {
    // The full refresh: name and avatar are set here only, while rank and gold go through
    // refreshData, which can also be called alone.
    const User& user = GameManager::getInstance().user;
    showName(StringUtil::cutString(user.name, 14));
    player_->loadAvatar(user.avatar);
    refreshData();
    refreshDialog();
}

void XocDiaTopPanel::refreshData() {
    const User& user = GameManager::getInstance().user;
    gold_->setVisible(true);
    player_->showRank(user.vipLevel);
    if (user.vipLevel > 0) glow_->setVisible(true);
}

void XocDiaTopPanel::refreshSale() {
    const bool isOn = ConfigManager::getInstance().isSale;
    // Nothing to do when the badge is there exactly if it should be. So repeated calls don't add a
    // second one, and below this line sale_ is set whenever the sale is off.
    if (isOn == (sale_ != nullptr)) return;
    if (!isOn) {
        sale_->remove();
        sale_ = nullptr;
        return;
    }
    sale_ = badge("100%", "fonts/normal_30.fnt", 0.5f);
    sale_->setAnchor(1, 1);
    sale_->setPosition(topUp_->position() + Vec2{70, 50});
    // isSale decides whether there is a badge, saleFlag whether the new one is seen.
    sale_->setVisible(ConfigManager::getInstance().saleFlag);
    add(sale_, 9);
}
