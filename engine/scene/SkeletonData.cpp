/*
 * Turns a skeleton's JSON file and its atlas into one SkeletonData, and holds the maths for posing
 * it: a bone's affine and the easing between two keys. get() asks the stage's cache first and
 * parses only for a path that has no entry yet. Reader then takes bones, slots, attachments and
 * animations in that order, because the later parts name the earlier ones and are stored with
 * their indices. Fields that are absent or of the wrong type fall back to defaults instead of
 * failing.
 */
#include "engine/scene/SkeletonData.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/drawing/Atlas.h"
#include "engine/scene/Stage.h"

namespace {

using Json = rapidjson::Value;

// A missing member, or an object that is none, gives a shared null value, so lookups can be nested
// without a check at each level. What is found is a reference into the document, which must
// outlive it.
const Json& member(const Json& object, const char* name) {
    static const Json none;
    if (!object.IsObject()) return none;
    const auto found = object.FindMember(name);
    return found == object.MemberEnd() ? none : found->value;
}

float number(const Json& object, const char* name, float otherwise = 0) {
    const Json& value = member(object, name);
    return value.IsNumber() ? static_cast<float>(value.GetDouble()) : otherwise;
}

std::string text(const Json& object, const char* name, const std::string& otherwise = {}) {
    const Json& value = member(object, name);
    return value.IsString() ? std::string(value.GetString(), value.GetStringLength()) : otherwise;
}

Vec2 point(const Json& object, const char* x, const char* y, float otherwise = 0) {
    return {number(object, x, otherwise), number(object, y, otherwise)};
}

// "RRGGBBAA"
Color color(const Json& object) {
    // "ff8000c0" becomes 0xff8000c0, and the shifts cut it into 255, 128, 0 and 192. Without the
    // field the colour is opaque white.
    const auto all =
        static_cast<std::uint32_t>(std::strtoul(text(object, "color", "ffffffff").c_str(), nullptr, 16));
    const auto part = [all](int shift) { return static_cast<std::uint8_t>(all >> shift); };
    return {part(24), part(16), part(8), part(0)};
}

template <class Call>
void each(const Json& list, Call call) {
    if (list.IsArray())
        for (const Json& item : list.GetArray()) call(item);
}

template <class Call>
void eachMember(const Json& object, Call call) {
    if (object.IsObject())
        for (const auto& [name, value] : object.GetObject()) call(std::string(name.GetString()), value);
}

class Reader {
public:
    Reader(const Json& root, const std::string& atlas) : root_(root), regions_(readAtlas(atlas)) {}

    SkeletonData read() {
        each(member(root_, "bones"), [&](const Json& bone) {
            // The parent is looked up among the bones read so far. One that is unknown or comes
            // later gives -1, which makes this bone a root, and so a parent's index is always
            // smaller than its child's.
            data_.bones.push_back({find(bones_, text(bone, "parent")), point(bone, "x", "y"),
                                   number(bone, "rotation"), point(bone, "scaleX", "scaleY", 1)});
            // The bone is already in the list, hence the - 1; slots note their index before they
            // are added. Of two bones with one name, later lookups find the second.
            bones_[text(bone, "name")] = static_cast<int>(data_.bones.size()) - 1;
        });
        each(member(root_, "slots"), [&](const Json& slot) {
            const int bone = find(bones_, text(slot, "bone"));
            // Leaving the slot out keeps every stored bone index valid. Its name isn't noted
            // either, so lookups by that name don't lead to it.
            if (bone < 0) return;
            slots_[text(slot, "name")] = static_cast<int>(data_.slots.size());
            data_.slots.push_back({bone, color(slot), text(slot, "attachment")});
        });
        // There must be one map for each slot, even an empty one, since both lists share their
        // indices.
        data_.attachments.resize(data_.slots.size());
        eachMember(member(member(root_, "skins"), "default"), [&](const std::string& slot, const Json& all) {
            const int index = find(slots_, slot);
            eachMember(all, [&](const std::string& name, const Json& attachment) {
                if (index >= 0) attach(data_.attachments[index], name, attachment);
            });
        });
        eachMember(member(root_, "animations"), [&](const std::string& name, const Json& track) {
            data_.tracks[name] = readTrack(track);
        });
        // Empties data_, so a Reader can be read only once.
        return std::move(data_);
    }

private:
    using Names = std::unordered_map<std::string, int>;
    static int find(const Names& names, const std::string& name) {
        const auto found = names.find(name);
        return found == names.end() ? -1 : found->second;
    }

    void attach(std::unordered_map<std::string, SkeletonData::Attachment>& slot, const std::string& name,
                const Json& json) {
        // The region may have another name than the attachment. The map keeps the attachment's own
        // name, as that is what slots and tracks refer to.
        const auto region = regions_.find(text(json, "name", name));
        if (region == regions_.end()) return;  // other kinds of attachments show nothing
        const PicturePtr& picture = region->second;
        const Size size{number(json, "width", picture->size.width),
                        number(json, "height", picture->size.height)};
        const Vec2 scale = point(json, "scaleX", "scaleY", 1);
        slot[name] = {picture, SkeletonData::place(point(json, "x", "y"), number(json, "rotation"), scale),
                      size};
    }

