/*
 * Draws a node's children through a mask made from the stencil sprite's alpha. drawBranch() asks
 * for a new mask only when the stencil's picture or size has changed, and maskOf() shares one mask
 * among stencils that look the same. The stencil's place is not part of the mask but goes to the
 * canvas with each drawing, so moving the stencil needs no new mask.
 */
#include "engine/scene/ClipNode.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <string>

namespace {

constexpr float largest = 1024;  // a mask's side

// How much of the stencil is there, as a texture over its box. A tenth of its alpha is the edge; around it
// the mask rises from nothing to all, so that edges stay smooth.
Pixels drawMask(Pixels mask, const Quads& stencil, const Pixels& picture, float height, float scale,
                bool inverted) {
    const auto pixel = [](float at, int end) {
        return std::clamp(static_cast<int>(std::lround(at)), 0, end);
    };
    for (std::size_t quad = 0; quad + 4 <= stencil.size(); quad += 4) {
        const Vertex &from = stencil[quad], &along = stencil[quad + 1], &to = stencil[quad + 2],
                     &up = stencil[quad + 3];
        // Vertices count y upwards and mask rows go down, hence height minus y. Taking min and max
        // lets mirrored quads work, and a quad without width or height gives no pixels, so the
        // divisions below never meet 0.
        const int left = pixel(std::min(from.x, to.x) * scale, mask.width),
                  right = pixel(std::max(from.x, to.x) * scale, mask.width),
                  top = pixel((height - std::max(from.y, to.y)) * scale, mask.height),
                  bottom = pixel((height - std::min(from.y, to.y)) * scale, mask.height);
        for (int y = top; y < bottom; ++y) {
            for (int x = left; x < right; ++x) {
                // Measured at the pixel's middle, as a share of the way between opposite corners.
                const float across = ((static_cast<float>(x) + 0.5f) / scale - from.x) / (to.x - from.x),
                            rise =
                                (height - (static_cast<float>(y) + 0.5f) / scale - from.y) / (to.y - from.y);
                // Both directions count for u and for v, so a picture that lies turned in its
                // texture is read rightly.
                const float u = from.u + (along.u - from.u) * across + (up.u - from.u) * rise,
                            v = from.v + (along.v - from.v) * across + (up.v - from.v) * rise;
                const int alpha = picture.at(std::clamp(static_cast<int>(u), 0, picture.width - 1),
                                             std::clamp(static_cast<int>(v), 0, picture.height - 1))[3];
                // Alpha 25 gives 125, about half; from 51 on the mask is full.
                std::fill_n(mask.at(x, y), 4, static_cast<std::uint8_t>(std::min(255, alpha * 5)));
            }
        }
    }
    // Waits until all quads are drawn, as it also flips the pixels that none of them covers.
    if (inverted)
        for (std::uint8_t& part : mask.rgba) part = 255 - part;
    return mask;
}

std::shared_ptr<const Texture> maskOf(const Sprite& stencil, bool inverted) {
    const Size box = stencil.size();
    Quads quads;
    stencil.addTo(quads, {});
    const auto picture = stencil.picture()->texture;

    // All that the mask depends on, byte for byte.
    std::string key(inverted ? "around" : "within");
    const auto depends = [&key](const auto& what, std::size_t size) {
        key.append(reinterpret_cast<const char*>(&what), size);
    };
    const Texture* const address = picture.get();
    depends(address, sizeof address);
    depends(box, sizeof box);
    // Only the bytes before color count: drawMask() does not read it, so stencils of different
    // tint can share a mask.
    for (const Vertex& vertex : quads) depends(vertex, offsetof(Vertex, color));
    return Pictures::shared(key, [&] {
        // Only shrinks: a box of 2048 by 512 gets scale 0.5 and a mask of 1024 by 256. The 1 in
        // the max keeps an empty box from dividing by 0.
        const float scale = std::min(1.f, largest / std::max({box.width, box.height, 1.f}));
        const int width = std::max(1, static_cast<int>(std::ceil(box.width * scale))),
                  height = std::max(1, static_cast<int>(std::ceil(box.height * scale)));
        // It keeps the picture, so that no other one ever has its address.
        return std::make_shared<Texture>(width, height, [=] {
            return drawMask(Pixels(width, height), quads, picture->pixels(), box.height, scale, inverted);
        });
    });
}

}  // namespace

void ClipNode::setInverted(bool inverted) {
    inverted_ = inverted;
    // Forgets the picture, since drawBranch() compares just picture and size and would keep the
    // old mask.
    masked_ = nullptr;
}

void ClipNode::drawBranch(Canvas& canvas) {
    const Size box = stencil_->size();
    const PicturePtr& picture = stencil_->picture();
    if (masked_ != picture || maskedSize_ != box) {
        masked_ = picture;
        maskedSize_ = box;
        mask_ = picture ? maskOf(*stencil_, inverted_) : nullptr;
    }
    canvas.push({look().place * stencil_->toParent(), box, mask_.get(), inverted_});
    Node::drawBranch(canvas);
    canvas.pop();
}
