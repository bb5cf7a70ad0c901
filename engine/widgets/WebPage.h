#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/net/Http.h"
#include "engine/widgets/PagePainter.h"

// A page on its way to a view: fetched, with the style sheets and pictures that the painter misses, and
// painted. It goes with its owner.
class WebPage : public std::enable_shared_from_this<WebPage> {
public:
    struct Listener {
        std::function<void(const PagePainter::Painting&)> painted;  // again when its pictures have come
        std::function<void(bool shown)> ended;                      // not shown: it can't be
    };
    static std::shared_ptr<WebPage> load(const std::string& address, Size view, Listener listener);

private:
    void fetch(Request request);
    void fetchAll(const std::vector<std::string>& missing);
    void paint();
    void take(const std::optional<PagePainter::Painting>& painting);

    PagePainter::Order order_;
    Listener listener_;
    PagePainter::Job job_;
    int underWay_ = 0;  // requests
    int rounds_ = 0;
    bool shown_ = false;
};
