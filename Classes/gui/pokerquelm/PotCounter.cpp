/*
 * Shows the pot as ten separate digits and makes them pulse as it changes.
 */
#include "gui/pokerquelm/PotCounter.h"

#include <algorithm>
#include <string>

#include "engine/scene/Actions.h"
#include "util/Layout.h"

namespace {
constexpr float digitScale = 0.75f;
constexpr std::int64_t most = 9'999'999'999;
}  // namespace

void PotCounter::init() {
    setPicture("img/quelmgame/pot.png");
    float x = 0.254f;
    for (int i = 0; auto& digit : digits_) {
        digit =
            put(*this, Label::create("0", "fonts/number_quelm.fnt"), {x * size().width, size().height / 4});
        digit->setScale(digitScale);
        // The wider gap follows digits 0, 3 and 6, which groups them 1-3-3-3.
        x += i++ % 3 == 0 ? 0.091f : 0.069f;  // in thousands
    }
}

void PotCounter::show(std::int64_t pot) {
    std::string text = std::to_string(std::clamp<std::int64_t>(pot, 0, most));
    // The clamp keeps the text within ten characters; a longer one would make this unsigned
    // difference wrap round.
    text.insert(0, digits_.size() - text.size(), '0');
    bool changed = false;
    for (std::size_t i = 0; const auto& digit : digits_) {
        const std::string now(1, text[i++]);
        changed = changed || digit->text() != now;
        digit->setText(now);
        if (!changed || now == "0") continue;
        // A pulse cut short does no harm, as the new one ends at digitScale again.
        digit->stopActions();
        digit->run(sequence(scaleTo(0.2, 1), scaleTo(0.2, digitScale)));
    }
}
