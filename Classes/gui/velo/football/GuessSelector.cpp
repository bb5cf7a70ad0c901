/*
 * Lays the choices out as labels on a strip inside a clipped window and slides the strip until the
 * chosen one is in the middle. The labels get their places once, in init; the arrows and the owner
 * then go through choose, which moves the strip, restyles the labels and reports the index. init
 * chooses nothing itself, so the labels stay unstyled until choose is called.
 */
#include "gui/velo/football/GuessSelector.h"

#include <cstdlib>
#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/ClipNode.h"
#include "engine/widgets/Button.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

void GuessSelector::init(const std::vector<std::string>& choices, std::function<void(int)> onChoose) {
    constexpr const char* plate = "img/football/bg2.png";
    constexpr float gap = 12;
    onChoose_ = std::move(onChoose);
    const auto window = put(*this, ClipNode::create(Sprite::create(plate)), {});
    window->add(Sprite::create(plate));
    strip_ = put(*window, Node::create(), {});

    float x = 0;
    for (const std::string& choice : choices) {
        const auto label = addLabel(*strip_, choice, {}, {.font = "fonts/normal_30.fnt"});
        label->setPosition(x + label->size().width / 2, 0);
        x += label->size().width + gap;
        labels_.push_back(label);
    }
    for (const int step : {-1, 1}) addArrow(step, window->stencil()->size().width);
}

void GuessSelector::addArrow(int step, float windowWidth) {
    const auto arrow = Button::create("img/football/btn41.png", "img/football/btn42.png");
    const auto side = static_cast<float>(step);
    arrow->setQuick();
    arrow->setScale(side, 1);
    arrow->onClick([this, step] { choose(chosen_ + step, 0.1); });
    put(*this, arrow, {side * (windowWidth / 2 + 0.6f * arrow->size().width), 0});
}

void GuessSelector::choose(int index, double seconds) {
    if (index < 0 || index >= std::ssize(labels_)) return;
    chosen_ = index;
    strip_->stopActions();
    // A label at x = 300 sends the strip to -300, which brings that label to the origin.
    strip_->run(moveTo(seconds, -labels_[index]->position()));
    for (int i = 0; i < std::ssize(labels_); ++i) {
        const int distance = std::abs(i - index);
        // A direct neighbour gets grey 175 and scale 0.75, the next one 95 and 0.5.
        const auto grey = static_cast<std::uint8_t>(255 - 80 * distance);
        labels_[i]->setScale(1 - 0.25f * static_cast<float>(distance));
        labels_[i]->setColor({grey, grey, grey});
    }
    onChoose_(index);
}
