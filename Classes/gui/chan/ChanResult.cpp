/*
 * Stretches a picture to a fixed board and writes three lines on it, each of which is fitted to
 * the width anew whenever its text changes.
 */
#include "gui/chan/ChanResult.h"

#include "util/LabelUtil.h"

void ChanResult::init() {
    constexpr Size board{640, 360};
    setPicture("img/btnChan/chan_0016_boart1_2.png");
    setScale(board.width / size().width, board.height / size().height);
    setOpacity(95);
    // Placed in the picture's own measure, as the lines are stretched along with the board.
    const auto addLine = [this](float up) {
        return addLabel(*this, "", size().middle() + Vec2{0, up * size().height},
                        {.color = Color::yellow, .font = "fonts/font.fnt"});
    };
    title_ = addLine(0.3f);
    declared_ = addLine(0.18f);
    points_ = addLine(-0.3f);
    setVisible(false);
}

// Lines that are left out become empty, so nothing stays from the hand before.
void ChanResult::show(const std::string& title, const std::string& declared, const std::string& points) {
    write(*title_, title);
    write(*declared_, declared);
    write(*points_, points);
    setVisible(true);
}

void ChanResult::showDeclared(const std::string& declared) {
    write(*declared_, declared);
}

void ChanResult::write(Label& line, const std::string& text) const {
    line.setText(text);
    scaleToFit(line, 1, size().width);
}
