/*
 * Shows each kind of note twice, once to take out and once to put in, and turns the presses into
 * calls on Mail. A deposit sends gold to the player's own name; a withdrawal asks for a count in a
 * popup and then takes that many letters of the kind. A note's index is also its bucket in Mail
 * and its place in counts_, so the three must keep one order. The counts and the total stay blank
 * until reloadSaveGold is called.
 */
#include "gui/bank/Safe.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "gui/bank/BankViewPopup.h"
#include "gui/bank/Notes.h"
#include "gui/mail/Mail.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

constexpr const char* largeFont = "fonts/normal_50.fnt";

const Mails& bucket(std::size_t kind) {
    return *Mail::getInstance().safe()[kind];
}

void deposit(std::int64_t amount) {
    SoundManager::click();
    const User& user = GameManager::getInstance().user;
    if (user.gold < amount) return DialogUtil::showMessageDialog(CFS("not_enought_gold"));
    Mail::sendGold(user.name, amount);
}

}  // namespace

void Safe::init(ShowPopup showPopup) {
    showPopup_ = std::move(showPopup);
    const auto [w, h] = Stage::current().size();
    const auto frame = put(*this, Sprite::create("img/bank/khungthe.png"), {w / 2 - 220, h / 2 - 130});
    // Grows half as fast as the window's width: 0.9 at 1280, 1.025 at 1600.
    frame->setScale((w / 1280 - 1) / 2 + 0.9f);
    for (std::size_t kind = 0; kind < notes.size(); ++kind) addNote(*frame, kind);
    total_ = addLabel(*frame, "", {50, 80}, {.scale = 0.72f, .anchor = {0, 0.5f}, .font = largeFont});

    addLabel(*this, CFS("ket_sat_label"), {w / 2 - 220, 460}, {.scale = 0.8f, .font = largeFont});
    addLabel(*this, CFS("ket_sat_gui"), {across(975), 430},
             {.scale = 0.8f, .anchor = {0.25f, 0.5f}, .font = largeFont});
}

void Safe::addNote(Node& frame, std::size_t kind) {
    const Note& note = notes[kind];
    const auto stored = ButtonUtil::createButtonWithImage(note.picture, [this, kind] { askHowMany(kind); });
    stored->setScale(storedScale);
    stored->setRotation(storedRotation);
    put(frame, stored, note.left);

    const auto [width, height] = stored->size();
    const Vec2 lowerRight{width / 4 - 10, -height / (kind == 0 ? 3 : 4) - 5};
    counts_.push_back(addLabel(frame, "", note.left + lowerRight, {.scale = 0.8f, .color = Color::yellow}));

    // The handler may keep a reference, because notes lives as long as the program.
    put(frame, ButtonUtil::createButtonWithImage(note.picture, [&note] { deposit(note.amount); }),
        note.right);
}

void Safe::reloadSaveGold() {
    for (std::size_t kind = 0; kind < notes.size(); ++kind) {
        counts_[kind]->setText(std::to_string(bucket(kind).size()));
        counts_[kind]->setVisible(!bucket(kind).empty());
    }
    total_->setText(StringUtil::fill(CFS("ket_sat_bank_total"), {Mail::getInstance().getTotalGold()}));
}

void Safe::askHowMany(std::size_t kind) {
    // Counted at the press, as the label may be older than the bucket.
    const int held = static_cast<int>(bucket(kind).size());
    if (held == 0) return DialogUtil::showMessageDialog(CFS("bank_not_have_gold_type"));
    showPopup_(make<BankViewPopup>(notes[kind], held,
                                   whileAlive(this, [this, kind](int count) { withdraw(kind, count); })));
}

// A list that came while he chose may have left fewer.
void Safe::withdraw(std::size_t kind, std::size_t count) {
    // A copy, so that the cut leaves the bucket itself alone. With 5 asked for and 3 left, 3 are
    // taken; without the min, resize would append empty letters.
    Mails letters = bucket(kind);
    letters.resize(std::min(count, letters.size()));
    Mail::getInstance().take(letters);
    reloadSaveGold();
}
