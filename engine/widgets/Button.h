#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/NineSlice.h"

// The one button: one, two or three pictures. With one picture it shows a press by turning grey or by its
// zoom; captions and icons are plain children. Disabled ones are drawn, in grey without a picture for it, and
// take no touch.
class Button : public Node {
public:
    static std::shared_ptr<Button> create(const std::string& normal, const std::string& pressed = {},
                                          const std::string& disabled = {}) {
        return make<Button>(normal, pressed, disabled);
    }
    // Without pictures, as large as what it holds, such as a label; that grows while pressed.
    static std::shared_ptr<Button> create(std::shared_ptr<Node> content) {
        return make<Button>(std::move(content));
    }
    void init(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});
    void init(std::shared_ptr<Node> content);

    // The handler may close the screen the button stands on.
    void onClick(std::function<void()> call) { clicked_ = std::move(call); }
    virtual void click();  // as a finished touch would
    // Told when the button goes down and when it comes up again, clicked or not.
    void onPress(std::function<void(bool pressed)> call) { pressChanged_ = std::move(call); }

    bool enabled() const { return touchable(); }
    void setEnabled(bool enabled);
    bool pressed() const { return pressed_; }

    void setPictures(const std::string& normal, const std::string& pressed = {},
                     const std::string& disabled = {});
    std::string picture() const { return normalFace_ ? normalFace_->picture()->name : ""; }
    void setStretched(Size size);        // pictures become 9-slices of this size
    void setGreyWhenPressed(bool grey);  // without a picture for it; both on at first
    void setGreyWhenDisabled(bool grey);
    void setZoom(float by) { zoom_ = by; }  // added to the scale of pictures and children while pressed
    // Touches count this far outside the picture.
    void setTouchMargin(float x, float y) { margin_ = {x, y}; }
    std::size_t meaning() const override;

protected:
    void draw(Canvas& canvas) override;
    void left() override { press(false); }

private:
    bool covers(Vec2 point) const;
    void press(bool pressed);
    void zoom(bool in);

    // Drawn behind the children, and none of them: these are the screen's.
    std::shared_ptr<Sprite> normalFace_, pressedFace_, disabledFace_;
    std::vector<std::weak_ptr<Node>> zoomed_;
    std::function<void()> clicked_;
    std::function<void(bool)> pressChanged_;
    Size margin_;
    float zoom_ = 0;
    bool stretched_ = false;
    bool greyWhenPressed_ = true;
    bool greyWhenDisabled_ = true;
    bool pressed_ = false;
};
