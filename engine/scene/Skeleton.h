#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/drawing/Canvas.h"
#include "engine/scene/Node.h"
#include "engine/scene/SkeletonData.h"

// A figure of pictures on bones. It stands in its set-up pose until one of its tracks plays, and keeps the
// last pose of a track that has ended.
class Skeleton : public Node {
public:
    static std::shared_ptr<Skeleton> create(const std::string& json, const std::string& atlas) {
        return make<Skeleton>(json, atlas);
    }
    void init(const std::string& json, const std::string& atlas);

    void play(const std::string& track, bool loop = false);  // from its beginning
    void clear() { track_ = nullptr; }                       // stands still as it is
    void setUp() { pose(nullptr, 0); }                       // back into the set-up pose
    bool playing() const { return track_ != nullptr; }

protected:
    void draw(Canvas& canvas) override;

private:
    // A slot as it looks now.
    struct Shown {
        Color color;
        const SkeletonData::Attachment* attachment;
    };
    const SkeletonData::Attachment* find(std::size_t slot, const std::string& name) const;
    void pose(const SkeletonData::Track* track, float time);

    std::shared_ptr<const SkeletonData> data_;
    const SkeletonData::Track* track_ = nullptr;
    bool loop_ = false;
    float time_ = 0;
    std::vector<SkeletonData::Bone> pose_;
    std::vector<Affine> bones_;  // from each one to the node
    std::vector<Shown> slots_;
    std::vector<std::pair<const Texture*, Quads>> runs_;  // neighbours in one picture
    unsigned drawn_ = 0;
};
