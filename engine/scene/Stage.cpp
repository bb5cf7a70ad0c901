/*
 * Runs the frame and owns what the scene lives on: clock, input, caches, devices and the bin of
 * released objects. step() takes events first, then calls from other threads, then the clock, and
 * empties the bin after these, so that whatever they released lives until they have returned.
 * Inbox is the part meant for other threads; it has its own lock and may outlive the stage.
 */
#include "engine/scene/Stage.h"

#include <SDL2/SDL_cpuinfo.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/drawing/GlCanvas.h"
#include "engine/drawing/Picture.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Node.h"
#include "engine/sound/Mixer.h"
#include "engine/type/Font.h"
#include "engine/widgets/PagePainter.h"

namespace {
Stage* theStage = nullptr;
}

void Inbox::post(std::function<void()> call) {
    std::lock_guard lock(guard_);
    if (closed_) return;
    calls_.push_back(std::move(call));
    // Called under the lock, so once onPost(nullptr) has returned no earlier wake is still
    // running. For the same reason a wake must not use the inbox itself.
    if (wake_) wake_();
}

void Inbox::onPost(std::function<void()> wake) {
    std::lock_guard lock(guard_);
    wake_ = std::move(wake);
}

void Inbox::deliver() {
    std::vector<std::function<void()>> calls;
    {
        std::lock_guard lock(guard_);
        // Taken out first, so the calls run without the lock and may post again; what they post
        // waits for the next delivery.
        calls.swap(calls_);
    }
    for (const auto& call : calls) call();
}

void Inbox::close() {
    // Declared before the lock and so destroyed after it is released: the destructor of a dropped
    // call may post without a deadlock.
    std::vector<std::function<void()>> calls;
    std::lock_guard lock(guard_);
    closed_ = true;
    calls.swap(calls_);
}

Stage::Stage(Options options) : options_(std::move(options)) {
    if (theStage) throw std::logic_error("there is one stage at a time");
    theStage = this;
    // SDL asks the processor what it can do once, and without a lock. When threads race for that, it may keep
    // the answer "nothing", and then converts no sound for the rest of the evening.
    SDL_SIMDGetAlignment();
    pictures_ = std::make_unique<Pictures>();
    fonts_ = std::make_unique<Fonts>();
    settings_ = std::make_unique<Settings>(options_.data);
}

Stage::~Stage() {
    if (scene_) scene_->setOnStage(false);
    scene_ = nullptr;
    // What waits for a reply may hold nodes; they go while there is a stage.
    http_ = nullptr;
    inbox_->close();
    emptyBin();
    animations_.clear();
    skeletons_.clear();
    fonts_ = nullptr;
    pictures_ = nullptr;
    GlCanvas::leave();  // the next stage may stand on another thread
    // Comes last, because destructors run by the steps above may still ask for the stage or
    // release things into its bin.
    theStage = nullptr;
}

Stage& Stage::current() {
    if (!theStage) throw std::logic_error("no stage yet");
    return *theStage;
}

void Stage::release(std::shared_ptr<void> thing) {
    if (theStage) theStage->bin_.push_back(std::move(thing));
}

void Stage::clear() {
    show(nullptr);
    emptyBin();
}

// The exchange leaves bin_ empty while the old contents are destroyed, so their destructors can
// add to it; the loop goes on until nothing new has come.
void Stage::emptyBin() {
    // What is released may release more.
    while (!bin_.empty()) std::exchange(bin_, {}).clear();
}

void Stage::show(std::shared_ptr<Scene> scene) {
    if (scene == scene_) return;
    if (scene_) {
        // scene() is already null while the old scene shuts down. Releasing it, not dropping it,
        // lets a callback inside it switch scenes and still return.
        const auto old = std::exchange(scene_, nullptr);
        old->endJobs();
        old->setOnStage(false);
        release(old);
    }
    scene_ = std::move(scene);
    if (scene_) scene_->setOnStage(true);
}

HttpSender& Stage::http() {
    if (!http_) http_ = std::make_unique<HttpClient>(inbox_);
    return *http_;
}

SoundDevice& Stage::sound() {
    if (!sound_) sound_ = std::make_unique<Mixer>();
    return *sound_;
}

Timer Stage::every(double seconds, std::function<void()> call) {
    return Timer(Running(clock_.timer(nullptr, seconds, Clock::forEver, std::move(call))));
}

Timer Stage::after(double seconds, std::function<void()> call) {
    return Timer(Running(clock_.timer(nullptr, seconds, 1, std::move(call))));
}

void Stage::step(double seconds) {
    clock_.begin();
    if (events_) events_();
    inbox_->deliver();
    clock_.advance(toTime(seconds));
    clock_.sweep();
    emptyBin();
    input_.look();
}

void Stage::run(double seconds) {
    constexpr Time frame = 16667;
    // The last frame takes what is left: one second is 59 frames of 16667 and one of 16647.
    for (Time left = toTime(seconds); left > 0; left -= frame) step(toSeconds(std::min(left, frame)));
}

void Stage::draw(Canvas& canvas) {
    if (scene_) scene_->visit(canvas, Look{});
}

// The settings are written last, so that changes made by the pause callback are saved with them.
void Stage::pause() {
    if (paused_) paused_();
    if (sound_) sound_->pause(true);
    settings_->write();
}

void Stage::resume() {
    if (sound_) sound_->pause(false);
    if (resumed_) resumed_();
}

bool Stage::browse(const std::string& address) {
    const bool web = address.starts_with("http://") || address.starts_with("https://");
    return web && browser_ && browser_(address);
}

void Stage::setPagePainter(const std::filesystem::path& program) {
    pagePainter_ = std::make_unique<PagePainter>(program, inbox_);
}

std::tm Stage::localTime() const {
    const std::time_t now = std::chrono::system_clock::to_time_t(wallTime());
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}
