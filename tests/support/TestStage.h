#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Texture.h"
#include "engine/net/Http.h"
#include "engine/scene/Label.h"
#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"
#include "places/Places.h"

// A stage without a window, stepped by hand: it touches, types and presses back like a player, and writes
// down what would be heard and asked for. It has a scene from the start.
class TestStage : public Stage {
public:
    explicit TestStage(Size size = {1280, 720}, std::filesystem::path data = {},
                       std::filesystem::path assets = places::assets());
    ~TestStage() override;

    // --- What a player does. Each is followed by no frame; step() when one is due.
    // He looks first and never double-clicks, unless he touches in haste. With a pace he takes just as many
    // seconds before each press.
    double pace = 0;
    int unheard = 0;  // presses that nobody took
    void press(Vec2 point);
    void drag(Vec2 to) { input().touchMoved(to); }
    void release(Vec2 point) { input().touchEnded(point); }
    void touch(Vec2 point);
    void touch(const std::shared_ptr<Node>& node, Vec2 beside = {});  // in the middle of it, or beside that
    void touchInHaste(Vec2 point);
    void drag(Vec2 from, Vec2 to);  // in ten moves, one a frame
    void type(const std::string& text) { input().typed(text); }
    void back();

    // --- Finding what is shown, anywhere in the running scene; null when it is not there.
    std::shared_ptr<Node> find(const std::function<bool(const Node&)>& fits) const;
    std::shared_ptr<Node> tagged(int tag) const;
    std::shared_ptr<Node> named(const std::string& name) const;
    std::shared_ptr<Label> shown(const std::string& text) const;  // a visible label with exactly this text

    // --- What it shows, in pixels: 1280 x 720 of them at a scale of 1.
    Pixels picture(float scale = 1);
    Color colorAt(Vec2 point);
    bool savePng(const std::filesystem::path& file, float scale = 1) { return picture(scale).savePng(file); }

    // --- Time. Real time passes without the clock: frames of 0 s until the condition holds; false after 5 s.
    [[nodiscard]] bool until(const std::function<bool()>& condition);
    std::chrono::system_clock::time_point wallTime() const override { return wallTime_; }
    void setWallTime(std::chrono::system_clock::time_point time) { wallTime_ = time; }
    void passWallTime(double seconds);

    // --- What would be heard: looping sounds until they are stopped, others for ever.
    struct Played {
        int id;
        std::string path;
        bool loop;
        bool stopped;
    };
    std::vector<Played> sounds;
    bool heard(const std::string& path) const;

    // --- What would be asked for. answer() replies to the oldest open request whose address holds the text;
    // the reply arrives with the next frame. False when there is none.
    struct Asked {
        Request request;
        OnReply onReply;  // empty once answered
    };
    std::vector<Asked> requests;
    bool answer(const std::string& partOfUrl, const std::string& body, int status = 200);

private:
    void lookOn();

    std::chrono::system_clock::time_point wallTime_{std::chrono::seconds(1'700'000'000)};
};
