/*
 * Lays out the roulette's betting bar and keeps the chosen chip and whether all is to be bet. The
 * same chip buttons serve two pages: types up to pageSize are the small chips, those above it the
 * large ones. choose() sets the type and repaints the buttons, and the arrows and suit() reach it
 * through turnTo(). Undo, clear, bet again and spin are passed on to the caller's functions.
 */
#include "gui/roulette/ChipBar.h"

#include "engine/scene/Skeleton.h"
#include "gui/roulette/RouletteBets.h"
#include "gui/roulette/RouletteParts.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"

namespace {
constexpr std::array chipSlots{0.579f, 0.651f, 0.725f, 0.798f};
constexpr std::int64_t largeChipsFrom = 1'000'000;
}  // namespace

void ChipBar::init(Calls calls) {
    Sprite::init("img/Roulette/thanh bar dat cuoc.png");
    undo_ = addButton("img/Roulette/button_undo.png", 0.28f, std::move(calls.undo));
    clear_ = addButton("img/Roulette/button_clear.png", 0.36f, std::move(calls.clear));
    reBet_ = addButton("img/Roulette/button_rebet.png", 0.44f, std::move(calls.reBet));
    undo_->setQuick();
    addButton("img/Roulette/button next back.png", 0.52f, [this] { turnTo(false); })->setQuick();
    addButton("img/Roulette/next.png", 0.86f, [this] { turnTo(true); })->setQuick();
    for (int slot = 0; slot < pageSize; ++slot) {
        chips_[slot] = addButton(RouletteBets::kind(slot + 1).pale, chipSlots[slot], [this, slot] {
            setAllIn(false);
            // Reads type_ at the tap, so a button picks the chip of the page then shown. With four
            // to a page, the first slot gives 1 on the small page and 5 on the large one.
            choose((type_ > pageSize ? pageSize : 0) + slot + 1);
        });
        chips_[slot]->setQuick();
        chips_[slot]->setScale(0.6f);
    }
    choose(type_);

    allInButton_ =
        put(*this, ButtonUtil::createButtonWithImage("img/Roulette/betAll.png", [this] { setAllIn(true); }),
            partsOf(*this, {0.88f, 1.8f}));
    // Must wait until allInButton_ exists, as it scales and colours that button.
    setAllIn(false);

    spin_ = addButton("img/Roulette/button_spin.png", 0.94f, std::move(calls.spin));
    putScaled(*this, rouletteLabel(CFS("spin")), partsOf(*this, {0.94f, 0.52f}), 0.8f);
    const auto glow =
        Skeleton::create("img/Roulette/spine/skeleton.json", "img/Roulette/spine/skeleton.atlas");
    glow->play("animation", true);
    glow_ = put(*spin_, glow, partsOf(*spin_, {0.5f, -1.8f}));
}

std::shared_ptr<Button> ChipBar::addButton(const char* picture, float x, std::function<void()> call) {
    const auto button = ButtonUtil::createButton3StateWithImage(picture, [call = std::move(call)] {
        playClick();
        call();
    });
    return put(*this, button, partsOf(*this, {x, 0.5f}));
}

void ChipBar::offer(Offer offer) {
    clear_->setEnabled(offer.clear);
    reBet_->setEnabled(offer.reBet);
    // Undo goes with spin: both are offered, and the glow shown, under the same condition.
    undo_->setEnabled(offer.spin);
    spin_->setEnabled(offer.spin);
    glow_->setVisible(offer.spin);
}

void ChipBar::suit(std::int64_t gold) {
    // Exactly 1,000,000 already opens the large chips.
    turnTo(gold >= largeChipsFrom);
}

void ChipBar::setAllIn(bool on) {
    allIn_ = on;
    allInButton_->setScale(on ? 1 : 0.8f);
    allInButton_->setColor(on ? Color::white : Color::grey);
}

// Another page opens with its second chip.
void ChipBar::turnTo(bool large) {
    // If the page is already right, the player's chosen chip stays as it is.
    if (large != (type_ > pageSize)) choose(large ? pageSize + 2 : 2);
}

void ChipBar::choose(int type) {
    type_ = type;
    // Starts one before the page's first type, as the loop counts up before use. With four to a
    // page, type 6 starts at 4, the buttons show 5 to 8, and only the second gets the bright
    // picture instead of the pale one.
    int shown = type > pageSize ? pageSize : 0;
    for (const auto& chip : chips_) {
        const RouletteBets::Kind& kind = RouletteBets::kind(++shown);
        chip->setPictures(shown == type ? kind.picture : kind.pale);
    }
}