    // A missing list gives an empty timeline. Besides returning the keys, this raises length_,
    // from which readTrack() takes the length of the track.
    template <class Value, class Read>
    SkeletonData::Timeline<Value> readKeys(const Json& list, Read read) {
        SkeletonData::Timeline<Value> keys;
        each(list, [&](const Json& key) {
            SkeletonData::Curve curve;
            const Json& shape = member(key, "curve");
            // Any string makes the key stepped, four numbers are the handles, and everything else
            // leaves the default handles 0, 0, 1, 1. With these x and y follow the same formula,
            // which makes the curve a straight line.
            curve.stepped = shape.IsString();
            if (shape.IsArray() && shape.Size() == 4)
                for (int i = 0; i < 4; ++i)
                    if (shape[i].IsNumber()) curve.handles[i] = static_cast<float>(shape[i].GetDouble());
            keys.push_back({number(key, "time"), read(key), curve});
            length_ = std::max(length_, keys.back().time);
        });
        // Stable, so that keys at the same time stay in the order of the file.
        std::stable_sort(keys.begin(), keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
        return keys;
    }

    SkeletonData::Track readTrack(const Json& json) {
        SkeletonData::Track track;
        // Starts anew for each track, as readKeys() only ever raises it.
        length_ = 0;
        eachMember(member(json, "bones"), [&](const std::string& name, const Json& bone) {
            const int index = find(bones_, name);
            if (index < 0) return;
            auto rotation =
                readKeys<float>(member(bone, "rotate"), [](const Json& key) { return number(key, "angle"); });
            // Each angle is moved by whole turns to within 180 degrees of the one before: 170
            // followed by -170 differs by -340, the remainder is 20, and the key becomes 190.
            // Values may thus leave the usual range, but can be blended plainly. It needs the keys
            // sorted, and each step builds on the angle already corrected.
            for (std::size_t i = 1; i < rotation.size(); ++i) {  // the shorter way round
                const float before = rotation[i - 1].value;
                rotation[i].value = before + std::remainder(rotation[i].value - before, 360.f);
            }
            track.bones.push_back({index, std::move(rotation),
                                   readKeys<Vec2>(member(bone, "translate"),
                                                  [](const Json& key) { return point(key, "x", "y"); }),
                                   readKeys<Vec2>(member(bone, "scale"),
                                                  [](const Json& key) { return point(key, "x", "y", 1); })});
        });
        eachMember(member(json, "slots"), [&](const std::string& name, const Json& slot) {
            const int index = find(slots_, name);
            if (index < 0) return;
            track.slots.push_back(
                {index, readKeys<Color>(member(slot, "color"), [](const Json& key) { return color(key); }),
                 readKeys<std::string>(member(slot, "attachment"),
                                       [](const Json& key) { return text(key, "name"); })});
        });
        track.seconds = length_;
        return track;
    }

    const Json& root_;
    std::unordered_map<std::string, PicturePtr> regions_;
    SkeletonData data_;
    Names bones_, slots_;
    float length_ = 0;
};

}  // namespace

// Scales first, then turns, then moves. With 90 degrees and a scale of (2, 1) the x axis lands on
// (0, 2) and the y axis on (-1, 0).
Affine SkeletonData::place(Vec2 at, float rotation, Vec2 scale) {
    const float angle = rotation * std::numbers::pi_v<float> / 180, cosine = std::cos(angle),
                sine = std::sin(angle);
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, at.x, at.y};
}

// Takes the share of time passed between two keys, 0 to 1, and gives the share of the way to the
// next value. A stepped key gives 0, so its value holds until the next one.
float SkeletonData::Curve::at(float time) const {
    if (stepped) return 0;
    const auto [x1, y1, x2, y2] = handles;
    const auto bezier = [](float a, float b, float t) {
        return 3 * (1 - t) * (1 - t) * t * a + 3 * (1 - t) * t * t * b + t * t * t;
    };
    // How far along the curve that time is: it only grows, so halving finds it.
    float low = 0, high = 1;
    // Sixteen halvings narrow the parameter down to 1/65536. With the default handles and a time
    // of 0.25 it ends near 0.326, where y is 0.25 as well.
    for (int i = 0; i < 16; ++i) {
        const float middle = (low + high) / 2;
        (bezier(x1, x2, middle) < time ? low : high) = middle;
    }
    return bezier(y1, y2, high);
}

std::shared_ptr<const SkeletonData> SkeletonData::get(const std::string& json, const std::string& atlas) {
    // The reference stays valid while other entries are added, as the cache is a std::map. The
    // JSON path alone is the key, so the atlas counts only in the first call for it.
    auto& known = Stage::current().skeletons()[json];
    if (known) return known;
    const auto bytes = Files::read(json);
    rapidjson::Document document;
    // Parsing iteratively keeps deeply nested input from using up the call stack. With nothing
    // read or a failed parse the document stays null, and both cases end in the branch below.
    if (bytes) document.Parse<rapidjson::kParseIterativeFlag>(bytes->data(), bytes->size());
    if (!document.IsObject()) {
        logs::warning(bytes ? "broken skeleton: " : "missing skeleton: ", json);
        // The empty skeleton is cached too, so the file is not tried again and the warning comes
        // once.
        return known = std::make_shared<SkeletonData>();
    }
    return known = std::make_shared<SkeletonData>(Reader(document, atlas).read());
}
