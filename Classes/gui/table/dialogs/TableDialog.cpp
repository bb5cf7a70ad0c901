/*
 * Carries a table dialog from the offer to the request it sends. init only works out the offer;
 * sheet_ must exist before addModes, addBox or addText run, because they put their parts on it.
 * When the player confirms, the options are loaded from the settings, overwritten by choose,
 * stored again and, once the gold suffices, sent as new terms for the open table or as a request
 * for a new one, depending on changeMode_. A refusal closes the dialog and shows a message
 * instead.
 */
#include "gui/table/dialogs/TableDialog.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "engine/widgets/CheckBox.h"
#include "network/SocketZq.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SystemPopup.h"

namespace {

// The options last chosen are stored.
constexpr std::pair<const char*, std::int64_t TableOptions::*> stored[]{
    {"typeGameCreate", &TableOptions::type},
    {"pointGameCreate", &TableOptions::points},
    {"guideGameCreate", &TableOptions::guide},
    {"failGameCreate", &TableOptions::fail},
};

bool isAtTable() {
    return GameManager::getInstance().screenState == GameManager::getInstance().currentGameId;
}

}  // namespace

void TableDialog::init(const std::vector<CreateTableStruct>& serverList) {
    OnTopObjectUtil::init();
    Analytics::getInstance().sendFBEvents("CreateTableClick");
    onBack({.released = [this] { onCancel(); }});
    offer_ = TableOffer::of(GameManager::getInstance().currentGameId, serverList);
}

// The second box has a fixed place, 0.57 * 1280 = 729.6 right of the line's start. The first one
// is placed from its caption, which ends at captionEnd and grows to the left, so a longer text
// pushes its box further left. The order in modeBoxes_ matters: its index becomes the stored type.
void TableDialog::addModes(Vec2 line, float captionEnd, float gap) {
    const std::string modes =
        offer_.terms.modes == TableTerms::Pace ? "mode_game_dummy_" : "mode_game_pokerquelm_";
    const auto second = addBox(line + Vec2{0.57f * 1280, 0});
    const float box = second->size().width;
    const auto secondText = addText(CFS(modes + "2"), second->position() + Vec2{0.7f * box, 0}, 0);
    const auto firstText = addText(CFS(modes + "1"), line + Vec2{captionEnd * 1280, 0}, 1);
    const auto first = addBox(firstText->position() - Vec2{firstText->size().width + gap * box, 0});
    modeBoxes_ = {first, second};
    makeRadio(modeBoxes_);
    // An open table keeps its way of playing.
    for (Node* part :
         std::initializer_list<Node*>{first.get(), second.get(), firstText.get(), secondText.get()})
        part->setVisible(!isAtTable());
}

std::shared_ptr<CheckBox> TableDialog::addBox(Vec2 place, bool ticksWhilePressed) {
    auto box = tickBox(ticksWhilePressed);
    box->onClick(playClick);
    return put(*sheet_, box, place, 10);
}

std::shared_ptr<Label> TableDialog::addText(const std::string& text, Vec2 place, float anchor) {
    return addLabel(*sheet_, text, place, {.scale = 0.75f, .anchor = {anchor, 0.5f}});
}

// The handlers keep a reference to the vector, so it must live as long as the boxes and can't be a
// temporary. Touching the selected box selects it again, so none can be left without a tick.
void TableDialog::makeRadio(const Boxes& boxes) {
    for (const auto& box : boxes) {
        box->setScale(1, 0.9f);
        box->setSelected(box == boxes.front());
        box->onChange([&boxes, touched = box.get()](bool) {
            for (const auto& other : boxes) other->setSelected(other.get() == touched);
        });
    }
}

// With no box selected this is boxes.size(), one past the last index.
std::size_t TableDialog::selectedOf(const Boxes& boxes) {
    return static_cast<std::size_t>(std::ranges::find_if(boxes, &CheckBox::selected) - boxes.begin());
}

// Without a row of modes the type stays as it was loaded from the settings.
void TableDialog::choose(TableOptions& options) const {
    if (!modeBoxes_.empty()) options.type = static_cast<int>(selectedOf(modeBoxes_));
}

// The options are stored before the gold is checked, so a choice refused for lack of gold is still
// remembered, while a stake that isn't allowed returns before anything is stored. With a stake of
// 500 and 10 stakes needed, 4999 gold is refused and 5000 is enough.
void TableDialog::confirm(const TableOffer::Stake& stake, int seats, int stakesNeeded) {
    Analytics::getInstance().sendFBEvents("CreateTableConfirm");
    if (!stake.allowed) return refuse();
    Settings& settings = Stage::current().settings();
    TableOptions options;
    for (const auto& [key, option] : stored) options.*option = settings.number(key);
    choose(options);
    for (const auto& [key, option] : stored) settings.set(key, options.*option);
    GameManager& game = GameManager::getInstance();
    // Not every game tells the account what a hand has brought.
    const std::int64_t gold = changeMode_ ? game.thisPlayer->gold : game.user.gold;
    if (gold < stakesNeeded * stake.amount) return refuse();
    if (changeMode_) {
        json::Object setting{{"evt", "setting"},
                             {"M", stake.amount},
                             {"AG", stakesToSitDown * stake.amount},
                             {"Vip", 0},
                             {"T", 0}};
        // Comes before sending, so that a derived dialog can put its own keys into the same
        // message.
        addOptions(setting, options);
        SocketZq::getInstance().sendDataGame(setting);
    } else {
        game.maxPlayers = seats;
        SocketZq::getInstance().sendCreateGame(stake.amount, seats, options);
    }
    remove();
}

void TableDialog::onCancel() {
    changeMode_ ? remove() : closeBoard();
}

void TableDialog::refuse() {
    remove();  // first: while this is open no other dialog is
    if (isAtTable())
        SystemPopup::showWithContent(CFS("not_enought_money_create_table"));
    else
        DialogUtil::showMessageDialog(CFS("not_enought_money_create_table_on_room"));
}
