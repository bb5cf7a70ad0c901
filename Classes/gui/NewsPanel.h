#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "util/Json.h"

class ListView;
class WebView;

// One post of the portal's news.
struct TinTucData {
    std::string id;
    std::string title;
    std::string time;  // "20/05/2016"
    std::string link;  // without a scheme

    static std::vector<TinTucData> readList(const json::Value& answer);
};

// The news as a list; a touch on a post shows its page in the list's place, with a way back. It lies over the
// whole window.
class NewsPanel : public Node {
public:
    struct Style {
        float listHeight;
        Rect page;
        Vec2 back;
        float zoom;  // of a pressed row
        std::string (*shownTitle)(const std::string& title);
        std::string (*address)(const std::string& link);
    };

    void init(const Style& style);
    void load();  // behind the busy overlay; without an answer the posts stay as they are

private:
    void showPosts(std::vector<TinTucData> posts);
    std::shared_ptr<Node> row(const TinTucData& post) const;
    void showPage(bool shown);

    Style style_{};
    std::vector<TinTucData> posts_;
    std::shared_ptr<ListView> list_;
    std::shared_ptr<WebView> page_;
    std::shared_ptr<Node> back_;
};
