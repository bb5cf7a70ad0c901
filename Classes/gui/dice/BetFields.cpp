/*
 * Builds the betting fields from a Look and keeps the amounts on them up to date. A field gets two
 * labels and either a button or a bare touch area; both kinds report through touched, which has to
 * be set before the first tap. The place in the list, counted from 1, is the field's number both
 * for touches and for the bets that show() looks up, so the order in the Look matters.
 */
#include "gui/dice/BetFields.h"

#include "util/ButtonUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr int chipsZ = 1, amountsZ = 2;

void write(Label& label, std::int64_t amount, float scale, const Rect& box) {
    constexpr float rim = 2;
    const std::string text = amount > 0 ? StringUtil::formatMoneyNumber(static_cast<double>(amount)) : "";
    // Most calls change few fields; an equal text has the same size as before and needs no new
    // fitting.
    if (text == label.text()) return;
    label.setText(text);
    scaleToFit(label, scale, box.width - 2 * rim);
}

}  // namespace

void BetFields::init(const Look& look) {
    setQuick();  // a bet is made of many taps
    totalScale_ = look.total.scale;
    ownScale_ = look.own.scale;
    chips_ = put(*this, Node::create(), {}, chipsZ);
    for (const Field& field : look.fields) {
        const auto label = [&](const Amount& amount, float edge, float inwards) {
            // inwards is -1 from the top edge and 1 from the bottom. In a box from y 100 to 200,
            // an inset of 20 at scale 1 puts the total at 180 and the player's own amount at 120.
            const Vec2 at{field.box.middle().x, edge + inwards * amount.inset * field.scale};
            const auto made = put(*this, Label::create("", amount.font), at, amountsZ);
            made->setColor(amount.color);
            return made;
        };
        fields_.push_back({field.box, field.scale, label(look.total, field.box.top(), -1),
                           label(look.own, field.box.y, 1)});
        // Taken after the push, so the first field gets number 1.
        addTouch(field, static_cast<int>(fields_.size()));
    }
}

void BetFields::addTouch(const Field& field, int number) {
    if (field.picture) {
        const auto button =
            ButtonUtil::createButtonWithImage(field.picture, [this, number] { touched(number); });
        // The width decides: a picture 200 wide in a box of 150 is scaled to 0.75, and its height
        // follows.
        const float scale = field.box.width / button->size().width;
        put(*this, button, field.box.middle())->setScale(scale);
        // In front of the chips, which would hide them.
        put(*this, Label::create(field.odds, "fonts/normal_50.fnt"), field.box.middle() + Vec2{0, 3 * scale},
            amountsZ)
            ->setScale(0.95f * scale);
        return;
    }
    const auto area = put(*this, Node::create(), {field.box.x, field.box.y});
    area->setSize(field.box.size());
    // area is captured as a plain pointer, because a shared one in its own handler would keep the
    // node alive for good.
    area->onTouch({.began = [this, number, area = area.get()](const Touch& touch) {
        if (!area->contains(touch.point)) return false;
        touched(number);
        return true;
    }});
}

void BetFields::show(const rules::Bets& all, const rules::Bets& own) {
    for (int number = 1; const Shown& field : fields_) {
        write(*field.total, rules::amountOn(all, number), totalScale_ * field.scale, field.box);
        write(*field.own, rules::amountOn(own, number), ownScale_ * field.scale, field.box);
        ++number;
    }
}
