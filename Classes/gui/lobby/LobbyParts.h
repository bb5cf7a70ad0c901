#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <string>

#include "engine/scene/Node.h"
#include "gui/Features.h"

class Button;
class ProgressTimer;

// What hall and lobby have in common. Their bars are laid out in boxes 1280 wide and grow with the window.

// Behind everything else: a pattern, and a band of light behind tiles and tables.
void addBackdrop(Node& screen);

// A button of a bar, which is yet to be placed.
std::shared_ptr<Button> addBarButton(Node& bar, const char* picture, std::function<void()> onClick,
                                     float scale = 1);
std::function<void()> opens(Feature feature);

// Green on a dark bed, growing from the left.
std::shared_ptr<ProgressTimer> fillBar();

// Puts nodes side by side, each after a gap.
struct Beside {
    float gap;
    std::shared_ptr<Node> node;
};
void lineUp(Vec2 from, std::initializer_list<Beside> toTheRight);
void lineUpLeft(Vec2 from, std::initializer_list<Beside> toTheLeft);

// The plate along the window's lower edge, with room for two groups of buttons and for something in the
// middle. It stands on the middle of its lower edge.
class BottomBar : public Node {
public:
    static constexpr Size box{1280, 119};
    void init();
};

// A red spot with a number or a word, which bobs until it is taken off the stage.
std::shared_ptr<Node> badge(const std::string& text, const std::string& font, float textScale);

// How to come by gold without paying. No host shows videos so far: that choice only closes the dialog.
void offerFreeGold(Node* bar, bool withVideo = false);
