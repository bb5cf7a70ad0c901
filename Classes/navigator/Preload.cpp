#include "navigator/Preload.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Node.h"
#include "platform/HostBridge.h"
#include "util/StringUtil.h"

namespace {

using Paths = std::vector<std::string>;

constexpr int emoticonFrames[]{49, 19, 20, 25, 34, 34, 25, 28, 16, 39, 26, 19};

// Only where there is room for them, half a second apart.
struct Batch {
    Paths sheets, skeletons;
};
const Batch batches[]{
    {{"spine/circle_animation/circle_animation.plist", "spine/play_now/play_now.plist"}, {"bongda", "chan"}},
    {{}, {"lieng", "logozq", "maubinh", "poker", "samloc"}},
    {{}, {"tala", "tienlen", "xito", "xoc_dia", "xoso"}},
};

void loadSkeletons(const Paths& names) {
    for (const std::string& name : names) Pictures::preload("spine/" + name + "/skeleton.png");
}

void loadEmoticon(int number) {
    Pictures::loadSheet(StringUtil::fill("anim/emoticons/emo%d/emo%d.plist", {number, number}));
    Animation emoticon{{}, 0.08};
    for (int i = 1; i <= emoticonFrames[number - 1]; ++i)
        emoticon.frames.push_back(
            Pictures::frame(StringUtil::fill(i < 10 ? "emo%d/0%d.png" : "emo%d/%d.png", {number, i})));
    Animation::keep("*e" + std::to_string(number), std::move(emoticon));
}

void keepNumbered(const char* name, const char* pictures, int count) {
    Animation animation{{}, 0.2};
    for (int i = 1; i <= count; ++i)
        animation.frames.push_back(Pictures::get(StringUtil::fill(pictures, {i})));
    Animation::keep(name, std::move(animation));
}

}  // namespace

void nameAnimations() {
    Pictures::loadSheet("spine/network/network.plist");
    for (int number = 1; number <= 12; ++number) loadEmoticon(number);
    keepNumbered("xocdia_win", "img/xocdia/anim/%d.png", 4);
    keepNumbered("light", "img/hilo/anim/light%d.png", 10);
}

std::vector<PicturePtr> picturesToReadAhead() {
    std::vector<PicturePtr> pictures{Pictures::get("spine/demgiobinh/skeleton.png")};
    for (int number = 1; number <= 12; ++number)
        pictures.push_back(Pictures::frame(StringUtil::fill("emo%d/01.png", {number})));
    // Every table writes with these; reading them would be most of its first frame.
    for (const int size : {30, 40, 50, 60, 70})
        pictures.push_back(Pictures::get("fonts/normal_" + std::to_string(size) + ".png"));
    return pictures;
}

void preloadResources(Node& timer) {
    nameAnimations();
    for (const PicturePtr& picture : picturesToReadAhead()) picture->texture->preload();

    if (HostBridge::getInstance().checkDeviceCompatibleForFX()) {
        std::vector<ActionPtr> steps;
        for (const Batch& batch : batches) {
            steps.push_back(call([&batch] {
                for (const std::string& sheet : batch.sheets) Pictures::loadSheet(sheet);
                loadSkeletons(batch.skeletons);
            }));
            steps.push_back(delay(0.5));
        }
        timer.run(sequence(std::move(steps)));
    }
}
