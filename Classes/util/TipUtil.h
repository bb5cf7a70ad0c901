#pragma once

#include "engine/scene/NineSlice.h"

// A speech bubble that fades in, stays a while, fades out and is gone. It stands on its place, the middle of
// its lower edge. What is put into the bubble fades with it.
class TipUtil : public Node {
public:
    static std::shared_ptr<TipUtil> create(Size size, double seconds = 4) {
        return make<TipUtil>(size, seconds);
    }
    void init(Size size, double seconds = 4);

    const std::shared_ptr<NineSlice>& bubble() const { return bubble_; }
    const std::shared_ptr<Sprite>& tail() const { return tail_; }  // hidden until somebody wants it

private:
    std::shared_ptr<NineSlice> bubble_;
    std::shared_ptr<Sprite> tail_;
};
