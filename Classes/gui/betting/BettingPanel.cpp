/*
 * Lays out and switches a bettor's controls: the moves with their prompt, the choices made in
 * advance, and the raise panel. PanelLook holds places and pictures, init builds the nodes from
 * it, and show then picks the group that Betting::offer asks for. Presses leave through the
 * callbacks in Moves, and the owner answers a change of the betting with another call of show.
 * init must come first, since show writes to the nodes it makes.
 */
#include "gui/betting/BettingPanel.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Stage.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

using rules::Betting;
using rules::Choice;

namespace {

// The range is tested first: with no room for a raise, the sum that is due isn't named.
std::string question(const Betting& betting) {
    if (betting.range() <= 0) return CFS("xito_tattay");
    if (betting.due() == 0) return CFS("xito_theohaycuoc");
    return CFS("xito_theo$") + std::to_string(betting.due()) + " ?";
}

std::string captionOf(Choice choice, bool somethingDue) {
    if (choice == Choice::Fold) return CFS("xito_up");
    if (choice == Choice::CheckOrFold) return CFS("xito_theo_up");
    if (choice == Choice::CallAny) return CFS("xito_theotat");
    return somethingDue ? CFS("xito_theo") : CFS("xito_xem");
}

}  // namespace

void Prompt::init(Color band) {
    setScale(0.7f);
    band_ = put(*this, Sprite::create("img/winner_bg.png"), {});
    band_->setColor(band);
    band_->setOpacity(band.a);
    label_ = put(*this, Label::create("", "fonts/normal_50.fnt"), {});
}

// The extra 0.2 is a share of the picture, so the margin is the same for short and long lines: a
// text of 300 on a picture of 500 gives 0.8, a band of 400.
void Prompt::setText(const std::string& text) {
    label_->setText(text);
    const Size line = label_->size(), band = band_->size();
    band_->setScale(line.width / band.width + 0.2f, line.height / band.height);
}

// Stays 1 up to a width of 1008 and ends at about 1.14 from 1280 on.
float PanelLook::usualScale() {
    return 1 + std::max(0.f, std::min(1280.f, Stage::current().size().width) / 960 - 1.05f) / 2;
}

PanelLook PanelLook::inCorner(float scale) {
    const Size window = Stage::current().size();
    constexpr Size button{88, 62};
    // In a narrow window the row closes up, and leaves the own seat free.
    const float last = window.width - 0.8f * button.width,
                first = window.width / 2 + 65 + scale * button.width / 2;
    // From the middle of the fold button to that of the raise button. At scale 1 a window of 1280
    // has 460.6 to give, so the full 352 is used; one of 960 has 300.6, and the row shrinks to
    // that.
    const float length = std::min(4 * button.width, last - first);
    const auto inRow = [&](float fromRight) {
        return Vec2{last - fromRight * length / 2, button.height / 2};
    };
    // Spread over the width of the row, and further when they are enlarged.
    const auto option = [&](Choice choice, float fromRight, const char* picture, const char* chosen) {
        // Four options have three gaps, so up to scale 1 they end where the row does. Above it
        // each gap widens: 352 / 3 + 20 * 1.14 is about 140 instead of 117.
        const float apart = length / 3 + (scale > 1 ? 20 * scale : 0);
        const Vec2 at{inRow(0).x - fromRight * apart, 0.4f * button.height + 28 * scale};
        return Option{choice, {picture, at, scale}, chosen};
    };
    return {.fold = {"img/xito/btn_up.png", inRow(2), scale},
            .call = {"img/xito/btn_theo.png", inRow(1), scale},
            .raise = {"img/xito/btn_to.png", inRow(0), scale},
            .options = {option(Choice::Fold, 3, "img/xito/btn_upan_unclick.png", "img/xito/btn_upan.png"),
                        option(Choice::CheckOrFold, 2, "img/xito/btn_theoan_unclick.png",
                               "img/xito/btn_theoan.png"),
                        option(Choice::Call, 1, "img/xito/btn_xeman_unclick.png", "img/xito/btn_xeman.png"),
                        option(Choice::CallAny, 0, "img/xito/btn_toan_unclick.png", "img/xito/btn_toan.png")},
            .captionAt = {0, -37},
            .raising = RaiseLook::upright(inRow(0), scale),
            .promptAt = window.middle()};
}

