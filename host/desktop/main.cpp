#include <exception>
#include <iostream>

#include "engine/Actions.h"
#include "engine/Easing.h"
#include "engine/Sprite.h"
#include "engine/Stage.h"
#include "engine/Window.h"

// Until the client opens here: a hand of cards is dealt, turned over and taken back, and a coin jumps by.
int main() try {
    Stage stage({.assets = {FENDRIX_ASSETS}});
    Window window(stage, "Fendrix");

    const auto table = Scene::create();
    const Vec2 middle = stage.size().middle();
    const auto ground = Sprite::create("img/bg_new.png");
    ground->setPosition(middle);
    table->add(ground);

    constexpr int cards = 13;
    for (int i = 0; i < cards; ++i) {
        const std::string face = "img/card/a_" + std::to_string(i + 1) + (i % 2 ? "bich.png" : "co.png");
        const auto card = Sprite::create("img/card/card_back_purple.png");
        const float off = static_cast<float>(i) - (cards - 1) / 2.0f;
        const Vec2 seat = middle + Vec2{off * 62, -off * off * 4};
        const auto show = [card = card.get()](const std::string& picture) {
            return call([card, picture] { card->setPicture(picture); });
        };
        card->setPosition(middle + Vec2{0, 500});
        card->run(forever(sequence(delay(0.1 * i), together(moveTo(0.5, seat), rotateTo(0.5, off * 5)),
                                   delay(1.5 - 0.1 * i), delay(0.05 * i), turnBy(0.2, 90), show(face),
                                   turnBy(0.2, -90), delay(3 - 0.05 * i), moveTo(0.4, middle + Vec2{0, 500}),
                                   show("img/card/card_back_purple.png"), delay(0.5))));
        table->add(card);
    }

    const auto coin = Sprite::create("img/coin.png");
    coin->setPosition(-40, 140);
    coin->run(forever(sequence(jumpTo(3, {1320, 140}, 120, 5), jumpTo(3, {-40, 140}, 120, 5))));
    table->add(coin);

    stage.show(table);
    window.run();
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
