#include "engine/widgets/WebView.h"

#include "engine/scene/ColorLayer.h"
#include "engine/scene/Stage.h"

namespace {
constexpr Color frame{150, 160, 175}, paper{240, 243, 247}, ink{20, 80, 170};
constexpr float frameWidth = 3, margin = 40;
}  // namespace

void WebView::init(Size size) {
    setSize(size);
    setAnchor(0.5f, 0.5f);
    add(ColorLayer::create(frame, size));
    const auto page = ColorLayer::create(paper, {size.width - 2 * frameWidth, size.height - 2 * frameWidth});
    page->setPosition(frameWidth, frameWidth);
    add(page);
    label_ = Label::create("", "fonts/arial.ttf", 26);
    label_->setColor(ink);
    label_->setAlign(Align::Center);
    label_->setWrapWidth(size.width - 2 * margin);
    label_->setPosition(size.middle());
    add(label_);
    onTouch({.ended = [this](const Touch& touch) {
        if (!contains(touch.point) || Stage::current().browse(address_)) return;
        if (const auto call = fail_) call(address_);
    }});
}

void WebView::load(const std::string& address) {
    if (const auto call = start_; call && !call(address)) return;
    address_ = address;
    label_->setText(address);
    if (const auto call = finish_) call(address);
}
