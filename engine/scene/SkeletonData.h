#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/drawing/Picture.h"

// What a skeleton file says, shared by all that show it. Angles are counter-clockwise here, as in the file.
struct SkeletonData {
    struct Bone {
        int parent;  // -1: none; parents come first
        Vec2 place;
        float rotation;
        Vec2 scale;
    };
    struct Slot {  // a place for one picture at a time, in drawing order
        int bone;
        Color color;
        std::string attachment;
    };
    struct Attachment {
        PicturePtr picture;
        Affine place;  // of its middle, from the bone
        Size size;
    };
    // How a value goes on from one key to the next.
    struct Curve {
        bool stepped = false;
        std::array<float, 4> handles{0, 0, 1, 1};  // of a Bézier curve from (0, 0) to (1, 1)
        float at(float time) const;
    };
    template <class Value>
    struct Key {
        float time;
        Value value;
        Curve curve;
    };
    template <class Value>
    using Timeline = std::vector<Key<Value>>;
    struct BoneTrack {
        int bone;
        Timeline<float> rotation;
        Timeline<Vec2> way, scale;
    };
    struct SlotTrack {
        int slot;
        Timeline<Color> color;
        Timeline<std::string> attachment;
    };
    struct Track {
        float seconds = 0;
        std::vector<BoneTrack> bones;
        std::vector<SlotTrack> slots;
    };

    static Affine place(Vec2 at, float rotation, Vec2 scale);

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<std::unordered_map<std::string, Attachment>> attachments;  // of each slot
    std::unordered_map<std::string, Track> tracks;

    // Never null: a missing or broken file gives an empty skeleton and a line in the log.
    static std::shared_ptr<const SkeletonData> get(const std::string& json, const std::string& atlas);
};
