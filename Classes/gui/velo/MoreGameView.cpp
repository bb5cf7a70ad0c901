/*
 * Puts the game list and a close button on a scaled sheet, over the board picture whose rectangle
 * places both.
 */
#include "gui/velo/MoreGameView.h"

#include "gui/velo/GameList_Velo.h"
#include "gui/velo/VeloParts.h"
#include "util/ButtonUtil.h"

void MoreGameView::init() {
    MenuPopup::init();
    const auto sheet = VeloParts::addSheet(content());
    const Rect board =
        put(*sheet, Sprite::create("img/setting/bgmoregame.png"), sheet->size().middle())->boundingBox();
    // Closes at once, without the fade and shrink of dismiss().
    const auto close = [this] { remove(); };
    sheet->add(make<GameList_Velo>(board, close));
    const auto cross = ButtonUtil::createButtonWithImage("img/setting/close.png", close);
    put(*sheet, cross, Vec2{board.right(), board.top()} - cross->size().middle());
}
