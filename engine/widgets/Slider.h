#pragma once

#include <functional>
#include <string>

#include "engine/scene/Sprite.h"

// A bar with a thumb that stands on whole numbers from 0 to the highest. Turned by -90 degrees it stands
// upright, with 0 at the bottom.
class Slider : public Node {
public:
    static std::shared_ptr<Slider> create(const std::string& bar, const std::string& progress,
                                          const std::string& thumb, const std::string& pressedThumb = {}) {
        return make<Slider>(bar, progress, thumb, pressedThumb);
    }
    void init(const std::string& bar, const std::string& progress, const std::string& thumb,
              const std::string& pressedThumb = {});

    int value() const { return value_; }
    void setValue(int value);  // tells nobody
    int highest() const { return highest_; }
    void setHighest(int highest);                                                     // 100 at first
    void onChange(std::function<void(int value)> call) { moved_ = std::move(call); }  // by the player

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }

private:
    void follow(Vec2 point);
    void show();

    PicturePtr progressPicture_, thumbPicture_, pressedPicture_;
    std::shared_ptr<Sprite> progress_, thumb_;
    std::function<void(int)> moved_;
    int value_ = 0;
    int highest_ = 100;
    bool enabled_ = true;
};
