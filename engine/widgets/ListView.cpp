/*
 * Lines up rows in a scrolled container and tells which one was tapped. Changes to the rows, the
 * gap or the margin go through layOut, which measures the rows, sizes the content, places them and
 * restores the scroll offset. touched keeps the row under the finger, and released turns it into
 * an index.
 */
#include "engine/widgets/ListView.h"

#include <algorithm>
#include <utility>

void ListView::addRows(const std::vector<std::shared_ptr<Node>>& rows) {
    for (const auto& row : rows) {
        rows_.push_back(row);
        container()->add(row);
    }
    layOut();
}

void ListView::removeRow(int index) {
    if (index < 0 || index >= static_cast<int>(rows_.size())) return;
    rows_[index]->remove();
    rows_.erase(rows_.begin() + index);
    layOut();
}

void ListView::removeRows() {
    for (const auto& row : std::exchange(rows_, {})) row->remove();
    layOut();
}

void ListView::setGap(float units) {
    gap_ = units;
    layOut();
}

void ListView::setMargin(float units) {
    margin_ = units;
    layOut();
}

void ListView::layOut() {
    const bool across = way() == Scroll::Horizontal;
    float length = 2 * margin_;
    for (const auto& row : rows_) {
        const Size size = row->boundingBox().size();
        length += (across ? size.width : size.height) + gap_;
    }
    // There is one gap fewer than rows: 50 and 30 with a gap of 10 and a margin of 5 make 10 + 60
    // + 40 - 10 = 100.
    if (!rows_.empty()) length -= gap_;

    // What is seen stays where it is: lists grow at their end.
    const float fromStart = across ? offset().x : offset().y - lowestOffset().y;
    setContentSize(across ? Size{length, size().height} : Size{size().width, length});
    // With y up, the first row is the highest: from 95 those two get their lower edges at 45 and
    // 5.
    float at = across ? margin_ : length - margin_;
    for (const auto& row : rows_) {
        const Rect box = row->boundingBox();
        if (!across) at -= box.height;
        const Vec2 corner = across ? Vec2{at, 0} : Vec2{0, at};
        // Moves the row by what its box lacks to the corner, whatever its anchor or scale.
        row->setPosition(row->position() + corner - Vec2{box.x, box.y});
        at += across ? box.width + gap_ : -gap_;
    }
    keepWithin(across ? Vec2{fromStart, 0} : Vec2{0, lowestOffset().y + fromStart});
}

void ListView::drawBranch(Canvas& canvas) {
    // What hangs in a row may reach beyond it: a whole view's length on either side is drawn too.
    const auto [width, height] = size();
    const Rect near{-offset().x - width, -offset().y - height, 3 * width, 3 * height};
    // Only rows that were visible are noted, so that showing them again reveals none that was
    // hidden before.
    std::vector<Node*> skipped;
    for (const auto& row : rows_)
        if (row->visible() && !near.meets(row->boundingBox())) skipped.push_back(row.get());
    for (Node* row : skipped) row->setVisible(false);
    ScrollView::drawBranch(canvas);
    for (Node* row : skipped) row->setVisible(true);
}

void ListView::touched(Vec2 inContainer) {
    for (const auto& row : rows_)
        if (row->boundingBox().contains(inContainer)) touched_ = row;
}

void ListView::released(bool tapped) {
    // The button in the row may have changed the list meanwhile.
    const auto row = std::exchange(touched_, {}).lock();
    // No row, or one that is gone, gives null and isn't found. The index is the row's place now,
    // not when touched.
    const auto place = std::find(rows_.begin(), rows_.end(), row);
    if (!tapped || place == rows_.end()) return;
    if (const auto call = selected_) call(static_cast<int>(place - rows_.begin()));
}
