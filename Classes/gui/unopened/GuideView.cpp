/*
 * Draws a tutorial page from a table: a backdrop, a highlight button over the real control, and a
 * framed text. Touching the highlight closes the guide and then does what the control would do,
 * through the page's function pointer.
 */
#include "gui/unopened/GuideView.h"

#include "engine/widgets/Button.h"
#include "gui/lobby/HallView.h"
#include "navigator/GameViewManager.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

void chooseFirstGame() {
    // Without a hall, or with one of another type, nothing happens.
    if (const auto hall = std::dynamic_pointer_cast<GameListView>(GameViewManager::getInstance().hallView))
        hall->chooseTile(0);
}

void playNow() {
    if (const auto lobby = GameViewManager::getInstance().lobbyView) lobby->onPlayNow();
}

constexpr struct Page {
    const char *backdrop, *highlight, *frame, *text;
    bool grows;  // with the window
    bool backdropCloses;
    Vec2 highlightAt, frameAt;  // in a window 1280 wide
    float textLift;
    void (*touched)();
} pages[]{
    {"img/guide/bg.png",
     "img/guide/border.png",
     "img/guide/bg_text.png",
     "guide_clickgame",
     false,
     true,
     {208, 345.6f},
     {637, 432},
     0,
     chooseFirstGame},
    {"img/guide/bg_playnow.png",
     "img/guide/border_playnow.png",
     "img/guide/bg_text_playnow.png",
     "guide_clickplaynow",
     true,
     false,
     {1154.6f, 58.7f},
     {1070, 180},
     17,
     playNow},
};

}  // namespace

void GuideView::initMenu(int number) {
    // Pages count from 1, the table from 0; other numbers leave the node empty.
    if (number < 1 || number > std::ssize(pages)) return;
    const Page& page = pages[number - 1];
    const float scale = page.grows ? across(1) : 1;

    const auto backdrop = put(*this, Button::create(page.backdrop), {});
    backdrop->setAnchor(0, 0);
    // Only the width follows the window; the height stays as the picture has it.
    backdrop->setScale(scale, 1);
    backdrop->setGreyWhenPressed(false);
    if (page.backdropCloses) backdrop->onClick([this] { remove(); });

    const auto highlight = put(*this, Button::create(page.highlight), page.highlightAt * scale);
    highlight->setScale(scale);
    // The reference stays good after initMenu returns, since the table lives as long as the
    // program.
    highlight->onClick([this, &page] {
        remove();
        page.touched();
    });

    // The frame keeps its height while the highlight scales both ways: at a scale of 0.8 the
    // second page's frame stands at (856, 180), its highlight at about (923.7, 47).
    const auto frame = put(*this, Sprite::create(page.frame), {page.frameAt.x * scale, page.frameAt.y});
    frame->setScale(scale);
    addLabel(*frame, CFS(page.text), frame->size().middle() + Vec2{0, page.textLift},
             {.scale = 1, .width = frame->size().width - 20});
}
