#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "gui/table/parts/RaisePanel.h"
#include "rules/Betting.h"

// A line on a band of its own length, which tells the player what is asked of him.
class Prompt : public Node {
public:
    static constexpr Color red{255, 0, 0, 170}, grey{166, 166, 166, 100};

    void init(Color band);
    void setText(const std::string& text);

private:
    std::shared_ptr<Sprite> band_;
    std::shared_ptr<Label> label_;
};

struct PanelLook {
    struct Option {
        rules::Choice choice;
        ButtonFace face;
        const char* chosen;  // its picture
    };

    ButtonFace fold, call, raise;
    std::vector<Option> options;
    Vec2 captionAt;  // from the middle of an option, before its scale
    const char* captionFont = "fonts/arial.ttf";
    float captionRoom = 140;  // a wider one gets smaller
    RaiseLook raising;
    Vec2 promptAt;
    Color promptBand = Prompt::red;

    static PanelLook inCorner(float scale);  // the lower right one
    static float usualScale();  // it grows half as fast as the window, as far as the seats leave room
};

// Fold, call and raise with their prompt, or the choices made in advance. What shows follows from the betting
// alone; the panel only remembers whether he has opened the raise panel.
class BettingPanel : public Node {
public:
    struct Moves {
        std::function<void()> fold, call;
        std::function<void(std::int64_t amount)> raise;  // above the call
        std::function<void(rules::Choice)> choose;
        std::function<void(bool open)> raising;
    };

    void init(const PanelLook& look, const Moves& moves);
    void show(const rules::Betting& betting, std::int64_t stake);

    std::shared_ptr<Button> fold, call, raise;
    std::shared_ptr<RaisePanel> raisePanel;
    std::shared_ptr<Button> option(rules::Choice choice) const { return options_.at(choice).button; }

private:
    struct Option {
        PanelLook::Option look;
        std::shared_ptr<Button> button;
        std::shared_ptr<Label> caption;
    };
    void showChoices(const rules::Betting& betting);
    void setRaising(bool open);

    std::shared_ptr<Node> moves_, choices_;
    std::shared_ptr<Prompt> prompt_;
    std::map<rules::Choice, Option> options_;
    std::function<void(bool)> raising_;
    float captionRoom_ = 0;
    std::int64_t range_ = 0, step_ = 0;  // of a raise; no range: it is not his turn
};
