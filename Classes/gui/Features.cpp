#include "gui/Features.h"

#include <algorithm>
#include <string>

#include "Client.h"
#include "gui/FeatureScreen.h"
#include "state/GameId.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/ProgressUtil.h"

namespace {

// --- Why a screen doesn't open; empty when it does.

std::string withoutNews() {
    return GameViewManager::getInstance().checDisable(FeatureId::news) ? CFS("no_news") : "";
}
std::string withoutChampions() {
    return GameViewManager::getInstance().checDisable(FeatureId::news) ? "Chức năng đang hoàn thiện!" : "";
}
std::string withoutMasters() {
    const bool diceTable = GameViewManager::getInstance().currentGameId == GameId::XocDia;
    return diceTable ? "Game Xóc Đĩa không có bảng xếp hạng!" : "";
}

constexpr int asBefore = -1;

struct Extras {
    int tag = Node::noTag;
    int z = 0;
    bool clicks = false;     // heard when it opens
    bool waits = false;      // for the server: under the busy overlay at first
    bool isReported = true;  // to the operator, as another screen
    const char* event = "";  // and this beside it
    std::string (*refusal)() = nullptr;
};

struct Row {
    Feature feature;
    const char* title;  // in the text table
    int state;          // what GameManager says while it is open
    Extras extras = {};
    std::shared_ptr<Node> (*create)() = nullptr;  // none yet: its title, and that it is coming
};

constexpr Row rows[]{
    {Feature::TopUp, "pay_card", GameManager::TopUp, {.tag = tags::topUp}},
    {Feature::Bank, "bank", GameManager::Bank, {.tag = tags::bank}},
    {Feature::Mailbox, "hom_thu", GameManager::Mailbox, {.tag = tags::mailbox}},
    {Feature::LobbyChat, "chat_lobby", GameManager::LobbyChat, {.tag = tags::chatOrFootball, .clicks = true}},
    {Feature::News, "su_kien", GameManager::News, {.tag = tags::news, .refusal = withoutNews}},
    {Feature::Gifts, "transfer_gift", GameManager::Gifts, {.clicks = true, .event = "CashOutClick"}},
    {Feature::Champions, "than_bai", GameManager::Champions, {.refusal = withoutChampions}},
    {Feature::Masters, "label_rank", GameManager::Masters, {.refusal = withoutMasters}},
    {Feature::Rules, "game_rule", GameManager::Rules},
    {Feature::Feedback, "gop_y", GameManager::Feedback, {.tag = tags::feedback}},
    {Feature::Personal, "personal", GameManager::Personal},
    {Feature::Settings, "setting", asBefore, {.z = 999, .clicks = true, .isReported = false}},
    {Feature::CreateTable,
     "label_create_table",
     asBefore,
     {.tag = DialogUtil::shownTag, .z = 10, .clicks = true, .isReported = false}},
    {Feature::Football, "football", GameManager::Football, {.tag = tags::chatOrFootball, .clicks = true}},
    {Feature::Lottery, "lottery", GameManager::Lottery, {.tag = tags::lottery, .clicks = true}},
    {Feature::Roulette,
     "roulette",
     GameManager::Roulette,
     {.tag = tags::roulette, .clicks = true, .waits = true, .isReported = false}},
};

std::shared_ptr<Node> announce(const char* title) {
    auto screen = make<FeatureScreen>(CFS(title));
    const auto label = smallLabel(CFS("comming_soon"));
    label->setPosition(screen->size().middle());
    screen->add(label);
    screen->after(0.5, [] { ProgressUtil::close(); });  // there is nothing to wait for
    return screen;
}

}  // namespace

std::shared_ptr<Node> openFeature(Feature feature) {
    const Row& row = *std::ranges::find(rows, feature, &Row::feature);
    const Extras& extras = row.extras;
    if (const std::string refusal = extras.refusal ? extras.refusal() : ""; !refusal.empty()) {
        DialogUtil::showMessageDialog(refusal);
        return nullptr;
    }
    if (extras.clicks) SoundManager::click();
    if (extras.waits) ProgressUtil::show();
    const auto screen = row.create ? row.create() : announce(row.title);
    GameViewManager::getInstance().showAbove(screen, extras.z, extras.tag);
    if (row.state != asBefore) GameManager::getInstance().screenState = row.state;
    if (extras.isReported) Analytics::getInstance().logEvent();
    if (*extras.event) Analytics::getInstance().sendFBEvents(extras.event);
    return screen;
}

bool isSwitchedOff(int id) {
    return GameViewManager::getInstance().checDisable(id) ||
           ConfigManager::getInstance().checkDisableGameForUser(id);
}