void BettingPanel::init(const PanelLook& look, const Moves& moves) {
    raising_ = moves.raising;
    captionRoom_ = look.captionRoom;
    raisePanel = put(*this, make<RaisePanel>(look.raising), {});
    raisePanel->onConfirm(moves.raise);
    raisePanel->onBack({.released = [this] { setRaising(false); }});

    // Moves and choices have a parent each, so that show can switch a whole group at once.
    moves_ = put(*this, Node::create(), {});
    prompt_ = put(*moves_, make<Prompt>(look.promptBand), look.promptAt);
    fold = look.fold.addTo(*moves_, moves.fold);
    call = look.call.addTo(*moves_, moves.call);
    raise = look.raise.addTo(*moves_, [this] { setRaising(true); });

    choices_ = put(*this, Node::create(), {});
    for (const PanelLook::Option& option : look.options) {
        const ButtonFace& face = option.face;
        // Copies the callback and the choice, because the handler outlives both moves and the
        // loop's option.
        const auto choose = [choose = moves.choose, choice = option.choice] { choose(choice); };
        const auto button = face.addTo(*choices_, choose);
        const auto caption = Label::create("", look.captionFont, std::min(25.f, 22 * face.scale));
        // With the places of inCorner this is 52.8 - 37 = 15.8 high at scale 1, and lower at a
        // larger scale, hence the bound below.
        Vec2 at = face.at + look.captionAt * face.scale;
        at.y = std::max(at.y, caption->lineHeight() / 2);  // inside the window
        options_[option.choice] = {option, button, put(*choices_, caption, at)};
    }
    // Gives the panel a defined first state. It also calls the raising callback with false, so
    // whatever that callback uses must exist before init.
    show({}, 0);
}

void BettingPanel::show(const Betting& betting, std::int64_t stake) {
    const Betting::Offer offer = betting.offer();
    moves_->setVisible(offer == Betting::Offer::Moves);
    choices_->setVisible(offer == Betting::Offer::Choices);
    if (offer != Betting::Offer::Nothing) {
        const std::string asked = question(betting);
        prompt_->setText(asked);
        // A press on one of them isn't for another amount.
        for (const auto& button : {call, option(Choice::Call)}) button->setName(asked);
    }
    if (choices_->visible()) showChoices(betting);

    // An amount that he is choosing lasts as long as it means the same.
    const std::int64_t range = moves_->visible() ? std::max<std::int64_t>(0, betting.range()) : 0;
    step_ = stake;
    // range_ takes its new value before setRaising reads it. An open raise panel survives only an
    // unchanged range above zero; a drop from 5000 to 4000 closes it, as the chosen amount could
    // now be too high.
    if (std::exchange(range_, range) != range || range == 0) setRaising(false);
}

void BettingPanel::showChoices(const Betting& betting) {
    const bool due = betting.due() > 0;
    for (const auto& [choice, option] : options_) {
        // With something due there is nothing to check, so this option goes, while the others
        // stay.
        const bool offered = choice != Choice::CheckOrFold || !due;
        option.button->setVisible(offered);
        option.button->setPictures(choice == betting.choice ? option.look.chosen : option.look.face.picture);
        option.caption->setVisible(offered);
        option.caption->setText(captionOf(choice, due));
        scaleToFit(*option.caption, 1, captionRoom_ * option.look.face.scale);
    }
}

// Also runs when the panel is closed already, so raising_ must bear repeated calls with the same
// value. Amounts run from 0 to range_, counted above the call.
void BettingPanel::setRaising(bool open) {
    open ? raisePanel->open(0, range_, step_) : raisePanel->close();
    raise->setVisible(!open && range_ > 0);  // the button that confirms takes its place
    raising_(open);
}
