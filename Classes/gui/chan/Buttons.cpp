/*
 * Sends the player's moves to the server as small messages with the event under "evt", and decides
 * which buttons can be seen. Each press reads its data at that moment: the picked card, the
 * declarations or the kept offer. init makes all buttons before it calls show, which touches every
 * one of them.
 */
#include "gui/chan/Buttons.h"

#include "gui/table/Seating.h"
#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

// Serves both as index of the picture and as the number of buttons below.
enum Slot { Lower, Upper };
constexpr const char* slotPictures[]{"img/btnChan/chan_0011_btn2_1.png", "img/btnChan/chan_0010_btn2_2.png"};
constexpr float slotWidth = 0.12f;  // of the window's
constexpr float gap = 3;

void send(const json::Object& message) {
    SocketZq::getInstance().sendDataGame(message);
}

}  // namespace

void ChanGameBtn::init(std::function<int()> pickedCard, std::function<std::vector<int>()> takeDeclared) {
    // Each button gets its own copy of pickedCard, since the reference ends with init. Without a
    // picked card the code is 0 and nothing is sent.
    const auto withCard = [&pickedCard](const char* event) {
        return [pickedCard, event] {
            if (const int code = pickedCard()) send({{"evt", event}, {"C", code}});
        };
    };
    draw = addAtEdge(Upper, CFS("text_btn_boc"), [] { send({{"evt", "bc"}}); });
    pass = addAtEdge(Upper, CFS("text_btn_duoi"), [] { send({{"evt", "np"}}); });
    discard = addAtEdge(Lower, CFS("text_btn_danh"), withCard("dc"));
    eat = addAtEdge(Lower, CFS("text_btn_an"), withCard("ac"));
    chiu = addAtEdge(Lower, CFS("text_btn_chiu"), [this] {
        send(chiuOffer_);
        // Hidden at once, so the same offer is not sent by a second press.
        chiu->setVisible(false);
    });

    const auto addOnBoard = [this](float x, const std::string& caption,
                                   std::function<json::Object()> message) {
        const auto button = addButton("img/btnChan/chan_0009_btn1_1.png", caption, [this, message] {
            // The message is built only now, so it holds the declarations as they are when the
            // button is pressed.
            send(message());
            mayDeclare(false);
        });
        button->setPosition(inWindow(.5f, .5f) + Vec2{x * shrinking(), -100});
        button->setScale(shrinking());
        return button;
    };
    autoDeclare = addOnBoard(-150, CFS("text_btn_auto_xuong"), [] { return json::Object{{"evt", "autoX"}}; });
    declare = addOnBoard(150, CFS("text_btn_xuong"), [takeDeclared] {
        return json::Object{{"evt", "fg"}, {"S", takeDeclared()}};
    });
    show(Offer::Nothing);
}

std::shared_ptr<Button> ChanGameBtn::addButton(const char* picture, const std::string& caption,
                                               std::function<void()> pressed) {
    const auto button = put(*this, ButtonUtil::createButton3StateWithImage(picture, std::move(pressed)), {});
    addCaption(*button, caption, 1, "fonts/font.fnt");
    return button;
}

std::shared_ptr<Button> ChanGameBtn::addAtEdge(int slot, const std::string& caption,
                                               std::function<void()> pressed) {
    const auto button = addButton(slotPictures[slot], caption, std::move(pressed));
    const auto [width, height] = button->size();
    const float window = Stage::current().size().width;
    // Only the width follows the window. In a window of 1000 a picture 200 wide gets 0.12 * 1000 /
    // 200 = 0.6.
    button->setScale(slotWidth * window / width, 1);
    const float half = slotWidth * window / 2;
    // With a height of 60 the middles lie at 33 and 96, which leaves a gap of 3 below each button.
    button->setPosition(window - half, gap + height / 2 + static_cast<float>(slot) * (height + gap));
    return button;
}

// Buttons that share a slot never show together: draw and pass above; discard, eat and chiu below.
void ChanGameBtn::show(Offer offer) {
    using enum Offer;
    draw->setVisible(offer == EatOrDraw);
    pass->setVisible(offer == EatOrPass);
    eat->setVisible(offer == EatOrDraw || offer == EatOrPass);
    discard->setVisible(offer == Discard);
    chiu->setVisible(offer == Chiu);
    declare->setVisible(offer == Declare || offer == DeclareOrLeaveIt);
    autoDeclare->setVisible(offer == DeclareOrLeaveIt);
    // A new offer also ends the lock that a sent declaration has set.
    mayDeclare(true);
}

void ChanGameBtn::keepChiu(const json::Value& offer) {
    // Emptied first, or members of an earlier offer would be sent along. The offer has to be a
    // JSON object.
    chiuOffer_ = {};
    for (const auto& member : offer.GetObject())
        chiuOffer_.add(json::text(member.name), json::Object::Part(member.value));
}

void ChanGameBtn::mayDeclare(bool may) {
    declare->setEnabled(may);
    autoDeclare->setEnabled(may);
}
