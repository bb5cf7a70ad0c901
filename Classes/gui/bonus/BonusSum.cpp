/*
 * Writes the sum on the board: first the signs, then the five amounts, each centred between the
 * signs beside it. Places are parts of the board's own size, so the board may be scaled freely.
 * Nothing is calculated here; the total is shown as the result gives it.
 */
#include "gui/bonus/BonusSum.h"

#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {
constexpr Color signColor{147, 38, 102}, amountColor{63, 151, 196};
}

void BonusSum::write(Node& board, const DailyWheel::Result& result, const Style& style) {
    const float width = board.size().width, height = board.size().height, line = style.level * height;
    const auto print = [&](const std::string& text, int larger, Color color, Vec2 place) {
        return put(board, LabelUtil::createLabelUtil(text, style.size + larger, color, style.font), place);
    };
    const auto sign = [&](const char* text, float x, float drop = 0) {
        return print(text, 5, signColor, {x, line - drop});
    };
    // Brackets and times sign are made first and moved afterwards, because their places depend on
    // how wide the font draws them.
    const auto open = sign("(", 0), close = sign(")", 0.6f * width), times = sign("x", 0);
    open->setPosition(0.6f * open->size().width, line);
    times->setPosition(close->boundingBox().right() + 0.7f * times->size().width, line);
    sign("+", 0.2f * width, style.plusDrop);
    sign("+", 0.4f * width, style.plusDrop);
    sign("=", 0.8f * width);

    // The friends' amount, for example, lies between 0.2 and 0.4 of the width and so is centred at
    // 0.3. The last one has the board's edge for its right side.
    const struct {
        std::int64_t amount;
        float from, to;  // the signs beside it
    } terms[]{
        {result.wheel, open->position().x, 0.2f * width},
        {result.friends, 0.2f * width, 0.4f * width},
        {result.days, 0.4f * width, 0.6f * width},
        {result.factor, times->position().x, 0.8f * width},
        {result.gold, 0.8f * width, width},
    };
    for (std::size_t i = 0; i < std::size(terms); ++i) {
        const auto heading = print(style.headings[i], -5, signColor, {});
        // Headings keep to even columns at 0.1, 0.3, 0.5, 0.7 and 0.9 of the width, even where an
        // amount is shifted by its signs.
        heading->setPosition((0.1f + 0.2f * static_cast<float>(i)) * width,
                             height - 0.8f * heading->size().height);
        print(std::to_string(terms[i].amount), 3, amountColor,
              {(terms[i].from + terms[i].to) / 2, line - style.amountDrop});
    }
}

void BonusSum::addShareBox(Node& board, const std::shared_ptr<Node>& box, float scale,
                           const std::string& caption, const char* font, float gap) {
    put(board, box, {0.26f * board.size().width, 0.3f * board.size().height})->setScale(scale);
    put(board, LabelUtil::createLabelUtil(caption, 33, signColor, font),
        box->position() + Vec2{box->size().width / 2 + gap, 0})
        ->setAnchor(0, 0.5f);
}
