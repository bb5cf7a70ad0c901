/*
 * Plays the result of a hand from a timetable that is booked in one go: init gets the list of
 * scores from the rules, and plan turns each score into steps on the shared clock. The member end_
 * marks how far the time is booked; then() counts from it, and init moves it on by the length that
 * plan returns. The steps run after these calls have returned, so they copy what they need of a
 * score. Hands they read from hands_, whose order must stay as it is because the scores point into
 * it by index.
 */
#include "gui/capsasusun/Showdown.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/Skeleton.h"
#include "gui/capsasusun/Effects.h"
#include "gui/table/Seating.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

using Hand = CapsaSusunShowdown::Hand;

constexpr int bottom = 0, top = 2;
// Capsa Susun has rows of 3, 5 and 5 cards, so they take the indices 0 to 2, 3 to 7 and 8 to 12.
constexpr int middleCards[]{1, 5, 10};  // of the rows
constexpr Vec2 figuresFoot{0, -180};    // from the middle of the cards that they hover over

// By place: from the seat, but at the bottom from the cards. The own seat moves towards the left one when
// somebody comes back to a hand.
constexpr Vec2 foulSigns[]{{205, -138}, {-125, -135}, {0, -310}, {125, -135}};
// The first belongs to rules::firstSpecial; the order has to follow the numbers of the rules.
constexpr const char* specialFigures[]{"3sanh", "3thung", "6doi", "sanhrong", "donghoa", "sanhrongdonghoa"};
// In the order of rules::rowType, which counts from 1: 1 is highcard, 9 is straight_flush.
constexpr const char* rowPictures[]{"highcard", "pair",      "two_pairs",      "three_of_a_kind", "straight",
                                    "flush",    "fullhouse", "four_of_a_kind", "straight_flush"};

// A tank stands so far from the middle of the shooter's cards. By his place and the target's; with two
// targets it stands as if he aimed at himself.
constexpr struct Stand {
    // Shrinks with the window, while the rotation does not. For a shooter at the bottom who aims
    // at the top, stands[0][2] gives a tank 180 below his cards, not turned.
    Vec2 at;
    float rotation;
} stands[4][4]{
    {{{0, -250}, 0}, {{-120, -180}, 45}, {{0, -180}, 0}, {{120, -180}, -45}},
    {{{180, 50}, -120}, {{150, -100}, -90}, {{180, -200}, -70}, {{180, -50}, -90}},
    {{{0, 200}, 180}, {{-150, 110}, 110}, {{0, 250}, 180}, {{150, 110}, -110}},
    {{{-180, 50}, 120}, {{-180, -50}, 90}, {{-180, -200}, 70}, {{-150, -100}, 90}},
};

// With two targets, by the one that is spared. Places are counted on from the shooter's.
constexpr struct Volley {
    const char* track;
    struct {
        int target;
        // Seconds from the beginning of the shots. The sound starts 0.3 earlier, so a smaller
        // number than that would book it before the tank comes.
        double hits;
    } shots[2];
} volleys[]{{"traithang", {{2, 0.8}, {3, 1.7}}},
            {"traiphai", {{3, 1.2}, {1, 2.5}}},
            {"phaithang", {{2, 0.8}, {1, 1.7}}}};

// A negative number brings its own minus, and 0 becomes "+0".
std::string withSign(int points) {
    return (points < 0 ? "" : "+") + std::to_string(points);
}

// The new side shows from the beginning.
void flip(CardSprite& card, int code) {
    card.show(code);
    card.run(sequence(turnTo(0.1, 90), turnTo(0.1, 0)));
}

}  // namespace

void CapsaSusunShowdown::init(std::vector<Hand> hands, HandClock& clock) {
    hands_ = std::move(hands);
    // Held weakly, so the showdown does not keep the clock alive. The clock has to exist as long
    // as steps are being booked.
    clock_ = std::static_pointer_cast<HandClock>(clock.shared_from_this());
    totals_.resize(hands_.size());
    totalLabels_.resize(hands_.size());

    playFigure(*this, "waiting_game", inWindow(.5f, .25f), {.stays = 1.5});
    then(1.5, [this] {
        for (const Hand& hand : hands_)
            for (const CardPtr& card : hand.sprites)
                if (hand.own) flip(*card, CardSprite::faceDown);
    });
    // Set only after the opening step is booked, as then() adds end_ to its seconds: the own cards
    // turn at 1.5, and the first score begins at 3.5.
    end_ = 3.5;
    for (const rules::RowScore& score :
         rules::rowScores(std::vector<rules::RowsHand>(hands_.begin(), hands_.end())))
        end_ += plan(score);
    end_ += 1;
}

// Books a step but leaves end_ alone, so several steps of one score can share the same beginning.
// The steps hold a bare this, hence whileAlive.
void CapsaSusunShowdown::then(double seconds, HandClock::Step step) {
    clock_.lock()->show(end_ + seconds, whileAlive(this, std::move(step)));
}

