#include "gui/xocdia/XocDiaBets.h"

#include <utility>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "network/SocketZq.h"
#include "rules/CoinBowl.h"
#include "state/GameManager.h"
#include "util/SoundManager.h"

void XocDiaBets::betXocDia(const std::string& amount, const std::string& area) {
    SocketZq::getInstance().sendDataGame({{"evt", "bet"}, {"M", amount}, {"N", area}});
}

std::shared_ptr<Sprite> XocDiaBets::chip(const PicturePtr& picture, Vec2 at) {
    auto chip = Sprite::create(picture);
    chip->setScale(0.4f);
    chip->setPosition(at);
    if (const auto table = table_.lock()) table->add(chip, 9);
    return chip;
}

void XocDiaBets::datcuoc_xocdia(Vec2 area, std::int64_t amount) {
    SoundManager::playSFX("sounds/nemxu.mp3");
    for (const int kind : rules::chipsShown(amount, GameManager::getInstance().chipValues)) {
        const auto thrown =
            chip(Pictures::get("img/xocdia/" + std::to_string(kind + 1) + ".png"), player_->seatPosition);
        const auto scatter = [] { return static_cast<float>(35 - Random::below(70)); };
        const Vec2 place{area.x + scatter(), area.y + scatter()};
        thrown->run(moveTo(0.1 + 0.05 * Random::below(4), place));
        chips_.push_back(thrown);
    }
}

void XocDiaBets::finishXocDia(std::int64_t amountWon, std::int64_t gold) {
    player_->gold = gold;
    player_->goldEffec(amountWon);
    auto chips = std::exchange(chips_, {});
    if (amountWon < 1) {
        for (const auto& lost : chips) lost->run(sequence(delay(1), fadeOut(0.5), removeSelf()));
        return;
    }
    // The winnings are as many chips again, from the same places.
    for (std::size_t i = 0, staked = chips.size(); i < staked; ++i)
        chips.push_back(chip(chips[i]->picture(), chips[i]->position()));
    double wait = 1;
    for (const auto& won : chips) {
        won->run(sequence(delay(wait), moveTo(0.3, player_->seatPosition - Vec2{0, 60}), fadeOut(0.3),
                          removeSelf()));
        wait += 0.1;
    }
}

void XocDiaBets::huycuoc() {
    for (const auto& back : std::exchange(chips_, {}))
        back->run(sequence(moveTo(0.1, player_->seatPosition), removeSelf()));
}
