/*
 * Loads a page and what belongs to it, and has it painted in rounds until nothing is missing, a
 * limit is met or it can't be painted. Each reply joins order_.files, and the last one under way
 * starts paint(). take() passes on a painting that has a height and fetches what it lacks, which
 * leads to the next round; the listener's ended() closes the whole.
 */
#include "engine/widgets/WebPage.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Stage.h"

namespace {
constexpr std::size_t largestPage = 2 << 20, largestPart = 4 << 20, mostFiles = 40;
constexpr double patience = 15, patienceForParts = 8;  // seconds
constexpr int mostRounds = 5;                          // sheets name other sheets, and those name pictures
}  // namespace

std::shared_ptr<WebPage> WebPage::load(const std::string& address, Size view, Listener listener) {
    const auto page = std::make_shared<WebPage>();
    page->order_.view = view;
    page->listener_ = std::move(listener);
    page->fetch({.url = address, .timeout = patience, .largest = largestPage});
    return page;
}

void WebPage::fetch(Request request) {
    ++underWay_;
    // Held weakly, so a request under way doesn't keep a page that was let go.
    Http::send(std::move(request), [weak = weak_from_this()](const Reply& reply) {
        const auto self = weak.lock();
        if (!self) return;
        // No file yet means that the page itself failed. A part that fails joins with an empty
        // body.
        if (!reply.ok && self->order_.files.empty()) return self->listener_.ended(false);
        self->order_.files.push_back({reply.url, reply.from, reply.ok ? reply.body : ""});
        if (--self->underWay_ == 0) self->paint();
    });
}

void WebPage::paint() {
    ++rounds_;
    job_ = Stage::current().pagePainter()->paint(
        order_, [this](const std::optional<PagePainter::Painting>& painting) { take(painting); });
}

void WebPage::take(const std::optional<PagePainter::Painting>& painting) {
    const auto self = shared_from_this();  // a listener may load another page
    // Paintings 1 to 4 may fetch; what the fifth lacks is filled in empty, and the sixth is the
    // last.
    const bool goesOn = painting && !painting->missing.empty() && rounds_ <= mostRounds;
    if (goesOn) fetchAll(painting->missing);
    if (painting && painting->height > 0) {
        shown_ = true;
        logs::info("page painted: ", painting->height, " pixels high");
        listener_.painted(*painting);
    }
    if (!goesOn) listener_.ended(shown_);
}

void WebPage::fetchAll(const std::vector<std::string>& missing) {
    for (const std::string& address : missing) {
        if (rounds_ < mostRounds && order_.files.size() + static_cast<std::size_t>(underWay_) < mostFiles)
            fetch({.url = address, .timeout = patienceForParts, .largest = largestPart});
        else
            order_.files.push_back({address, address, ""});  // it has to do without
    }
    // With nothing under way no reply would start the next round.
    if (underWay_ == 0) paint();
}
