/*
 * Opens the screens that lie above hall, lobby or table, from one table of rows. openFeature()
 * finds the row, asks whether the screen is refused, creates it, shows it, and then notes and
 * reports it as the row says. openMenu() shows an edition's own menu or else the settings.
 * isSwitchedOff() answers for a single game or feature whether this player may have it.
 */
#include "gui/Features.h"

#include <algorithm>
#include <string>

#include "config/ConfigManager.h"
#include "gui/FeatureScreen.h"
#include "gui/SettingView.h"
#include "gui/bank/BankView.h"
#include "gui/chat/ChatLobbyView.h"
#include "gui/football/FootBallView.h"
#include "gui/lottery/LotteryView.h"
#include "gui/mail/FeedbackView.h"
#include "gui/mail/HopThuView.h"
#include "gui/pages/NewsView.h"
#include "gui/pages/RuleView.h"
#include "gui/payment/NaptienView.h"
#include "gui/prizes/GiftTransfer.h"
#include "gui/profile/PersonalView.h"
#include "gui/ranking/Leaderboard.h"
#include "gui/roulette/RouletteView.h"
#include "gui/table/dialogs/CreateTableNew.h"
#include "gui/velo/football/FootballView_Velo.h"
#include "navigator/GameViewManager.h"
#include "platform/Analytics.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/SoundManager.h"

namespace {

// --- Why a screen doesn't open; empty when it does.

std::string withoutNews() {
    return ConfigManager::getInstance().checDisable(FeatureId::news) ? CFS("no_news") : "";
}
std::string withoutChampions() {
    // The same switch as for the news; only the message differs.
    return ConfigManager::getInstance().checDisable(FeatureId::news) ? CFS("not_finished") : "";
}
std::string withoutMasters() {
    // Depends on the game being played at the moment, so the same button can work at one table and
    // not at the next.
    const bool diceTable = GameManager::getInstance().currentGameId == GameId::XocDia;
    return diceTable ? CFS("no_ranking_xocdia") : "";
}

// For screens that leave GameManager's state alone, so that it goes on naming what lies below
// them.
constexpr int asBefore = -1;

// The rows name just what differs from these defaults. Designated initializers must keep the order
// of the members, so a new one has to be named in its place.
struct Extras {
    int tag = Node::noTag;
    int z = 0;
    bool clicks = false;     // heard when it opens
    bool isReported = true;  // to the operator, as another screen
    const char* event = "";  // and this beside it
    std::string (*refusal)() = nullptr;
};

// Plain function pointers and character pointers let the whole table be constexpr; a std::function
// would not.
struct Row {
    Feature feature;
    int state;  // what GameManager says while it is open
    std::shared_ptr<Node> (*create)();
    Extras extras = {};
};

// A row's `create`: made<BankView>, or with values for its init(), made<Leaderboard, Rankings::CaoThuView>.
template <class Screen, auto... values>
std::shared_ptr<Node> made() {
    // The values are part of the type, so each combination is a function of its own whose address
    // fits in a row. That is how one Leaderboard class serves two rows.
    return make<Screen>(values...);
}
// The dialog for a new table serves here as well. loadViewChange() is what sets this one apart
// from the CreateTable row, and it runs before the dialog is shown.
std::shared_ptr<Node> stakeDialog() {
    auto dialog = CreateTableNew::create();
    dialog->loadViewChange();
    return dialog;
}

// Each Feature that is passed to openFeature() needs a row here, since the lookup counts on
// finding one. If there were two, the first would win. The two football rows share state and tag,
// so to the rest of the program they look like the same screen.
constexpr Row rows[]{
    {Feature::TopUp, GameManager::TopUp, made<NaptienView>, {.tag = tags::topUp}},
    {Feature::Bank, GameManager::Bank, made<BankView>, {.tag = tags::bank, .event = "BankClick"}},
    {Feature::Mailbox, GameManager::Mailbox, made<HopThuView>, {.tag = tags::mailbox, .event = "EmailClick"}},
    {Feature::LobbyChat,
     GameManager::LobbyChat,
     made<ChatLobbyView>,
     {.tag = tags::chatOrFootball, .clicks = true, .event = "GameChatClick"}},
    {Feature::News,
     GameManager::News,
     made<NewsView>,
     {.tag = tags::news, .event = "EventClick", .refusal = withoutNews}},
    {Feature::Gifts, GameManager::Gifts, made<GiftTransfer>, {.clicks = true, .event = "CashOutClick"}},
    {Feature::Champions,
     GameManager::Champions,
     made<Leaderboard, Rankings::ThanBaiView>,
     {.event = "ThanBaiClick", .refusal = withoutChampions}},
    {Feature::Masters,
     GameManager::Masters,
     made<Leaderboard, Rankings::CaoThuView>,
     {.event = "ThanBaiClick", .refusal = withoutMasters}},
    {Feature::Rules, GameManager::Rules, made<RuleView>, {.event = "RuleClick"}},
    {Feature::Feedback,
     GameManager::Feedback,
     made<FeedbackView>,
     {.tag = tags::feedback, .event = "FeedbackClick"}},
    {Feature::Personal, GameManager::Personal, made<PersonalView>},
    {Feature::Settings,
     asBefore,
     made<SettingView>,
     {.z = 999, .clicks = true, .isReported = false, .event = "SettingClick"}},
    {Feature::ChangeStake, asBefore, stakeDialog, {.z = 10, .isReported = false}},
    {Feature::CreateTable,
     asBefore,
     made<CreateTableNew>,
     {.tag = DialogUtil::shownTag, .z = 10, .clicks = true, .isReported = false}},
    {Feature::Football,
     GameManager::Football,
     made<FootBallView>,
     {.tag = tags::chatOrFootball, .clicks = true}},
    {Feature::VeloFootball,
     GameManager::Football,
     made<FootballView_Velo>,
     {.tag = tags::chatOrFootball, .clicks = true}},
    {Feature::Lottery, GameManager::Lottery, made<LotteryView>, {.tag = tags::lottery, .clicks = true}},
    {Feature::Roulette,
     GameManager::Roulette,
     made<RouletteView>,
     {.tag = tags::roulette, .clicks = true, .isReported = false}},
};

}  // namespace

