/*
 * Provides what surrounds the game on a table: captions for number and stake, the watcher's
 * banner, the invitation box, thrown things and the count of hands. init comes first, as it makes
 * the captions and the layer for thrown things; setGameConfig then copies a snapshot into the
 * table's fields and refreshes the captions. Where a game wants no captions, their updates are
 * skipped. Status texts find the own seat through seatView, which the derived table supplies, and
 * are dropped if there is none.
 */
#include "gui/table/BaseGameView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Label.h"
#include "engine/widgets/Button.h"
#include "gui/table/dialogs/InvitePlayerView.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "rules/Gold.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

namespace {

constexpr int bannerZ = 111;
constexpr int thrownZ = 100'000;  // above all that a game lays on its table
constexpr int inviteBoxZ = 9999;

std::shared_ptr<Node> banner(const std::string& text, Size window) {
    constexpr float height = 80;
    const auto bar = ColorLayer::create({0, 0, 0, 180}, {window.width, height});
    bar->setPosition(0, window.height - height);
    bar->setPassesOpacity(true);

    const auto close = Button::create("img/xito/btn_upan_unclick.png");
    const Size cross = close->size();
    close->setColor({200, 200, 200});
    close->setPosition(window.width - cross.width / 2, height / 2);
    // A plain pointer, because the bar owns the button and the button this handler: a shared one
    // would close a circle and keep the bar alive.
    close->onClick([bar = bar.get()] { bar->remove(); });
    bar->add(close);

    // A finger that misses the cross must not press what lies under the banner.
    const auto guard = Node::create();
    guard->setSize(cross * 5);
    guard->setAnchor(0.5f, 0.5f);
    guard->setPosition(window.width - cross.width, height / 2);
    guard->onTouch({});
    // Beneath the cross, so that the cross still gets its own touches.
    bar->add(guard, -1);

    const auto message = Label::create(text, "fonts/normal_40.fnt");
    const float room = window.width - 2 * cross.width;
    // Long texts shrink to fit between the margins, short ones stop at 0.75: with room for 900, a
    // text 1800 wide is scaled to 0.5. The 1 guards against dividing by the width of an empty
    // text.
    message->setScale(std::min(0.75f, room / std::max(1.f, message->size().width)));
    message->setPosition(window.width / 2 - 30, height / 2 + 5);
    bar->add(message);

    bar->run(sequence(delay(4), fadeOut(0.3), removeSelf()));
    return bar;
}

}  // namespace

void BaseGameView::init(const TableLook& look) {
    setSize(Stage::current().size());
    // Kept because changeBetLabel needs it long after look is gone.
    allDigits_ = look.captions.allDigits;
    if (look.captions.font) addCaptions(look.captions);
    actions_ = make<CommonAction>(look.landing);
    add(actions_, thrownZ);
}

void BaseGameView::addCaptions(const Captions& captions) {
    const auto caption = [&](float anchor, float x) {
        const auto label = Label::create("", captions.font);
        label->setAnchor(anchor, 0.5f);
        label->setPosition(size().middle() + Vec2{x, -captions.below * label->lineHeight()});
        label->setScale(captions.scale);
        label->setOpacity(captions.opacity);
        add(label);
        return label;
    };
    // The number ends 15 left of the middle and the stake starts 15 right of it, so both grow
    // outwards and the gap stays.
    tableLabel = caption(1, -15);
    stakeLabel = caption(0, 15);
}

void BaseGameView::setGameConfig(const json::Value& table) {
    tableName = json::text(table, "N");
    tableId = json::integer(table, "Id");
    tableType = json::integer(table, "T");
    stake = json::gold(table, "M");
    vValue = json::integer(table, "V");
    pointsToWin = json::integer(table, "MF");
    // Uses the stake, which must therefore have been read above.
    requiredGold = rules::stakes(json::integer(table, "AG"), stake);  // here "AG" is no gold
    settingsChanged(table);
    if (tableLabel) tableLabel->setText(CFS("xito_ban") + std::to_string(tableId));
    changeBetLabel();
}

void BaseGameView::changeBetLabel() {
    if (!stakeLabel) return;
    stakeLabel->setText(CFS("xito_cuoc") + (allDigits_
                                                ? std::to_string(stake)
                                                : StringUtil::formatMoneyNumber(static_cast<double>(stake))));
}

void BaseGameView::showMessage(const std::string& text) {
    add(banner(text, size()), bannerZ);
    showStatus(CFS("vtable_status"));
}

SeatView* BaseGameView::ownSeatView() const {
    return seatView(GameManager::getInstance().thisPlayer->name);
}

void BaseGameView::showStatus(const std::string& text) {
    if (SeatView* seat = ownSeatView()) seat->showStatus(text);
}

void BaseGameView::hideStatus() {
    if (SeatView* seat = ownSeatView()) seat->hideStatus();
}

void BaseGameView::askWhomToInvite() {
    InvitePlayerView::askForPlayers();
}

void BaseGameView::showInviteBox(const json::Value& players) {
    // A box that is already open is filled anew instead of being covered by a second one.
    auto box = screen<InvitePlayerView>(tags::inviteBox);
    if (!box) {
        box = InvitePlayerView::create();
        GameViewManager::getInstance().showAbove(box, inviteBoxZ, tags::inviteBox);
    }
    box->refreshData(players);
}

void BaseGameView::showAction(const std::string& from, const std::string& to, const std::string& action) {
    // Nothing is shown if the sender has no seat; the receiver may be missing and is then passed
    // on as null.
    if (SeatView* sender = seatView(from)) actions_->showAction(*sender, seatView(to), action);
}

void BaseGameView::checkLevelUp() {
    constexpr int handsForFirstLevel = 7, handsBeforeCountingAgain = 100;
    int& hands = GameManager::getInstance().levelUpCount;
    if (++hands < handsForFirstLevel) return;
    SocketZq::getInstance().sendService({{"evt", "uvip"}, {"vip", 1}});
    // The next message takes 107 more hands, since the count has to climb from -100 to 7 again. It
    // lives in GameManager, so changing tables does not reset it.
    hands = -handsBeforeCountingAgain;
}
