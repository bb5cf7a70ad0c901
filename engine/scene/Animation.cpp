/*
 * Keeps animations by name with the current stage and plays them on sprites as timed steps. A step
 * copies the list of frames, so keeping another animation under the same name does not touch steps
 * already made.
 */
#include "engine/scene/Animation.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"

void Animation::keep(const std::string& name, Animation animation) {
    Stage::current().animations()[name] = std::make_shared<Animation>(std::move(animation));
}

std::shared_ptr<const Animation> Animation::find(const std::string& name) {
    const auto& all = Stage::current().animations();
    const auto found = all.find(name);
    return found == all.end() ? nullptr : found->second;
}

namespace {

struct Animate : Interval {
    std::vector<PicturePtr> frames;

    explicit Animate(const Animation& animation)
        : Interval(animation.seconds * static_cast<double>(animation.frames.size())),
          frames(animation.frames) {}

    void update(float done) override {
        auto* sprite = dynamic_cast<Sprite*>(&target());
        // Also guards the clamp below, whose upper bound would be -1 without frames.
        if (!sprite || frames.empty()) return;
        const auto count = static_cast<float>(frames.size());
        // With 3 frames, done 0.5 gives 1.5, the second frame. Done 1 gives 3, one past the end,
        // and is held at the last.
        const auto frame = static_cast<std::size_t>(std::clamp(done * count, 0.f, count - 1));
        if (sprite->picture() != frames[frame]) sprite->setPicture(frames[frame]);
    }
};

}  // namespace

IntervalPtr animate(const Animation& animation) {
    return std::make_shared<Animate>(animation);
}

IntervalPtr animate(const std::string& name) {
    if (const auto animation = Animation::find(name)) return animate(*animation);
    logs::once(LogLevel::Warning, "missing animation: " + name);
    // No frames make a length of 0, so this step finishes on its first advance().
    return animate(Animation{});
}
