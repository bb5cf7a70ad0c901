/*
 * Plays the tracks of a skeleton. The frame call advances the time and has pose work out each
 * bone's place and each slot's colour and attachment; draw turns those into quads and keeps them
 * until the look's version changes. Tracks and attachments are pointers into data_, so they hold
 * only as long as it does.
 */
#include "engine/scene/Skeleton.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

using Data = SkeletonData;

namespace {

float mix(float from, float to, float part) {
    return from + (to - from) * part;
}
Vec2 mix(Vec2 from, Vec2 to, float part) {
    return from + (to - from) * part;
}
Color mix(Color from, Color to, float part) {
    const auto tone = [part](std::uint8_t a, std::uint8_t b) {
        return static_cast<std::uint8_t>(std::lround(mix(a, b, part)));
    };
    return {tone(from.r, to.r), tone(from.g, to.g), tone(from.b, to.b), tone(from.a, to.a)};
}

// The last key whose time has come; before the first one there is none.
template <class Value>
const Data::Key<Value>* keyAt(const Data::Timeline<Value>& keys, float time) {
    // Needs keys sorted by time. A key whose time is exactly now has come, and of several at one
    // time the last wins.
    const auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                       [](float now, const auto& key) { return now < key.time; });
    return next == keys.begin() ? nullptr : &*(next - 1);
}

template <class Value>
Value valueAt(const Data::Timeline<Value>& keys, float time, Value otherwise) {
    const auto* key = keyAt(keys, time);
    // Before the first key the caller's value holds, after the last key that key's own.
    if (!key) return otherwise;
    const auto* next = key + 1;
    if (next == keys.data() + keys.size()) return key->value;
    // Never divides by zero, as the next key lies strictly later than now. Between keys at 1 and 3
    // seconds, 1.5 gives 0.25, which the curve then bends.
    const float part = key->curve.at((time - key->time) / (next->time - key->time));
    return mix(key->value, next->value, part);
}

}  // namespace

void Skeleton::init(const std::string& json, const std::string& atlas) {
    data_ = Data::get(json, atlas);
    setUp();
    onFrame([this](float seconds) {
        if (!track_) return;
        time_ += seconds;
        const float length = track_->seconds;
        // A track played once is posed a last time exactly at its end and then let go, so that
        // pose stays. A looping track of no length is held at 0, since fmod by 0 gives no number.
        const bool ended = !loop_ && time_ >= length;
        pose(track_, ended ? length : length > 0 ? std::fmod(time_, length) : 0);
        if (ended) track_ = nullptr;
    });
}

void Skeleton::play(const std::string& track, bool loop) {
    const auto found = data_->tracks.find(track);
    if (found == data_->tracks.end()) {
        // The track that is playing goes on. Data without bones gives no warning.
        if (!data_->bones.empty()) logs::once(LogLevel::Warning, "missing skeleton track: " + track);
        return;
    }
    track_ = &found->second;
    loop_ = loop;
    time_ = 0;
    // Posed at once, so that the old pose is not seen until the next frame.
    pose(track_, 0);
}

void Skeleton::pose(const Data::Track* track, float time) {
    // Each pose starts from the resting bones and slots, so nothing adds up from frame to frame
    // and whatever the track leaves out returns to rest.
    pose_ = data_->bones;
    slots_.clear();
    for (std::size_t i = 0; i < data_->slots.size(); ++i)
        slots_.push_back({data_->slots[i].color, find(i, data_->slots[i].attachment)});
    if (track) {
        for (const Data::BoneTrack& keys : track->bones) {
            Data::Bone& bone = pose_[keys.bone];
            // Bone keys are relative to the rest: a bone at 30 degrees with a key of 10 stands at
            // 40, and scales multiply. Their defaults therefore change nothing. Slot colours below
            // replace the resting one instead.
            const Vec2 scale = valueAt(keys.scale, time, {1, 1});
            bone.rotation += valueAt(keys.rotation, time, 0.f);
            bone.place += valueAt(keys.way, time, {});
            bone.scale = {bone.scale.x * scale.x, bone.scale.y * scale.y};
        }
        for (const Data::SlotTrack& keys : track->slots) {
            Shown& slot = slots_[keys.slot];
            slot.color = valueAt(keys.color, time, slot.color);
            // Attachments switch at their key without blending. A name the slot does not have
            // gives null, which hides the slot.
            if (const auto* key = keyAt(keys.attachment, time)) slot.attachment = find(keys.slot, key->value);
        }
    }
    bones_.clear();
    for (const Data::Bone& bone : pose_) {
        const Affine place = Data::place(bone.place, bone.rotation, bone.scale);
        // Bones must be listed after their parents, whose finished place is read here.
        bones_.push_back(bone.parent < 0 ? place : bones_[bone.parent] * place);
    }
    changed();
}

const Data::Attachment* Skeleton::find(std::size_t slot, const std::string& name) const {
    const auto found = data_->attachments[slot].find(name);
    return found == data_->attachments[slot].end() ? nullptr : &found->second;
}

void Skeleton::draw(Canvas& canvas) {
    // The quads already hold the scene place and tint, so they are good for one version of the
    // look only.
    if (drawn_ != look().version) {
        drawn_ = look().version;
        runs_.clear();
        for (std::size_t i = 0; i < slots_.size(); ++i) {
            const auto& [color, attachment] = slots_[i];
            if (!attachment) continue;
            const Picture& picture = *attachment->picture;
            // Slots are drawn in their order, so only neighbours with the same texture share a
            // run: textures A, A, B, A make three.
            if (runs_.empty() || runs_.back().first != picture.texture.get())
                runs_.push_back({picture.texture.get(), {}});
            const auto [width, height] = attachment->size;
            // Read from the right: from the attachment to its bone, to the node, to the scene.
            addPicture(runs_.back().second, look().place * bones_[data_->slots[i].bone] * attachment->place,
                       {-width / 2, -height / 2, width, height}, picture,
                       {0, 0, picture.size.width, picture.size.height}, look().color * color);
        }
    }
    for (const auto& [texture, quads] : runs_) canvas.quads(quads, *texture);
}
