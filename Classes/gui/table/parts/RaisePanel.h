#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Label.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Slider.h"
#include "rules/Raise.h"

struct Lettering {
    const char* font = "fonts/normal_40.fnt";
    float size = 0;  // of a TrueType font
    float scale = 0.67f;

    std::shared_ptr<Label> label(const std::string& text) const;
};

// A button of a panel, as a value.
struct ButtonFace {
    const char* picture;
    Vec2 at;
    float scale = 1;
    std::string caption = {};
    const char* pressed = "";  // none: it turns grey
    Size stretched = {};       // none: as large as its picture
    Lettering lettering = {};

    std::shared_ptr<Button> addTo(Node& panel, std::function<void()> onClick) const;
};

struct RaiseLook {
    struct Picture {
        const char* name;
        Vec2 at;
        Vec2 scale = {1, 1};
        int opacity = 255;
    };
    // A button that sets the amount in one touch.
    struct Quick {
        ButtonFace face;
        std::function<void(rules::Raise&)> set;
        bool confirms = false;
    };

    Picture backdrop, plate;  // the plate lies under the amount
    Picture bar;
    const char *filledBar, *thumb;
    Vec2 amountAt;
    Lettering amountIn;
    void (*write)(Label& label, std::int64_t amount);
    ButtonFace plus, minus, confirm;
    std::vector<Quick> quick;
    const char* allInMark = nullptr;  // fades in over the amount when that is all he has
    int lowest = 2, highest = 98;     // of the slider's percent
    bool confirmsNothing = false;     // an amount of 0 is one too
    bool shields = true;              // a finger that misses the slider reaches no seat under the panel

    // Along the right edge, with "all in" as its one quick amount.
    static RaiseLook upright(Vec2 confirmAt, float confirmScale);
};

// An amount is chosen with an upright slider, in steps or at one touch, and confirmed. Hidden until opened.
class RaisePanel : public Node {
public:
    void init(const RaiseLook& look);

    // From `least` to `most`, beginning with the least.
    void open(std::int64_t least, std::int64_t most, std::int64_t step);
    void open(const rules::Raise& raise);
    void close() { setVisible(false); }
    std::int64_t amount() const { return least_ + raise_.amount; }
    // The panel stays open until it is closed.
    void onConfirm(std::function<void(std::int64_t amount)> call) { confirmed_ = std::move(call); }

    std::shared_ptr<Slider> slider;
    std::shared_ptr<Button> plus, minus, confirm;
    std::vector<std::shared_ptr<Button>> quick;
    std::shared_ptr<Node> allInMark;  // or none

private:
    void change(const std::function<void(rules::Raise&)>& how, double fade = 0);
    void onConfirmClick() const;

    rules::Raise raise_;
    std::int64_t least_ = 0;
    bool confirmsNothing_ = false;
    std::shared_ptr<Label> amount_;
    void (*write_)(Label&, std::int64_t) = nullptr;
    std::function<void(std::int64_t)> confirmed_;
};