double CapsaSusunShowdown::plan(const rules::RowScore& score) {
    const auto forEach = [this](double seconds, std::function<void(int, const Hand&)> step) {
        // The step moves into the booked one, because forEach and its arguments are gone when the
        // clock calls it.
        then(seconds, [this, step = std::move(step)] {
            for (int i = 0; const Hand& hand : hands_) step(i++, hand);
        });
    };
    // Has its own copy of the losers, since it is itself copied into steps that outlive the score.
    const auto hasLost = [losers = score.losers](int hand) { return rules::holds(losers, hand); };

    switch (score.kind) {
        case rules::RowScore::Specials:
            forEach(0, [this, score](int i, const Hand& hand) {
                if (!hand.isCommon()) showSpecialHand(hand);
                // If nobody has points from specials, no totals appear yet. If one has, everybody
                // gets a total, even "+0".
                if (std::ranges::any_of(score.points, std::identity())) addPoints(i, score.points[i]);
            });
            return 2;
        case rules::RowScore::Row:
            then(0, [] { SoundManager::playSFX("sounds/chiabai.mp3"); });
            forEach(0, [this, score, hasLost](int i, const Hand& hand) {
                if (hand.isCommon()) showRow(hand, score.row, !hasLost(i));
            });
            // By now the cards are back: showRow takes 0.3 to spread them, 1 to show them and 0.2
            // to return them.
            forEach(1.5, [this, score](int i, const Hand& hand) {
                if (!hand.isCommon()) return;
                addPoints(i, score.points[i]);
                // The points include the base, so the rest is the bonus: 9 points with a base of 3
                // leave 6.
                if (hand.own) showOwnPoints(hand, score.row, score.base[i], score.points[i] - score.base[i]);
            });
            return score.row < 3 ? 3.5 : 2.5;
        case rules::RowScore::Sweep:
            forEach(0, [this, hasLost](int i, const Hand& hand) {
                if (hasLost(i))
                    playFigure(*this, "sap_ca_lang", hand.places.middle + figuresFoot * shrinking(),
                               {.stays = 3.5});
            });
            forEach(3, [this, score](int i, const Hand&) { addPoints(i, score.points[i]); });
            return 3.5;
        case rules::RowScore::Shot:
            return planShots(score);
    }
    return 0;
}

double CapsaSusunShowdown::planShots(const rules::RowScore& score) {
    const Hand& shooter = hands_[score.winner];
    // How many places the target is further round the table, 1 to 3. Adding 4 keeps it from being
    // negative: from place 3 to place 1 it is (1 - 3 + 4) % 4 = 2.
    const auto counted = [&](int hand) { return (hands_[hand].place - shooter.place + 4) % 4; };
    const auto shoot = [&](int target, double hits) {
        then(hits - 0.3, [] { SoundManager::playSFX("sounds/capsasusun/shoot_main2.mp3"); });
        // A target's points are negative here, and the shooter gains what that target loses: -6
        // gives him +6. With two targets he is paid at each hit.
        then(hits, [this, winner = score.winner, target, points = -score.points[target]] {
            explode(winner, target, points);
        });
    };
    const auto bringTank = [&](int aim, FigureLook look) {
        then(0, [this, stand = stands[shooter.place][aim], middle = shooter.places.middle, look] {
            playFigure(*this, "xetank", middle + stand.at * shrinking(), look)->setRotation(stand.rotation);
        });
    };

    if (score.losers.size() == 1) {
        bringTank(hands_[score.losers[0]].place, {.stays = 2, .track = "thang"});
        shoot(score.losers[0], 0.8);
        return 2;
    }
    // The three others count 1 + 2 + 3 = 6 together, so what two losers leave of it is the one
    // spared. Losers at 2 and 3 leave 1, which picks volleys[0], whose shots go to 2 and then 3.
    const int spared = 1 + 2 + 3 - counted(score.losers[0]) - counted(score.losers[1]);
    const Volley& volley = volleys[spared - 1];
    bringTank(shooter.place, {.stays = 3.5, .track = volley.track});
    // The volley names counted places, while explode needs an index of hands_, so the loser at
    // that place is looked up.
    for (const auto& [target, hits] : volley.shots)
        shoot(*std::ranges::find(score.losers, target, counted), hits);
    return 3.8;
}

