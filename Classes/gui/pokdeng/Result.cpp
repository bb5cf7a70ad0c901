/*
 * Builds a dialog that splits a hand's total into its side bets and the bet against the banker.
 * The side bets are listed one by one while their sum is kept, and what they leave of the total
 * becomes the last line, unless it is zero. The close button and the back key both remove the
 * dialog.
 */
#include "gui/pokdeng/Result.h"

#include <cmath>

#include "gui/pokdeng/LineList.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

void FinishPokdengView::init(const std::string& name, std::int64_t total,
                             const std::vector<SideBet>& sideBets) {
    OnTopObjectUtil::init();
    dim(120, 0.3);
    const auto close = [this] { remove(); };
    onBack({.released = close});

    const auto board = put(*this, Node::create(), size().middle());
    const auto picture =
        put(*board, Sprite::create(total >= 0 ? "img/pokdeng/bgwin.png" : "img/pokdeng/bglose.png"), {});
    const Vec2 corner = picture->size().middle() * 0.7f;  // the rest of the picture is its glow
    const auto headline = addLabel(*board, goldText(static_cast<double>(total)), {},
                                   {.scale = 1, .font = "fonts/normal_30.fnt"});
    headline->setPosition(0, corner.y - 0.75f * headline->size().height);
    put(*board, ButtonUtil::createButtonWithImage("img/setting/close.png", close), corner - Vec2{28, 25}, 1)
        ->setScale(0.8f);

    const auto lines = make<LineList>(Size{500, 250}, 0.8f);
    board->add(lines);
    double aside = 0;
    for (const SideBet& bet : sideBets) {
        const bool won = bet.wonBy(name);
        const double amount = won ? bet.amount : -bet.amount;
        // Each step drops the fraction towards zero, so the remainder stays whole: with a total of
        // 500, a win of 200.5 and a loss of 50 give 200, then 150, and leave 350.
        aside = std::trunc(aside + amount);
        lines->addLine((won ? "win : " : "lose : ") + goldText(amount));
    }
    if (const double main = static_cast<double>(total) - aside; main != 0)
        lines->addLine(CFS(main > 0 ? "pokdeng_thang" : "pokdeng_thua") + ' ' +
                       CFS("gameplay_pokdeng_datCuoc") + " : " + goldText(main));
}
