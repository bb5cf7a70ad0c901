/*
 * Builds one row of a price list from a Style and its texts. The longer init lays the plate first,
 * because the row takes its size from the stretched plate and the rest is placed by that size.
 * Then come the heap, the price on the right and the amount. addPrice returns the place for a lone
 * amount, while a promotion has places of its own in the Style.
 */
#include "gui/unopened/PriceRow.h"

#include <algorithm>
#include <utility>

#include "gui/velo/VeloParts.h"
#include "util/ButtonUtil.h"

namespace {

using VeloParts::write;

constexpr float plainSize = 20, struckSize = 17;
constexpr std::size_t largestHeap = 5;

// The line is made of underscores, which are wider than most letters.
void strike(Label& label, float size) {
    // Counts characters, not bytes: in UTF-8 the bytes after a character's first have the form
    // 10xxxxxx and are skipped. "100.000" has 7 characters and gets 5 underscores; a text of one
    // or two gets no line.
    const auto letters = std::ranges::count_if(label.text(), [](char byte) { return (byte & 0xC0) != 0x80; });
    if (letters <= 2) return;
    write(label, std::string(static_cast<std::size_t>(letters - 2), '_'), size, label.size().middle())
        ->setAnchor(0.5f, 0.2f);
}

}  // namespace

const PriceRow::Style PriceRow::card{"img/napthe/bg2.png", {0.85f, 0.95f}, 1.5f, 0.4f, 0.65f, 20, 0,
                                     Color::white,         Price::Written};
const PriceRow::Style PriceRow::sms{"img/napthe/bg2.png", {0.85f, 0.95f},      1.5f, 0.4f, 0.65f, 20, 0,
                                    Color::white,         Price::OnFixedButton};
const PriceRow::Style PriceRow::product{
    "img/napthe/bg1.png", {1, 1}, 1.2f, 0.35f, 0.61f, 16, 0.1f, Color::yellow, Price::ButtonBehindText};

void PriceRow::init(const Style& style) {
    const auto plate = Sprite::create(style.plate);
    plate->setScale(across(style.stretch.x), style.stretch.y);
    setSize(plate->boundingBox().size());
    put(*this, plate, size().middle(), -2);
}

void PriceRow::init(const Style& style, std::size_t index, const Texts& texts, std::function<void()> buy) {
    init(style);
    const auto heap = Sprite::create("img/napthe/" + std::to_string(std::min(index, largestHeap)) + ".png");
    put(*this, heap, {style.heapX * heap->size().width, size().height / 2});
    // This is 1 in a window 960 wide. The style's extra comes in only above 1.2, that is beyond a
    // width of 1152: a product row at 1440 gets 1.5 + 0.1 = 1.6.
    float letters = Stage::current().size().width / 960;
    if (letters > 1.2f) letters += style.widerLetters;

    const float between = addPrice(style.price, texts.price, *heap, letters, std::move(buy));
    // Without a promotion texts.old is the amount shown, and texts.now is not used.
    if (texts.promotion.empty())
        write(*this, texts.old, plainSize * letters, {between, size().height / 2}, style.amountColor);
    else
        addPromotion(style, texts, heap->size().height / 2, letters);
}

// Returns the middle between it and the heap.
float PriceRow::addPrice(Price kind, const std::string& text, const Node& heap, float letters,
                         std::function<void()> buy) {
    const auto [width, height] = size();
    // Written at the origin first, because its place depends on its length.
    const auto price = write(*this, text, kind == Price::Written ? plainSize * letters : plainSize, {});
    const float length = price->size().width;
    if (kind == Price::Written) {
        price->setPosition(width - length, height / 2);
        return (heap.position().x + width - length / 2) / 2;
    }
    const auto button =
        ButtonUtil::createButtonWith2State("img/napthe/btn1.png", "img/napthe/btn2.png", std::move(buy));
    button->setScale(0.7f);
    const bool fixed = kind == Price::OnFixedButton;
    // The fixed button stays put whatever the price says; the other moves left by half the length
    // of the text. Its depth of -1 keeps it above the plate, which has -2, and below the text.
    const float x = width - (fixed ? 0.52f * button->size().width : 0.6f * heap.size().width + length / 2);
    price->setPosition(put(*this, button, {x, height / 2}, -1)->position());
    return fixed ? (heap.position().x + x) / 2 : (heap.boundingBox().right() + button->boundingBox().x) / 2;
}

void PriceRow::addPromotion(const Style& style, const Texts& texts, float spread, float letters) {
    const Vec2 amounts{style.amountsX * size().width, size().height / 2};
    strike(*write(*this, texts.old, struckSize * letters, amounts + Vec2{0, spread}), struckSize * letters);
    write(*this, texts.now, plainSize * letters, amounts - Vec2{0, spread}, Color::yellow);
    write(*this, texts.promotion, style.promotionSize * letters, {style.promotionX * size().width, amounts.y},
          Color::green);
}
