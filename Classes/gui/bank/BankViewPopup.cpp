/*
 * Shows a dialog in which a slider and two step buttons set one count, from none up to the number
 * held. Both ways lead through setCount(), which lets the slider limit the value and then draws
 * number and buttons from what the slider holds. The count is reported only on confirmation.
 */
#include "gui/bank/BankViewPopup.h"

#include "engine/widgets/Slider.h"
#include "gui/FormParts.h"
#include "gui/bank/Notes.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

void BankViewPopup::init(const Note& note, int held, std::function<void(int)> chosen) {
    OnTopObjectUtil::init();
    // Shared by the back key and the closing button: the popup goes and chosen is not called.
    const auto refuse = [this] {
        SoundManager::click();
        remove();
    };
    onBack({.released = refuse});
    dim(100);

    const auto board = NineSlice::create("img/dialog.png", {800, 400});
    put(*board, ButtonUtil::createButtonWithImage("img/button/setting_03.png", refuse), {790, 390});
    const auto picture = put(*board, Sprite::create(note.picture), {90, 320});
    picture->setScale(storedScale);
    picture->setRotation(storedRotation);
    addLabel(*board, CFS("bank_so_luong_rut"), {400, 360}, {.scale = 0.75f, .anchor = {0.5f, 1}});
    addLabel(*board, StringUtil::fill(CFS("bank_so_the"), {held}), {30, 40}, {.scale = 0.75f, .anchor = {}});
    addCounter(*board, held);
    FormParts::addButton(*board, CFS("ok"), {400, 50}, [this, chosen = std::move(chosen)] {
        // The count is passed on before remove(), while the popup and its slider are surely still
        // there. At 0 the popup just closes.
        if (slider_->value() > 0) chosen(slider_->value());
        remove();
    });
    openBoard(board);
}

void BankViewPopup::addCounter(Node& board, int held) {
    slider_ = Slider::create("img/bank/popup/thanhcuon.png", "img/bank/popup/soluong_full.png",
                             "img/bank/popup/controcuon.png");
    slider_->setHighest(held);
    slider_->onChange([this](int count) { setCount(count); });
    put(board, slider_, board.size().middle());

    const auto addStep = [&](int step, float x) {
        const auto pressed = [this, step] { setCount(slider_->value() + step); };
        // The buttons start without a picture; setCount() gives them theirs.
        const auto button = put(board, ButtonUtil::createButtonWithImage("", pressed), {x, 200});
        button->setQuick();
        return button;
    };
    minus_ = addStep(-1, 70);
    plus_ = addStep(1, 730);
    count_ = addLabel(board, "", {400, 120}, {.scale = 0.75f});
    // This comes last, as setCount() uses the slider, the label and both buttons.
    setCount(0);
}

void BankViewPopup::setCount(int count) {
    slider_->setValue(count);  // which keeps it within what there is
    // With 3 held, a press on plus at 3 asks for 4, the slider stays at 3, and plus keeps its
    // inactive picture.
    count = slider_->value();
    count_->setText(std::to_string(count));
    minus_->setPictures(count > 0 ? "img/bank/popup/-_on_btn.png" : "img/bank/popup/-_btn.png");
    plus_->setPictures(count < slider_->highest() ? "img/bank/popup/+_on_btn.png"
                                                  : "img/bank/popup/+_btn.png");
}
