/*
 * Shows a question about a side bet that another player offers, and sends the answer if it is yes.
 * init() builds the dialog with an empty question, so setData() has to follow before it can be
 * answered: it keeps the offer that accept() sends back. The no button, the cross and the back key
 * just close it.
 */
#include "gui/pokdeng/ConfirmBienGioiView.h"

#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {
constexpr const char* font = "fonts/normal_30.fnt";
constexpr float textWidth = 520;
}  // namespace

void ConfirmBienGioiView::init() {
    OnTopObjectUtil::init();
    dim(120, 0.3);
    const auto close = [this] { remove(); };
    onBack({.released = close});

    const Vec2 middle = size().middle();
    const auto board = put(*this, Sprite::create("img/createtable/dialog.png"), middle);
    board->setScale(0.7f);
    // Measured after the scaling and from the bounding box, so the buttons and the cross fit the
    // board as it is seen.
    const Vec2 corner = board->boundingBox().size().middle();
    addLabel(*this, CFS("gameplay_pokdeng_bg_title"), middle + Vec2{0, 140}, {.scale = 1, .font = font});
    question_ = addLabel(*this, "", middle, {.scale = 1, .font = font});

    const auto addAnswer = [&](const char* caption, float x, std::function<void()> pressed) {
        const auto button = ButtonUtil::createButtonWithImage("img/pokdeng/btn2.png", std::move(pressed));
        // Places the button's middle one button height above the board's lower edge.
        addCaption(*put(*this, button, middle + Vec2{x, button->size().height - corner.y}), CFS(caption), 1,
                   font);
    };
    addAnswer("gameplay_pokdeng_btn_cancelBg", -100, close);
    addAnswer("gameplay_pokdeng_btn_acceptBg", 100, [this] { accept(); });
    put(*this, ButtonUtil::createButtonWithImage("img/setting/close.png", close),
        middle + corner - Vec2{28, 25})
        ->setScale(0.7f);
}

void ConfirmBienGioiView::setData(const SideBet& offer) {
    offer_ = offer;
    // The text names whichever of the two players isn't the own one. It is fitted to the width
    // afterwards, and anew for each offer, as names and amounts differ in length.
    question_->setText(
        sideBetText(offer.opponentOf(GameManager::getInstance().user.name), ":  \n", offer.amount, " \n"));
    scaleToFit(*question_, 1, textWidth);
}

void ConfirmBienGioiView::accept() {
    // The names change places against the offer: its second is sent as "N" and its first as "NN".
    const json::Object answer{{"OK", true},
                              {"N", offer_.second},
                              {"NN", offer_.first},
                              {"result", 0},
                              {"M", static_cast<std::int64_t>(offer_.amount)}};
    SocketZq::getInstance().sendDataGame({{"evt", "bgf"}, {"data", answer}});
    remove();
}
