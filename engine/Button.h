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
    void init(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});

    // The handler may close the screen the button stands on.
    void onClick(std::function<void()> call);
    void click();  // as a finished touch would

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    bool pressed() const { return pressed_; }

    void setGreyWhenPressed(bool grey);
    void setZoom(float by);            // added to the scale while pressed; the children grow with it
    void setTouchMargin(float units);  // touches count this far outside the picture
    void setStretched(Size size);      // pictures become 9-slices of this size
    void setPictures(const std::string& normal, const std::string& pressed = {},
                     const std::string& disabled = {});

protected:
    virtual void showState();  // after a press, a release, enabling and disabling

private:
    std::shared_ptr<Sprite> normalFace_, pressedFace_, disabledFace_;
    std::function<void()> clicked_;
    float zoom_ = 0;
    float margin_ = 0;
    bool grey_ = true;
    bool enabled_ = true;
    bool pressed_ = false;
};