// Returns the screen that was opened, or null when it was refused; callers who go on to use the
// screen must expect both.
std::shared_ptr<Node> openFeature(Feature feature, std::function<void()> returnTo) {
    const Row& row = *std::ranges::find(rows, feature, &Row::feature);
    const Extras& extras = row.extras;
    // Comes before everything else, so a refused screen makes no click, isn't created, leaves the
    // state alone and isn't reported. An empty text means that nothing stands in the way.
    if (const std::string refusal = extras.refusal ? extras.refusal() : ""; !refusal.empty()) {
        DialogUtil::showMessageDialog(refusal);
        return nullptr;
    }
    if (extras.clicks) SoundManager::click();
    const auto screen = row.create();
    // Only a FeatureScreen can call something when it closes. For the others, such as a plain
    // dialog, returnTo is dropped without a word. It is handed over before the screen is shown, so
    // it is in place by the time the player can close it.
    if (const auto framed = std::dynamic_pointer_cast<FeatureScreen>(screen); framed && returnTo)
        framed->returnTo(std::move(returnTo));
    GameViewManager::getInstance().showAbove(screen, extras.z, extras.tag);
    // Settings, ChangeStake and CreateTable skip this.
    if (row.state != asBefore) GameManager::getInstance().screenState = row.state;
    if (extras.isReported) Analytics::getInstance().logEvent();
    // The event is independent of the report above: Personal is reported without one, while
    // Settings sends one without being reported. An empty event begins with the closing zero,
    // which ends the test.
    if (*extras.event) Analytics::getInstance().sendFBEvents(extras.event);
    return screen;
}

void openMenu() {
    GameViewManager& screens = GameViewManager::getInstance();
    // This maker is optional. When it is set, the click has to be made here, because the menu
    // doesn't pass through openFeature().
    if (screens.makers.menu) {
        SoundManager::click();
        screens.showAbove(screens.makers.menu());
    } else {
        // No click here: the row for Settings has its own, and a second would be heard on top of
        // it.
        openFeature(Feature::Settings);
    }
}

bool isSwitchedOff(int id) {
    const User& user = GameManager::getInstance().user;
    // Off for everyone, or off for a player with this level and gold. As gold changes during play,
    // the answer holds for the moment and should be asked for again rather than kept.
    return ConfigManager::getInstance().checDisable(id) ||
           ConfigManager::getInstance().checkDisableGameForUser(id, user.vipLevel, user.gold);
}