void CapsaSusunShowdown::showSpecialHand(const Hand& hand) {
    for (int i = 0; const CardPtr& card : hand.sprites) flip(*card, hand.cards[i++]);
    SoundManager::playSFX(hand.foul ? "sounds/binhlung.mp3" : "sounds/maubinh.mp3");
    // Comes before the special number: a foul hand shows its sign and no figure.
    if (hand.foul) {
        const Vec2 sign = foulSigns[hand.place];  // seats keep their height in every window
        const Vec2 from = hand.place == bottom ? hand.places.middle : hand.seat;
        playFigure(*this, "binhlung", from + Vec2{sign.x * shrinking(), sign.y});
    } else if (rules::isSpecialNumber(hand.special)) {
        const std::string name = specialFigures[hand.special - rules::firstSpecial];
        if (hand.own)
            playFigure(*this, name, inWindow(.5f, .25f));
        else
            playFigure(*this, "individual/" + name, hand.places.cards[middleCards[1]].at,
                       {.scale = hand.places.scale * 5 / 3});
    }
}

// The row gathers, spreads out before the others for a second, and goes back open.
void CapsaSusunShowdown::showRow(const Hand& hand, int row, bool unbeaten) {
    // At the top the first row comes down, clear of the window's edge.
    const Vec2 middle = hand.places.cards[middleCards[row == 1 && hand.place == top ? 1 : row - 1]].at;
    const Size card = hand.sprites.front()->size();
    // Neighbours stand a little less than half a card apart, so they overlap. With five cards the
    // offsets run from -2 to 2 steps around the middle.
    const float step = (card.width - 2) / 2 * hand.places.scale;
    const int first = rules::firstPlace(row), length = rules::rowLength(row);
    for (int i = first; i < first + length; ++i) {
        CardSprite* const sprite = hand.sprites[i].get();
        const Vec2 shown = middle + Vec2{step * static_cast<float>(i - first - length / 2), 0};
        const int z = sprite->z();
        sprite->show(hand.cards[i]);
        // Lifts the whole row above the other cards and keeps the order within it. The last action
        // restores the old z.
        sprite->setZ(z + rules::cardsInRows);
        sprite->run(sequence(together(sequence(moveTo(0.1, middle), moveTo(0.2, shown)), rotateTo(0.3, 0)),
                             delay(1), hand.places.cards[i].flight(0.2),
                             call([sprite, z] { sprite->setZ(z); })));
    }

    const auto type = static_cast<int>(rules::rowType(rules::cardsOfRow(hand.cards, row)));
    const std::string picture =
        "img/capsasusun/text/" + std::string(rowPictures[type - 1]) + (unbeaten ? "_3.png" : "_4.png");
    // Under its cards' ranks, and above his points.
    const auto name =
        put(*this, Sprite::create(picture), middle - Vec2{0, 0.18f * card.height * hand.places.scale});
    name->setScale(0.5f * shrinking());
    name->run(
        sequence(scaleTo(0.3, 1.2f * shrinking()), scaleTo(0.2, shrinking()), delay(1.5), removeSelf()));
}

// A loss is shown as one sum, anything else as base and bonus: 3 and 6 give "+3 (+6)", -1 and -3
// give "-4". All rows use the same x, right of the first row, so the numbers form a column.
void CapsaSusunShowdown::showOwnPoints(const Hand& hand, int row, int base, int bonus) {
    const bool lost = base + bonus < 0;
    std::string text = withSign(lost ? base + bonus : base);
    if (!lost && bonus != 0) text += " (" + withSign(bonus) + ')';
    const auto& cards = hand.places.cards;
    const Vec2 at{cards[2].at.x + 1.5f * hand.sprites[2]->size().width * hand.places.scale,
                  cards[rules::firstPlace(row) + rules::rowLength(row) - 1].at.y};
    const char* font = lost ? "fonts/negative/font_35.fnt" : "fonts/positive/font_35.fnt";
    addLabel(*this, text, at, {.scale = shrinking(), .font = font})->setAnchor(0, 0);
}

void CapsaSusunShowdown::addPoints(int index, int points) {
    const Hand& hand = hands_[index];
    const float scale = hand.places.scale;
    // Made at the first points, together with the caption to its left. Later calls only change
    // font, text and size.
    auto& label = totalLabels_[index];
    if (!label) {
        const Vec2 foot =
            hand.places.cards[middleCards[2]].at - Vec2{0, hand.sprites.front()->size().height / 2 * scale};
        const TextStyle style{.scale = scale, .font = "fonts/positive/font_60.fnt"};
        addLabel(*this, CFS("binh_total_point"), foot, style)->setAnchor(1, 0.5f);
        label = addLabel(*this, "", foot + Vec2{70 * scale, 0}, style);
    }
    const int total = totals_[index] += points;
    label->setFont(total < 0 ? "fonts/negative/font_60.fnt" : "fonts/positive/font_60.fnt");
    label->setText(withSign(total));
    label->run(sequence(scaleTo(0.2, 1.5f * scale), scaleTo(0.2, scale)));
}

void CapsaSusunShowdown::explode(int shooter, int target, int points) {
    playFigure(*this, "bom", hands_[target].places.middle + figuresFoot * shrinking(), {.stays = 0.9});
    SoundManager::playSFX("sounds/capsasusun/shoot_main.mp3");
    addPoints(shooter, points);
    addPoints(target, -points);
}
