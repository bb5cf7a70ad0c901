#pragma once

#include <chrono>
#include <ctime>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Input.h"

class Canvas;
struct Animation;
struct SkeletonData;
class Fonts;
class HttpSender;
class PagePainter;
class Pictures;
class Scene;
class Settings;
class SoundDevice;

// Calls from other threads, made on the main thread in the next frame. A thread keeps the shared_ptr: what it
// posts after the stage has gone is dropped.
class Inbox {
public:
    void post(std::function<void()> call);
    // Whoever sleeps between frames is woken when a call comes. On the thread that posts it.
    void onPost(std::function<void()> wake);
    void deliver();
    void close();  // drops what is there and what still comes

private:
    std::mutex guard_;
    std::vector<std::function<void()>> calls_;
    std::function<void()> wake_;
    bool closed_ = false;
};

// The one thing that exists once: the running scene, the clock, the input, the caches and the devices.
class Stage {
public:
    struct Options {
        Size size{1280, 720};                       // design units; always 720 high
        std::vector<std::filesystem::path> assets;  // searched in this order
        std::filesystem::path data;                 // where settings are kept; empty: nowhere
    };

    explicit Stage(Options options);
    virtual ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    static Stage& current();
    // Off the tree, stopped or replaced: released at the end of the frame, so that a callback may finish.
    static void release(std::shared_ptr<void> thing);

    Size size() const { return options_.size; }
    const Options& options() const { return options_; }
    const std::shared_ptr<Scene>& scene() const { return scene_; }  // null before the first one
    void show(std::shared_ptr<Scene> scene);
    // Lets go of the scene, and of all that was released, at once: before what the screens know of goes.
    void clear();

    // Timers of objects that are no nodes.
    Timer every(double seconds, std::function<void()> call);
    Timer after(double seconds, std::function<void()> call);

    // One frame: input, replies from other threads, timers, per-frame updates, actions. Drawing is the
    // window's.
    void step(double seconds);
    // Frames of 1/60 s up to exactly there.
    void run(double seconds);
    void draw(Canvas& canvas);
    // Called at the start of each frame; a window brings its events here.
    void setEventSource(std::function<void()> source) { events_ = std::move(source); }

    // Out of sight and back: settings are written, sounds rest; for the window no time passes in between.
    void pause();
    void resume();
    void onPause(std::function<void()> call) { paused_ = std::move(call); }
    void onResume(std::function<void()> call) { resumed_ = std::move(call); }
    void quit() { quitting_ = true; }
    bool quitting() const { return quitting_; }

    // Web pages are shown outside: whoever embeds the program says how. False: it could not be opened.
    void setBrowser(std::function<bool(const std::string& address)> open) { browser_ = std::move(open); }
    bool browse(const std::string& address);  // only web addresses
    // What web views need to show pages themselves: the program page_painter.
    void setPagePainter(const std::filesystem::path& program);
    PagePainter* pagePainter() { return pagePainter_.get(); }  // null: none

    // The only source of real time, for time stamps and time spent out of sight.
    virtual std::chrono::system_clock::time_point wallTime() const {
        return std::chrono::system_clock::now();
    }
    std::tm localTime() const;

    Clock& clock() { return clock_; }
    Input& input() { return input_; }
    Pictures& pictures() { return *pictures_; }
    // Read or made once, known by a name.
    template <class T>
    using Known = std::map<std::string, std::shared_ptr<const T>>;
    Known<Animation>& animations() { return animations_; }
    Known<SkeletonData>& skeletons() { return skeletons_; }
    Fonts& fonts() { return *fonts_; }
    Settings& settings() { return *settings_; }
    // Made when they are first asked for, unless a test has put its own there.
    HttpSender& http();
    SoundDevice& sound();
    const std::shared_ptr<Inbox>& inbox() const { return inbox_; }

protected:
    std::unique_ptr<HttpSender> http_;
    std::unique_ptr<SoundDevice> sound_;

private:
    void emptyBin();

    Options options_;
    std::shared_ptr<Inbox> inbox_ = std::make_shared<Inbox>();
    Clock clock_;
    Input input_;
    std::unique_ptr<Pictures> pictures_;
    Known<Animation> animations_;
    Known<SkeletonData> skeletons_;
    std::unique_ptr<Fonts> fonts_;
    std::unique_ptr<Settings> settings_;
    std::vector<std::shared_ptr<void>> bin_;
    std::shared_ptr<Scene> scene_;
    std::function<void()> events_, paused_, resumed_;
    std::function<bool(const std::string&)> browser_;
    std::unique_ptr<PagePainter> pagePainter_;
    bool quitting_ = false;
};
