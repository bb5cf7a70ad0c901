/*
 * Fills a grid with phrases from the text table and hands the text of a touched one to the
 * callback from init(). Which phrases these are is not stored: phrases() looks up the current game
 * in GameManager on each call, and the grid's count, its cells and the touch handler all go
 * through it. After a change of game reload() is therefore needed, or the cells could show one
 * game's phrases while a touch sends another's.
 */
#include "gui/chat/QuickChatTextTable.h"

#include <algorithm>

#include "engine/scene/NineSlice.h"
#include "engine/scene/Stage.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/Cells.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/MultiRowTableViewUtil.h"

namespace {

struct Phrases {
    int game;
    const char* key;  // in the text table, followed by a number from 0
    int count = 10;
};
constexpr Phrases ofOtherGames{0, "chat_text"};
// The last row shares its key with ofOtherGames but runs to "chat_text19", where the others stop
// at 9.
constexpr Phrases ofGames[]{
    {GameId::XiTo, "chat_text_xito"},        {GameId::MauBinh, "chat_text_binh"},
    {GameId::Sam, "chat_text_sam"},          {GameId::TienLen, "chat_text_tienlen"},
    {GameId::Lieng, "chat_text_lieng"},      {GameId::Poker, "chat_text_poker"},
    {GameId::Pokerquelm, "chat_text_poker"}, {GameId::Phom, "chat_text_tala"},
    {GameId::Chan, "chat_text_chan"},        {GameId::XocDia, "chat_text", 20},
};

const Phrases& phrases() {
    // A game without a row of its own falls back to ofOtherGames, whose own game number is never
    // compared.
    const auto own = std::ranges::find(ofGames, GameManager::getInstance().currentGameId, &Phrases::game);
    return own == std::end(ofGames) ? ofOtherGames : *own;
}

std::string phrase(int index) {
    return CFS(phrases().key + std::to_string(index));
}

class TextItemChat : public TableCell {
public:
    void init() {
        plate_->setAnchor(0, 0);
        add(plate_);
        label_->setPosition(plate_->size().middle());
        plate_->add(label_);
    }
    void setText(const std::string& text) { label_->setText(text); }
    void setColor(Color color) override { plate_->setColor(color); }

private:
    const std::shared_ptr<Node> plate_ = NineSlice::create("img/chat/board_txtform.png", {345, 52});
    const std::shared_ptr<Label> label_ =
        LabelUtil::createLabelUtil("", 24, Color::black, "fonts/UVN Van.TTF");
};

}  // namespace

void QuickChatTextTable::init(std::function<void(const std::string&)> picked) {
    const float window = Stage::current().size().width;
    setSize({window - 20, 165});
    const auto box = NineSlice::create("img/chat/chat_box.png", size());
    box->setAnchor(0, 0);
    add(box);

    const auto cell = [this](int index) {
        // The cell may have shown another phrase before, so its text is set each time.
        const auto item = spareOrNew<TextItemChat>(*grid_);
        item->setText(phrase(index));
        return item;
    };
    // Two rows of 70 fit into the height of 158. In a window 1280 wide the grid is 1220 wide and
    // shows a little over three columns of 360.
    grid_ = MultiRowTableViewUtil::create({.cellSize =
                                               [] {
                                                   return Size{360, 70};
                                               },
                                           .count = [] { return phrases().count; },
                                           .cell = cell},
                                          {window - 60, 158});
    // picked is copied into the handler, which outlives this call.
    grid_->setListener({.touched = [picked](TableCell& item) { picked(phrase(item.index())); },
                        .highlighted = [](TableCell& item) { item.setColor(Color::grey); },
                        .unhighlighted = [](TableCell& item) { item.setColor(Color::white); }});
    grid_->setPosition(20, 20);
    add(grid_);
}

void QuickChatTextTable::reload() {
    grid_->reload();
}
