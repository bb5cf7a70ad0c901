/*
 * Centres a scrolling box of text on its parent's origin; init must run first, as addLine takes
 * its scale and width from there.
 */
#include "gui/pokdeng/LineList.h"

#include "util/LabelUtil.h"

void LineList::init(Size box, float textScale) {
    ListView::init(box);
    textScale_ = textScale;
    setBar(Color::white);
    setPosition(Vec2{} - box.middle());
}

void LineList::addLine(const std::string& text) {
    constexpr float margin = 10;
    const auto row = Node::create();
    const auto label = addLabel(*row, text, {margin, 0},
                                {.scale = textScale_,
                                 .width = size().width - 2 * margin,
                                 .anchor = {0, 0},
                                 .font = "fonts/normal_30.fnt"});
    // Read from the finished label, so that a wrapped text gets a taller row.
    row->setSize({size().width, label->size().height});
    addRow(row);
}
