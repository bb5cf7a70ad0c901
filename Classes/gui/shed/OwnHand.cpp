/*
 * Keeps the own cards twice: codes_ says in which order they should lie, and the HandRow shows
 * them. deal() fills both; sort() and give() change codes_ and then call closeUp(), which brings
 * the row into line. Cards are raised by touches or by propose(), and proposed_ tells the two
 * apart. While the row slides, moving_ runs and touches are off.
 */
#include "gui/shed/OwnHand.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "util/Layout.h"

namespace {

constexpr float closingSpeed = 900;
constexpr double sortTime = 0.2;

}  // namespace

void OwnHand::init(const CardStyle& style, std::function<void()> changed) {
    style_ = style;
    row_ = put(*this, make<HandRow>(), {});
    row_->liftTime = 0.1;
    row_->tapsOnPress = true;
    row_->live = [this] { return live && !moves(); };
    // A raised card stays open even if allow() has greyed it since, so that it can be put down.
    row_->open = [this](int code) { return mayRaise(code) || rules::holds(raised(), code); };
    row_->touched = [this](int code) { touch(code); };
    row_->changed = std::move(changed);
}

void OwnHand::deal(const rules::Codes& codes, const Row& row, const Dealing& how) {
    codes_ = codes;
    row_->cardScale = row.scale;
    row_->place = [this, row](int i, int) {
        const bool aside = rules::holds(aside_, row_->cards()[i]->code());
        return row.first + Vec2{static_cast<float>(i) * row.step, aside ? row_->lift : 0};
    };
    for (int i = 0; i < std::ssize(codes); ++i) {
        const CardPtr card = CardSprite::create(style_, codes[i]);
        card->setPosition(how.from);
        card->setScale(row.scale);
        card->setVisible(false);  // until it leaves, it is one of the backs that wait there
        // Taken before place() is asked, since that looks the card up in cards().
        row_->take(card);
        card->run(sequence(delay(how.leaves(i)), showSelf(), moveTo(how.flight, row_->place(i, i + 1))));
    }
}

void OwnHand::land() {
    closeUp([](float) { return 0.0; });
}

void OwnHand::sort(bool (*before)(const rules::Card&, const rules::Card&)) {
    std::ranges::stable_sort(codes_, before, [this](int code) { return style_.deck->card(code); });
    closeUp([](float) { return sortTime; });
}

void OwnHand::closeUp(const HandRow::Pace& pace) {
    row_->sort([this](const rules::Card& one, const rules::Card& other) {
        return std::ranges::find(codes_, one.code) < std::ranges::find(codes_, other.code);
    });
    // Closing up can overtake a deal, whose later cards are still hidden.
    for (const CardPtr& card : row_->cards()) card->setVisible(true);
    moving_.stop();
    // A bare delay as long as the slide, for moves() to ask. land() has a pace of 0 and so needs
    // none.
    if (const double seconds = row_->slide(pace); seconds > 0) moving_ = run(delay(seconds));
}

void OwnHand::propose(const rules::Codes& hint) {
    // What the player raised himself is left alone. An old hint gives way, and an empty new one
    // just lowers it.
    if (!proposed_ && !raised().empty()) return;
    raise(hint);
    proposed_ = !hint.empty();
}

void OwnHand::touch(int code) {
    proposed_ = false;
    if (!picks || rules::holds(raised(), code)) return row_->toggle(code);
    rules::Codes wanted = raised();
    for (const int picked : picks(code))
        if (!rules::holds(wanted, picked)) wanted.push_back(picked);
    raise(wanted);
}

void OwnHand::allow(const rules::Codes& codes) {
    allowed_ = codes;
    for (const CardPtr& card : row_->cards())
        card->setColor(mayRaise(card->code()) ? Color::white : Color::grey);
}

void OwnHand::setAside(const rules::Codes& codes) {
    aside_ = codes;
    allow(allowed_);
}

std::optional<Vec2> OwnHand::exchange(int out, int in) {
    const CardPtr card = row_->find(out);
    if (!card || !style_.deck->card(in) || row_->find(in)) return {};
    std::ranges::replace(codes_, out, in);
    card->show(in);
    // Not the card's own action: the row ends those whenever it moves the card.
    const auto shows = [&](bool shown) { return call([card, shown] { card->setVisible(shown); }); };
    run(repeat(10, sequence(shows(false), delay(0.2), shows(true), delay(0.2))));
    return card->position();
}

// codes is a copy because callers pass codes() itself, from which the loop erases.
std::vector<CardPtr> OwnHand::give(rules::Codes codes) {
    std::vector<CardPtr> given;
    for (const int code : codes) {
        if (std::erase(codes_, code) == 0) continue;
        given.emplace_back(row_->give(code))->setColor(Color::white);
    }
    raise({});
    // A card with 180 to go takes 0.2 s.
    closeUp([](float way) { return way / closingSpeed; });
    return given;
}
