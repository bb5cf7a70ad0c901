/*
 * Shows three lines of text on a faint board, each shrunk when it gets too wide.
 */
#include "gui/chan/Result.h"

#include "engine/scene/Sprite.h"
#include "gui/table/Seating.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

void write(Label& line, const std::string& text) {
    line.setText(text);
    // The limit is 45% of the window: 576 at a width of 1280.
    scaleToFit(line, 0.85f, inWindow(.45f, 0).x);
}

}  // namespace

void ChanResultBoard::init() {
    constexpr Size wanted{640, 380};
    const auto board = put(*this, Sprite::create("img/btnChan/chan_0016_boart1_2.png"), {});
    board->setScale(wanted.width / board->size().width, wanted.height / board->size().height);
    board->setOpacity(95);
    const auto addLine = [this](float up) {
        return addLabel(*this, "", {0, up}, {.color = Color::yellow, .font = "fonts/font.fnt"});
    };
    title_ = addLine(176);
    declared_ = addLine(155);
    points_ = addLine(-164);
    setVisible(false);
}

void ChanResultBoard::show(const std::string& title, const std::string& declared, const std::string& points) {
    // All three lines are written each time, so an argument left out blanks what the last hand
    // said there.
    write(*title_, title);
    write(*declared_, declared);
    write(*points_, points);
    setVisible(true);
}

void ChanResultBoard::showDeclared(const std::string& declared) {
    // Title and points stay, and so does the board's visibility.
    write(*declared_, declared);
}
