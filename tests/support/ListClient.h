#pragma once

#include <cstdlib>
#include <ctime>
#include <string>
#include <vector>

#include "engine/widgets/EditBox.h"
#include "gui/Features.h"
#include "support/LobbyClient.h"

// A player in the hall, seven hours east of Greenwich, who opens a screen of lists and forms and reads it.
class ListClient : public LobbyClient {
public:
    explicit ListClient(Size window = {1280, 720}) : LobbyClient(window) {
        setenv("TZ", "UTC-7", 1);
        tzset();
    }

    void open(Feature feature, const Profile& profile = {}) {
        enterHall(profile);
        opened = openFeature(feature);
    }
    void answer(const std::string& partOfUrl, const std::string& body, int status = 200) {
        ASSERT_TRUE(stage.answer(partOfUrl, body, status)) << partOfUrl;
        stage.step(0);
    }
    const std::string& lastAsked() const { return stage.requests.back().request.url; }

    void tap(Vec2 point) {
        stage.touch(point);
        stage.step(0);
    }
    void type(Vec2 field, const std::string& text) {
        tap(field);
        stage.type(text);
    }
    // The middle of a text; (-1, -1) when it is not shown.
    Vec2 placeOf(const std::string& text) const {
        const auto label = stage.shown(text);
        return label ? label->toScene(label->size().middle()) : Vec2{-1, -1};
    }
    // What the opened screen says between two heights, from left to right.
    Texts line(float from, float to) const {
        std::multimap<float, std::string> found;
        if (const auto screen = opened.lock()) collect(*screen, from, to, found);
        Texts texts;
        for (const auto& [x, text] : found) texts.push_back(text);
        return texts;
    }

    std::weak_ptr<Node> opened;

private:
    static void collect(const Node& node, float from, float to, std::multimap<float, std::string>& found) {
        if (!node.visible()) return;
        if (const auto* label = dynamic_cast<const Label*>(&node); label && !label->text().empty())
            if (const Vec2 at = label->toScene(label->size().middle()); at.y >= from && at.y <= to)
                found.emplace(at.x, label->text());
        for (const auto& child : node.children()) collect(*child, from, to, found);
    }
};

inline std::string listOf(const std::vector<json::Object>& entries) {
    return json::Object::Part(entries).text();
}

// Lists of one entry with each member removed, doubled and of another kind in turn, and what is no list at
// all.
inline Texts spoiled(const std::vector<std::string>& members) {
    Texts lists{"", "null", "{}", "7", "<html>no</html>", "[1,null,[],\"x\"]"};
    for (const std::string& member : members) {
        const std::string key = member.substr(0, member.find(':') + 1);
        std::string others;
        for (const std::string& other : members)
            if (other != member) others += other + ',';
        for (const std::string& instead :
             {std::string("\"\":0"), member + ',' + member, key + "null", key + "[]", key + "\"%s%n(\"",
              key + "-5.5", key + "1e300", key + "-1e300"})
            lists.push_back("[{" + others + instead + "}]");
    }
    return lists;
}
