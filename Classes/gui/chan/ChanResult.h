#pragma once

#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The nearly clear board in the middle that says how a hand ends. A line that is too long for it gets
// smaller.
class ChanResult : public Sprite {
public:
    void init();  // hidden

    void show(const std::string& title, const std::string& declared = {}, const std::string& points = {});
    void showDeclared(const std::string& declared);  // only this line changes

private:
    void write(Label& line, const std::string& text) const;

    std::shared_ptr<Label> title_, declared_, points_;
};
