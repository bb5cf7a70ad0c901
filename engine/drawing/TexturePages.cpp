/*
 * Puts textures on the graphics card and remembers where each one lies. find() is the way in: a
 * texture without a place has its pixels read, gets room on a shared page or a page of its own,
 * and then owns the Spot that says where. Spots and pages know each other: a Spot keeps its page
 * alive, and the page lists its Spots by plain pointers, which the Spot's destructor takes out
 * again. All of it needs a current GL context, destructors included.
 */
#include "engine/drawing/TexturePages.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr unsigned longAgo = 600;  // frames

// Filtering looks one pixel beyond the edge, so pictures on a shared page have their edge twice.
Pixels withBorder(const Pixels& inner) {
    Pixels all(inner.width + 2, inner.height + 2);
    for (int y = 0; y < all.height; ++y) {
        // The clamp gives the first and the last row twice: for 3 rows inside, the 5 outside take
        // 0, 0, 1, 2, 2.
        const std::uint8_t* row = inner.at(0, std::clamp(y - 1, 0, inner.height - 1));
        const std::size_t length = 4 * static_cast<std::size_t>(inner.width);
        std::memcpy(all.at(0, y), row, 4);
        std::memcpy(all.at(1, y), row, length);
        std::memcpy(all.at(all.width - 1, y), row + length - 4, 4);
    }
    return all;
}

void upload(const TexturePages::Page& page, int x, int y, const Pixels& pixels) {
    glBindTexture(GL_TEXTURE_2D, page.id);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.rgba.data());
}

}  // namespace

TexturePages::Page::Page(int width, int height, const Pixels* pixels)
    : width(width), height(height), shared(!pixels), room(width, height) {
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels ? pixels->rgba.data() : nullptr);
}

TexturePages::Page::~Page() {
    glDeleteTextures(1, &id);
}

// Runs when the texture dies or its place is cleared. A page that isn't shared goes with its last
// Spot.
TexturePages::Spot::~Spot() {
    page->room.free(rect);
    std::erase(page->spots, this);
}

TexturePages::TexturePages() {
    GLint largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    side_ = std::min(largest, 4096);
    addPage(side_);
}

void TexturePages::addPage(int height) {
    shared_.push_back(std::make_shared<Page>(side_, height, nullptr));
    Pixels corner(4, 4);
    std::fill(corner.rgba.begin(), corner.rgba.end(), std::uint8_t{255});
    // The page is still empty, so this room is at 0, 0, where the upload below puts it. It is
    // never given back, so no picture covers the white.
    shared_.back()->room.place(corner.width, corner.height);
    upload(*shared_.back(), 0, 0, corner);
}

std::unique_ptr<TexturePages::Spot> TexturePages::makeRoom(int width, int height) {
    const auto on = [&](const std::shared_ptr<Page>& page) -> std::unique_ptr<Spot> {
        const auto rect = page->room.place(width, height);
        if (!rect) return nullptr;
        auto spot = std::make_unique<Spot>();
        spot->page = page;
        spot->rect = *rect;
        return spot;
    };
    for (const auto& page : shared_)
        if (auto spot = on(page)) return spot;
    // What was not drawn for long makes room; it is uploaded again when it comes back.
    for (const auto& page : shared_) {
        // A copy, because clearing a place destroys the Spot, which erases itself from
        // page->spots.
        const auto spots = page->spots;
        for (const Spot* spot : spots)
            if (frame_ - spot->drawn > longAgo) spot->owner->place = nullptr;
        if (auto spot = on(page)) return spot;
    }
    // A picture that is waited for needs no page as large as the first, which takes many frames to make.
    addPage(largestShared + 64);
    // The new page is 1088 high: enough for the corner's row of 4 and the highest bordered
    // picture, 1026.
    return on(shared_.back());
}

const TexturePages::Spot& TexturePages::find(const Texture& texture) {
    if (!texture.place) {
        const Pixels pixels = texture.pixels();
        std::unique_ptr<Spot> spot;
        if (std::max(pixels.width, pixels.height) <= largestShared) {
            const Pixels bordered = withBorder(pixels);
            spot = makeRoom(bordered.width, bordered.height);
            upload(*spot->page, spot->rect.x, spot->rect.y, bordered);
            // The picture starts inside its border, while rect keeps the whole room for freeing.
            spot->x = spot->rect.x + 1;
            spot->y = spot->rect.y + 1;
        } else {
            spot = std::make_unique<Spot>();
            spot->page = std::make_shared<Page>(pixels.width, pixels.height, &pixels);
            // The page is exactly as large as the picture, so this takes all of it.
            spot->rect = *spot->page->room.place(pixels.width, pixels.height);
            spot->x = spot->y = 0;
        }
        spot->owner = &texture;
        spot->page->spots.push_back(spot.get());
        texture.place = std::move(spot);
    }
    Spot& spot = static_cast<Spot&>(*texture.place);
    // Every call renews this, so that makeRoom spares what is still being drawn.
    spot.drawn = frame_;
    return spot;
}
