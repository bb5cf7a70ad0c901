/*
 * Lets a test play on a stage without a window. Gestures become calls to the stage's input, while
 * sounds and web requests end up as entries in two public vectors, which the tests read and from
 * which answer() replies. Lookups walk the running scene. Frames run here in few places: while
 * looking with a pace, during a full drag, in until() and in the destructor; elsewhere the test
 * has to step.
 */
#include "support/TestStage.h"

#include <algorithm>
#include <thread>
#include <utility>

#include "engine/drawing/GlCanvas.h"
#include "engine/sound/Sound.h"

namespace {

class Recorder : public SoundDevice {
public:
    explicit Recorder(std::vector<TestStage::Played>& sounds) : sounds_(sounds) {}
    int play(const std::string& path, bool loop, float) override {
        // The id is the place in the list counted from 1, so the third sound gets 3. Once a test
        // clears the list, numbering begins at 1 again.
        sounds_.push_back({static_cast<int>(sounds_.size()) + 1, path, loop, false});
        return sounds_.back().id;
    }
    void stop(int id) override {
        // A sound that has stopped stays stopped, and an id that isn't in the list changes
        // nothing.
        for (auto& sound : sounds_) sound.stopped = sound.stopped || sound.id == id;
    }
    void stopAll() override {
        for (auto& sound : sounds_) sound.stopped = true;
    }
    void preload(const std::string&) override {}
    void setVolume(float) override {}
    void playMusic(const std::string& path, bool loop) override { music_ = play(path, loop, 1); }
    void stopMusic() override { stop(music_); }
    void pauseMusic(bool) override {}
    void setMusicVolume(float) override {}
    void pause(bool) override {}

private:
    std::vector<TestStage::Played>& sounds_;
    int music_ = Sound::none;
};

struct Notebook : HttpSender {
    std::vector<TestStage::Asked>& requests;
    explicit Notebook(std::vector<TestStage::Asked>& requests) : requests(requests) {}
    void send(Request request, OnReply onReply) override {
        requests.push_back({std::move(request), std::move(onReply)});
    }
};

// Depth first, a parent before its children, so the first fit in child order wins. The node passed
// in must not be null.
std::shared_ptr<Node> findBelow(const std::shared_ptr<Node>& node,
                                const std::function<bool(const Node&)>& fits) {
    if (fits(*node)) return node;
    for (const auto& child : node->children())
        if (auto found = findBelow(child, fits)) return found;
    return nullptr;
}

}  // namespace

TestStage::TestStage(Size size, std::filesystem::path data, std::filesystem::path assets)
    : Stage({.size = size, .assets = {std::move(assets)}, .data = std::move(data)}) {
    // Both hold references to vectors of this class, not of the base that owns them, so the
    // destructor has to let go of them while the vectors still exist.
    sound_ = std::make_unique<Recorder>(sounds);
    http_ = std::make_unique<Notebook>(requests);
    show(Scene::create());
}

TestStage::~TestStage() {
    // Screens may still stop sounds while they go.
    show(nullptr);
    step(0);
    http_ = nullptr;
    sound_ = nullptr;
}

void TestStage::lookOn() {
    // With a pace, frames run for that long and the scene may change; without one no frame runs.
    pace > 0 ? run(pace) : input().takeTime();
}

void TestStage::press(Vec2 point) {
    lookOn();
    if (!input().touchBegan(point)) ++unheard;
}

void TestStage::touch(Vec2 point) {
    press(point);
    release(point);
}

void TestStage::touchInHaste(Vec2 point) {
    if (!input().touchBegan(point)) ++unheard;
    release(point);
}

void TestStage::touch(const std::shared_ptr<Node>& node, Vec2 beside) {
    lookOn();
    // He doesn't press what has gone, or been switched off, while he looked.
    if (pace > 0 && !(node->onStage() && node->shown() && node->touchable())) return;
    // The place is worked out after the look, so a node that has moved meanwhile is pressed where
    // it is now. He has looked already; touch() would make him look twice.
    touchInHaste(node->toScene(node->size().middle()) + beside);
}

void TestStage::drag(Vec2 from, Vec2 to) {
    press(from);
    for (int i = 1; i <= 10; ++i) {
        // From x = 0 to 100 the moves go to 10, 20 and so on up to 100, so the finger has reached
        // the end before it is released.
        drag(from + (to - from) * (static_cast<float>(i) / 10));
        step(1.0 / 60);
    }
    release(to);
}

void TestStage::back() {
    input().takeTime();
    input().keyPressed(Key::Back);
    input().keyReleased(Key::Back);
}

std::shared_ptr<Node> TestStage::find(const std::function<bool(const Node&)>& fits) const {
    return scene() ? findBelow(scene(), fits) : nullptr;
}

std::shared_ptr<Node> TestStage::tagged(int tag) const {
    return find([&](const Node& node) { return node.tag() == tag; });
}

std::shared_ptr<Node> TestStage::named(const std::string& name) const {
    return find([&](const Node& node) { return node.name() == name; });
}

Pixels TestStage::picture(float scale) {
    return GlCanvas::get().paint(size(), scale, [this](Canvas& canvas) { draw(canvas); });
}

std::shared_ptr<Label> TestStage::shown(const std::string& text) const {
    return std::dynamic_pointer_cast<Label>(find([&](const Node& node) {
        const auto* label = dynamic_cast<const Label*>(&node);
        return label && label->text() == text && label->shown();
    }));
}

Color TestStage::colorAt(Vec2 point) {
    const Pixels shown = picture();
    // Rows are counted from the other end than y: in a picture 720 high, y = 0 reads row 719. At
    // the default scale one unit is one pixel, and fractions are cut off.
    const auto* pixel = shown.at(static_cast<int>(point.x), shown.height - 1 - static_cast<int>(point.y));
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

bool TestStage::until(const std::function<bool()>& condition) {
    using namespace std::chrono;
    for (const auto end = steady_clock::now() + seconds(5); steady_clock::now() < end;) {
        if (condition()) return true;
        // A frame of 0 s lets the stage take in what other threads have posted, without moving its
        // clock.
        step(0);
        std::this_thread::sleep_for(milliseconds(1));
    }
    // Asked once more, for what the last frame brought about.
    return condition();
}

void TestStage::passWallTime(double seconds) {
    wallTime_ += std::chrono::microseconds(toTime(seconds));
}

bool TestStage::heard(const std::string& path) const {
    return std::any_of(sounds.begin(), sounds.end(), [&](const Played& sound) { return sound.path == path; });
}

bool TestStage::answer(const std::string& partOfUrl, const std::string& body, int status) {
    // Requests are appended as they come, so the first match is the oldest. Answered ones have an
    // empty onReply and are passed over, which lets two requests for one address be answered in
    // turn.
    const auto asked = std::find_if(requests.begin(), requests.end(), [&](const Asked& asked) {
        return asked.onReply && asked.request.url.find(partOfUrl) != std::string::npos;
    });
    if (asked == requests.end()) return false;
    const Reply reply{status >= 200 && status < 300, status, body, asked->request.url, asked->request.url};
    // Taking onReply out marks the request as answered; the call itself waits in the inbox.
    inbox()->post([reply, call = std::exchange(asked->onReply, nullptr)] { call(reply); });
    return true;
}
