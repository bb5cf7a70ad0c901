#pragma once

#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The name of a hand. It is clear until it is faded in.
class HandRibbon : public Sprite {
public:
    void init();

    void setText(const std::string& text);
    const std::string& text() const { return label_->text(); }
    void gild() { setPicture("img/quelmgame/ribbon2.png"); }

private:
    std::shared_ptr<Label> label_;
};
