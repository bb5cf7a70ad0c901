#pragma once

#include <functional>
#include <string>

#include "engine/NineSlice.h"

// The one button: one, two or three pictures. With one picture it shows a press by turning grey or by its
// zoom; captions and icons are plain children. Disabled ones are drawn, in grey without a picture for it, and
// take no touch.
class Button : public Node {
public:
    static std::shared_ptr<Button> create(const std::string& normal, const std::string& pressed = {},
                                          const std::string& disabled = {}) {
        return make<Button>(normal, pressed, disabled);
    }
    // Anything may be its face: a label, a sprite.
    static std::shared_ptr<Button> create(std::shared_ptr<Node> face) {
        return make<Button>(std::move(face));
    }
    Button();
    void init(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});
    void init(std::shared_ptr<Node> face);

    // The handler may close the screen the button stands on.
    void onClick(std::function<void()> call) { clicked_ = std::move(call); }
    void click();  // as a finished touch would
    // Told when the button goes down and when it comes up again, clicked or not.
    void onPress(std::function<void(bool pressed)> call) { pressChanged_ = std::move(call); }

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    bool pressed() const { return pressed_; }

    void setGreyWhenPressed(bool grey);  // for a button without a picture for it; on at first
    void setZoom(float by);              // added to the scale of its face and of its children while pressed
    void setTouchMargin(float x, float y);  // touches count this far outside the picture
    void setStretched(Size size);           // pictures become 9-slices of this size
    void setPictures(const std::string& normal, const std::string& pressed = {},
                     const std::string& disabled = {});

protected:
    void draw(Canvas& canvas) override;

private:
    void press(bool pressed);
    std::shared_ptr<Node> makeFace(const std::string& picture) const;

    std::shared_ptr<Node> normal_, pressedFace_, disabledFace_;  // drawn behind the children; no part of them
    std::function<void()> clicked_;
    std::function<void(bool)> pressChanged_;
    Size margin_;
    float zoom_ = 0;
    bool stretched_ = false;
    bool grey_ = true;
    bool enabled_ = true;
    bool pressed_ = false;
};
