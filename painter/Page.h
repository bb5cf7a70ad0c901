#pragma once

#include <litehtml/litehtml.h>

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "painter/Library.h"
#include "painter/Paper.h"

// A web page as a tall picture. All that it tells is in pixels of that.
class Page {
public:
    struct Link {
        int x, y, width, height;
        int place;  // of the part of this page that it leads to; -1: to another page
        std::string address;
    };

    Page(Library& library, const Library::File& file, int width, int height);  // throws Paper::LacksStyle

    int height() const;  // at least the view's
    // Nothing to read or to see: the page is made of frames, or a script would fill it.
    bool blank() const { return blank_; }
    // The smaller come first: where two meet, a picture lies on a block and not the other way round.
    const std::vector<Link>& links() const { return links_; }
    // Where the part begins that is called so; the top if there is none.
    int placeOf(const std::string& name) const;
    // From the top down, in strips of that height.
    void paint(int strip, const std::function<void(const std::uint32_t* pixels, std::size_t count)>& take);

private:
    void read(const litehtml::element::ptr& element, int x, int y, const std::string& link);
    void addLink(litehtml::element& element, int x, int y, const std::string& target);
    int pixels(int units) const;

    std::string address_;
    int width_, viewHeight_;
    Paper paper_;
    litehtml::context style_;
    litehtml::document::ptr document_;
    double scale_ = 1;  // pixels for a unit of the page
    bool blank_ = true;
    std::vector<Link> links_;
    std::map<std::string, int> names_;
};
