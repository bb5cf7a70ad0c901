/*
 * Lists players and sends an invitation to the one whose button is pressed. askForPlayers() sends
 * the question, and the answer has to be handed to refreshData(), which fills players_ and reloads
 * the list. The list builds its rows from players_ by index, so each change there is followed by a
 * reload of the list or the cell. Question and invitation are the same event, told apart by "T": 0
 * asks, 1 invites. init() must have run before refreshData(), as it creates the list.
 */
#include "gui/table/dialogs/InvitePlayerView.h"

#include "engine/widgets/TableView.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr Size boardSize{700, 540}, listSize{710, 450}, cellSize{710, 100}, rowSize{660, 80};
constexpr std::size_t longestName = 13;

// Read anew for each request, so it is the stake of the view that is open at that moment; 0 if
// there is none.
std::int64_t tableStake() {
    const auto& table = GameViewManager::getInstance().currentView;
    return table ? table->stake : 0;
}

void addHeader(Node& board) {
    const auto strip =
        put(board, NineSlice::create("img/chat/board_chat.png", {rowSize.width, 70}), {25, 525});
    // Hung by its upper left corner, the strip covers the heights 455 to 525 of the board, and the
    // captions at 493 lie on it.
    strip->setAnchor(0, 1);
    const auto rule = put(*strip, NineSlice::create("img/2_03.png"), {rowSize.width / 2, 0});
    rule->setSize({rowSize.width, rule->size().height});
    put(board, smallLabel(CFS("player")), {110, 493});
    put(board, smallLabel("Gold"), {340, 493});
    put(board, smallLabel("Vip"), {500, 493});
}

void addRefreshButton(Node& board) {
    const auto button = ButtonUtil::createButtonWithImage("img/f5_btn.png", InvitePlayerView::askForPlayers);
    const Size tab = Pictures::get("img/f5_bg.png")->size;
    // Puts the tab outside the board, against its left edge: one 80 wide has its middle at -40.
    // Its lower edge is 10 above the board's.
    const Vec2 place{-tab.width / 2, tab.height / 2 + 10};
    put(board, Sprite::create("img/f5_bg.png"), place);
    put(board, button, place);
}

}  // namespace

void InvitePlayerView::askForPlayers() {
    ProgressUtil::show(Wait::Guests);
    SocketZq::getInstance().sendService({{"evt", "ivp"}, {"T", 0}, {"AG", tableStake()}});
}

void InvitePlayerView::init() {
    OnTopObjectUtil::init();
    onBack({.released = [this] { onClose(); }});
    dim(100);
    const auto board = NineSlice::create("img/setting_06.png", boardSize);
    addHeader(*board);
    addList(*board);
    addRefreshButton(*board);
    put(*board, ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { onClose(); }),
        {boardSize.width - 10, boardSize.height - 10});
    openBoard(board);
}

void InvitePlayerView::addList(Node& board) {
    list_ = put(board, TableView::create(listSize), {0, 5});
    list_->setTopDown(true);
    list_->setSource({.cellSize = [] { return cellSize; },
                      .count = [this] { return static_cast<int>(players_.size()); },
                      .cell =
                          [this](int index) {
                              const auto cell = TableCell::create();
                              put(*cell, row(index), cellSize.middle());
                              return cell;
                          }});
}

void InvitePlayerView::refreshData(const json::Value& players) {
    players_.clear();
    for (const json::Value& player : json::array(players))
        if (std::string name = json::text(player, "N"); !name.empty())
            players_.push_back({std::move(name), json::number(player, "Id"), json::gold(player, "AG"),
                                json::integer(player, "V")});
    list_->reload();
}

std::shared_ptr<Node> InvitePlayerView::row(int index) {
    const InviteData& player = players_.at(static_cast<std::size_t>(index));
    constexpr float line = 43;
    constexpr Vec2 buttonPlace{600, 38};
    const auto plate = NineSlice::create("img/edit_box.png", rowSize);
    put(*plate, smallLabel(StringUtil::cutString(player.name, longestName)), {20, line})->setAnchor(0, 0.5f);
    put(*plate, smallLabel(StringUtil::formatNumber(static_cast<double>(player.gold))), {280, line})
        ->setAnchor(0, 0.5f);
    put(*plate, smallLabel(std::to_string(player.vipLevel)), {480, line});
    // An invited player keeps the caption but gets no button. The button remembers the index, not
    // the player, because refreshData() replaces the elements of players_.
    if (!player.invited)
        put(*plate,
            ButtonUtil::createButtonWithImage("img/button/3_03.png", [this, index] { onInvite(index); }),
            buttonPlace)
            ->setScale(1, 0.8f);
    put(*plate, smallLabel(CFS(player.invited ? "invited" : "invite")), buttonPlace + Vec2{0, 3});
    return plate;
}

void InvitePlayerView::onInvite(int index) {
    InviteData& player = players_.at(static_cast<std::size_t>(index));
    // Set before the cell is reloaded, since row() reads it to leave out the button. It does not
    // wait for the server, so a player can be invited once until refreshData() brings a new list.
    player.invited = true;
    SocketZq::getInstance().sendService({{"evt", "ivp"}, {"T", 1}, {"OID", player.id}, {"AG", tableStake()}});
    list_->reloadCell(index);
}

void InvitePlayerView::onClose() {
    playClick();
    closeBoard();
}
