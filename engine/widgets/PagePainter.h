#pragma once

#include <atomic>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Worker.h"
#include "engine/drawing/Picture.h"

class Inbox;

// Has web pages laid out and painted by a program of its own, painter/. Pages come from anywhere, and a bad
// one breaks any layout: there it breaks nothing else. It has next to no rights, little time and memory, and
// none of what the client has open; it fetches nothing, but says what it lacks. One page after another.
class PagePainter {
public:
    PagePainter(std::filesystem::path program, std::shared_ptr<Inbox> inbox);
    ~PagePainter();

    struct File {
        std::string asked;
        std::string from;  // where it came from, after redirects
        std::string body;  // empty if it could not be had
    };
    struct Order {
        Size view;
        std::vector<File> files;  // the page, and what belongs to it
    };
    struct Link {
        Rect box;  // from the page's upper left
        std::string address;
        int place;  // of the part of this page that it leads to, from the top; -1: to another page
    };
    // Believed only as far as it was checked.
    struct Painting {
        std::vector<std::string> missing;  // addresses; without its style sheets a page is not painted yet
        int height = 0;                    // 0: not painted
        int start = 0;                     // the part that the address names, from the top
        std::vector<Link> links;
        std::vector<PicturePtr> strips;  // from the top down, as wide as the view
    };

    // The answer comes on the main thread, nothing if the page can't be painted. Whoever lets go of the job
    // ends it.
    using Job = std::shared_ptr<void>;
    using OnPainted = std::function<void(const std::optional<Painting>&)>;
    [[nodiscard]] Job paint(Order order, OnPainted call);

private:
    const std::filesystem::path program_;
    const std::shared_ptr<Inbox> inbox_;
    std::atomic<bool> ending_ = false;
    Worker worker_;
};
