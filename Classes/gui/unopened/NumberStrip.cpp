/*
 * Shows labels as a row of square cells and remembers which one is chosen. Cells are drawn from
 * labels_, chosen_ and firstAllowed_, so each change to these ends in a reload.
 */
#include "gui/unopened/NumberStrip.h"

#include <algorithm>

#include "engine/scene/Sprite.h"
#include "util/Cells.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

constexpr Size cellSize{90, 90};

class ListBaseItem : public TableCell {
public:
    void init() {
        plate_ = put(*this, Sprite::create("img/button/3_03.png"), cellSize.middle());
        plate_->setPassesOpacity(true);
        caption_ = addLabel(*plate_, "", plate_->size().middle() + Vec2{0, 3}, {.color = Color::yellow});
    }
    // A cell may be a spare that showed another label, so text, colour and opacity are all set
    // each time.
    void show(const std::string& text, bool chosen, bool allowed) {
        caption_->setText(text);
        scaleToFit(*caption_, 0.75f, plate_->size().width);
        plate_->setColor(chosen ? Color::white : Color::grey);
        plate_->setOpacity(allowed ? 255 : 100);
    }

private:
    std::shared_ptr<Sprite> plate_;
    std::shared_ptr<Label> caption_;
};

}  // namespace

void NumberStrip::init(std::vector<std::string> labels, int chosen) {
    TableView::init({728, cellSize.height}, Scroll::Horizontal);
    labels_ = std::move(labels);
    chosen_ = chosen;
    setSource({[] { return cellSize; }, [this] { return static_cast<int>(labels_.size()); },
               [this](int index) {
                   const auto item = spareOrNew<ListBaseItem>(*this);
                   item->show(labels_[index], index == chosen_, index >= firstAllowed_);
                   return item;
               }});
    setListener({.touched = [this](TableCell& cell) {
        // A dimmed cell neither changes the choice nor tells the listener.
        if (cell.index() < firstAllowed_) return;
        chosen_ = cell.index();
        reload();
        // Called last, so the listener already reads the new choice.
        if (onTouchItem) onTouchItem();
    }});
    reload();
}

void NumberStrip::dimBelow(int first) {
    firstAllowed_ = first;
    // A choice of 1 moves to 3 when first is 3, and stays 3 when first goes back to 0. The
    // listener is not told, so it can call this itself without a loop.
    chosen_ = std::max(chosen_, first);
    reload();
}
