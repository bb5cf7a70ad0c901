#pragma once

#include "engine/Sprite.h"

// A picture whose corners keep their size while its middle stretches. Corners are a third of the picture each
// way unless told otherwise.
class NineSlice : public Sprite {
public:
    static std::shared_ptr<NineSlice> create(const std::string& path, Size size = {}) {
        return make<NineSlice>(path, size);
    }
    void init(const std::string& path, Size size);
    void setMiddle(Rect fromUpperLeft);  // what stretches

protected:
    void draw(Canvas& canvas) override;

private:
    Rect middle_;
};
