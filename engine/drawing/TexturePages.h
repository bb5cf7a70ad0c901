#pragma once

#include <GLES2/gl2.h>

#include <memory>
#include <vector>

#include "engine/drawing/Shelves.h"
#include "engine/drawing/Texture.h"

// Textures as the graphics card has them: small ones lie together on shared pages, so that neighbours can be
// drawn in one call; large ones have a page of their own.
class TexturePages {
public:
    struct Page;
    // A texture's place, which it owns.
    struct Spot : Texture::Place {
        std::shared_ptr<Page> page;
        Shelves::Spot rect;  // with a border on a shared page
        int x, y;            // of the texture's upper left pixel
        const Texture* owner;
        unsigned drawn;  // in which frame, last
        ~Spot() override;
    };
    struct Page {
        GLuint id = 0;
        int width, height;
        bool shared;
        Shelves room;
        std::vector<Spot*> spots;

        Page(int width, int height, const Pixels* pixels);  // none: shared
        ~Page();
        Page(const Page&) = delete;
    };

    TexturePages();
    void nextFrame() { ++frame_; }
    const Spot& find(const Texture& texture);  // uploads what has no place yet

    static constexpr int largestShared = 1024;  // a side

    // Every shared page is white at this pixel, for what has no picture or no mask.
    static constexpr float white = 2;
    const Page& home() const { return *shared_.front(); }

private:
    void addPage(int height);
    std::unique_ptr<Spot> makeRoom(int width, int height);

    int side_ = 0;
    std::vector<std::shared_ptr<Page>> shared_;
    unsigned frame_ = 0;
};
