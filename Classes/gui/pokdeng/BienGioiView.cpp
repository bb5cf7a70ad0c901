/*
 * Shows a small board of five amounts beside a player and sends the one that is pressed. The
 * node's name is the other player's name: init() stores it, sendData() sends it, and the table
 * finds the seat of an open board by it.
 */
#include "gui/pokdeng/BienGioiView.h"

#include <algorithm>

#include "engine/scene/Sprite.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

void BienGioiView::init(const std::string& to, std::int64_t stake, Vec2 seat) {
    setName(to);
    const auto board = put(*this, Sprite::create("img/pokdeng/bgbiengioi.png"), {});
    board->onTouch({});
    const Vec2 corner = board->size().middle();

    constexpr float gap = 6;
    for (int i = 0; i < 5; ++i) {
        // With a stake of 100 the buttons offer 200, 400, 600, 800 and 1000.
        const std::int64_t amount = 2 * (i + 1) * stake;
        const auto button =
            ButtonUtil::createButtonWithImage("img/pokdeng/btn1.png", [this, amount] { sendData(amount); });
        addCaption(*button, StringUtil::formatNewMoneyNumber(static_cast<double>(amount)), 0.8f);
        const float height = button->size().height;
        // The board's middle is the origin, so its lower edge is at -corner.y. The smallest amount
        // stands a gap above that edge, and each further one a button and a gap higher.
        put(*this, button, {-10, gap + height / 2 - corner.y + i * (height + gap)});
    }
    const auto close =
        put(*this, ButtonUtil::createButtonWithImage("img/setting/close.png", [this] { remove(); }), corner);
    close->setScale(0.7f);
    onBack({.released = [this] { remove(); }});

    const Size window = Stage::current().size();
    // The cross is centred on the upper right corner and sticks out by half its size, so more room
    // is kept there than at the left and below. If half the board is 150 wide and half the cross
    // 20, x stays between 150 and the window's width less 170.
    const Vec2 reach = corner + close->boundingBox().size().middle();
    setPosition(std::clamp(seat.x, corner.x, window.width - reach.x),
                std::clamp(seat.y, corner.y, window.height - reach.y));
}

void BienGioiView::sendData(std::int64_t amount) {
    SocketZq::getInstance().sendDataGame(
        {{"evt", "bg"}, {"N", GameManager::getInstance().user.name}, {"NN", name()}, {"M", amount}});
    remove();
}
