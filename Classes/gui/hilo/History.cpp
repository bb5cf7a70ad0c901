/*
 * Keeps the last throws in a queue and shows them twice: as totals on a strip, oldest first, and
 * as dice on a sliding panel, newest first. New throws come in through set() or addHistory(), pass
 * remember(), which sifts them and drops the oldest, and then show() fills in the labels and
 * sprites that init() made once. The panel hangs in a clip shaped like the strip, so it seems to
 * come out from behind it.
 */
#include "gui/hilo/History.h"

#include "engine/scene/Actions.h"
#include "engine/scene/ClipNode.h"
#include "gui/dice/Fit.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr const char* stripPicture = "img/Hilo_new/history/result.png";
constexpr std::size_t totalsInRow = 8;
constexpr float handle = 40;     // of the panel, which always looks out
constexpr float drawnOut = 399;  // eight throws show then

std::shared_ptr<Sprite> onCorner(const char* picture, float anchorY) {
    const auto sprite = Sprite::create(picture);
    sprite->setAnchor(0, anchorY);
    return sprite;
}

std::string diePicture(int face) {
    return StringUtil::fill("img/hilo/dice/%d.png", {face});
}

void writeTotal(Label& label, const rules::Dice& dice) {
    constexpr Color rarest{40, 195, 235}, big{250, 240, 40};
    const int total = rules::total(dice);
    label.setText(std::to_string(total));
    // 3 and 18 are tested first, or 18 would pass for a big one. 11 to 17 are big, and 4 to 10
    // stay white.
    label.setColor(total == 3 || total == 18 ? rarest : total > 10 ? big : Color::white);
}

}  // namespace

void HiloHistories::init() {
    setScale(shrunk(1));
    const auto clip = put(*this, ClipNode::create(onCorner(stripPicture, 0)), {});
    // Inverted, the clip hides the panel where the strip's picture is and shows it everywhere
    // else.
    clip->setInverted(true);
    strip_ = put(*this, onCorner(stripPicture, 0), {});
    // It is anchored at its top left corner, so its y is the height of its top edge.
    panel_ =
        put(*clip, onCorner("img/Hilo_new/history/historyfull.png", 1), {10, strip_->size().height + handle});
    arrow_ = put(*panel_, onCorner("img/Hilo_new/history/downuporiented.png", 1),
                 {10, panel_->size().height - 10});
    addTotals();
    addSets();
    // Without throws this hides all the labels and sets just made.
    show();
    onTouch({.began = [this](const Touch& touch) { return touched(fromScene(touch.point)); }});
}

// In rows from right to left, from the bottom up.
void HiloHistories::addTotals() {
    const Vec2 first{strip_->size().width - 25, strip_->size().height / 6};
    for (std::size_t i = 0; i < totals_.size(); ++i) {
        // The tenth after the first (i = 10) is in column 2 of row 1, so it lies 103 left of the
        // first and 40 above it.
        const Vec2 cell{static_cast<float>(i % totalsInRow), static_cast<float>(i / totalsInRow)};
        totals_[i] = addLabel(*strip_, "", first + Vec2{-51.5f * cell.x, 40 * cell.y}, {.scale = 1});
    }
    newest_ = put(*strip_, Sprite::create("img/Hilo_new/history/thelast.png"), {});
}

void HiloHistories::addSets() {
    for (float y = panel_->size().height - 20; Set & set : sets_) {
        const auto row = put(*panel_, Node::create(), {40, y});
        set.total = addLabel(*row, "", {}, {.scale = 0.8f});
        set.total->setAnchor(0, 0.5f);
        for (float x = 40; auto& die : set.dice) {
            die = put(*row, Sprite::create(diePicture(1)), {x, 0});
            die->setAnchor(0, 0.5f);
            die->setScale(0.3f);
            x += 42;
        }
        y -= 56;
    }
}

// What shows of the panel takes the touch: a field may lie under it.
bool HiloHistories::touched(Vec2 point) {
    const float strip = strip_->size().height;
    // The panel's box also covers the part hidden behind the strip, so points lower than the
    // strip's top are turned away first.
    if (point.y < strip || !panel_->boundingBox().contains(point)) return false;
    open_ = !open_;
    arrow_->setFlippedY(open_);
    // The top edge goes to 40 above the strip when closed and to 439 when open.
    panel_->run(moveTo(1, {panel_->position().x, strip + handle + (open_ ? drawnOut : 0)}));
    return true;
}

void HiloHistories::set(const std::vector<rules::Dice>& throws) {
    throws_.clear();
    for (const rules::Dice& dice : throws) remember(dice);
    show();
}

void HiloHistories::addHistory(const rules::Dice& dice) {
    remember(dice);
    show();
}

void HiloHistories::remember(const rules::Dice& dice) {
    if (!rules::isThrow(dice)) return;
    // Never more throws than labels, so an index into the queue is also one into totals_.
    if (throws_.size() == totals_.size()) throws_.pop_front();
    throws_.push_back(dice);
}

std::vector<int> HiloHistories::totals() const {
    std::vector<int> all;
    for (const rules::Dice& dice : throws_) all.push_back(rules::total(dice));
    return all;
}

void HiloHistories::show() {
    const std::size_t count = throws_.size();
    for (std::size_t i = 0; i < totals_.size(); ++i) {
        totals_[i]->setVisible(i < count);
        if (i < count) writeTotal(*totals_[i], throws_[i]);
    }
    newest_->setVisible(count > 0);
    if (count > 0) newest_->setPosition(totals_[count - 1]->position());

    for (std::size_t age = 0; age < sets_.size(); ++age) {
        const Set& set = sets_[age];
        set.total->parent()->setVisible(age < count);
        // Leaving here also keeps the unsigned index below from wrapping round. With 5 throws, age
        // 0 reads number 4, the newest, and age 4 reads number 0.
        if (age >= count) continue;
        const rules::Dice& dice = throws_[count - 1 - age];
        writeTotal(*set.total, dice);
        for (std::size_t i = 0; i < dice.size(); ++i) set.dice[i]->setPicture(diePicture(dice[i]));
    }
}
