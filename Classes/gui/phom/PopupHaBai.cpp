/*
 * Builds a dialog with two choices and turns each way out of it into one of two results. Laying
 * down by hand calls choseByHand and sends nothing; the other ways meet in sendHaBaiTuDong(),
 * which tells the server and closes the popup. Two timers see to it that an unanswered popup
 * doesn't stay.
 */
#include "gui/phom/PopupHaBai.h"

#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"
#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"

namespace {

constexpr Size board{700, 450};
constexpr double patience = 10;  // s
constexpr const char* font = "fonts/normal_40.fnt";

}  // namespace

void PhomPopupHaBai::init(std::function<void()> choseByHand, std::function<bool()> handIsOver) {
    Layer::init();
    const Vec2 middle = size().middle() + Vec2{0, 50};  // above the ranks of the own hand
    put(*this, NineSlice::create("img/dialog.png", board), middle)->onTouch({});

    const auto addChoice = [this](const std::string& text, Vec2 at) {
        const auto words = put(*this, Label::create(text, font), at + Vec2{50, 5});
        words->setAnchor(0, .5f);
        const auto box = put(*this, tickBox(), at);
        // A touch on the words counts as a click on their box.
        words->onTouch({.ended = [&box = *box](const Touch&) { box.click(); }});
        return box;
    };
    automatic = addChoice(CFS("ha_bai_tu_dong"), middle + Vec2{-256, 108});
    byHand = addChoice(CFS("ha_bai_bang_tay"), automatic->position() - Vec2{0, 120});
    automatic->setSelected(true);
    // Each box sets the other to the opposite, so unticking one ticks the other and one choice is
    // always made.
    automatic->onChange([this](bool selected) { byHand->setSelected(!selected); });
    byHand->onChange([this](bool selected) { automatic->setSelected(!selected); });

    ok = put(*this, UIButtonUtil::create("img/button/btn1.png"), middle - Vec2{0, 0.35f * board.height});
    ok->setScale(1.2f, 1);
    put(*this, Label::create(CFS("ok"), font), ok->position() + Vec2{0, 5});
    ok->onClick([this, choseByHand = std::move(choseByHand)] {
        if (automatic->selected()) return sendHaBaiTuDong();
        // The callback runs before the popup goes, since it is kept in the handler of a button
        // that belongs to the popup.
        choseByHand();
        remove();
    });

    cross = UIButtonUtil::create("img/button/setting_03.png");
    put(*this, cross, middle + board.middle() - (cross->size() * 1.6f).middle());
    cross->onClick([this] { sendHaBaiTuDong(); });
    onBack({.released = [this] { sendHaBaiTuDong(); }});

    after(patience, [this] { sendHaBaiTuDong(); });
    // The end of the hand isn't announced to the popup, so it asks twice a second.
    every(0.5, [this, handIsOver = std::move(handIsOver)] {
        if (handIsOver()) sendHaBaiTuDong();
    });
}

void PhomPopupHaBai::sendHaBaiTuDong() {
    SocketZq::getInstance().sendDataGame({{"evt", "autod"}});
    remove();
}
