#pragma once

#include <functional>
#include <vector>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Clipping.h"
#include "engine/drawing/TexturePages.h"

struct SDL_Window;

// Draws with OpenGL ES 2. Neighbours on one texture page are drawn in one call; neither clipping nor blending
// interrupts it.
//
// A process has one GL context and so one of these, both until it ends. They belong to a small window that
// nobody sees; a real one takes the context over for as long as it is there.
class GlCanvas : public Canvas {
public:
    static GlCanvas& get();  // for the thread that calls, once the one before has left
    static void leave();

    using Draw = std::function<void(Canvas&)>;
    // A frame of the window: the given design units fill this part of it, in pixels; the rest is black.
    void frame(const Rect& part, Size shown, const Draw& draw);
    // The same on a clear ground of its own, also in the middle of a frame.
    Pixels paint(Size shown, float scale, const Draw& draw);
    int drawCalls() const { return drawCalls_; }  // of the last frame

    void quads(const Quads& quads, const Texture& texture, Blend blend) override;
    void fill(const Quads& quads, Blend blend) override;
    void push(const Clip& clip) override;
    void pop() override { sheet_.openings.pop_back(); }

private:
    struct Home {
        SDL_Window* window = nullptr;
        void* context = nullptr;
        Home();
    };
    using Page = TexturePages::Page;
    struct Program {
        GLuint id = 0;
        GLint view = 0;
    };
    struct Masked {
        Opening opening;
        const TexturePages::Spot* mask;
        bool aroundToo;
    };
    struct Batch {
        const Page* picture;
        const Page* mask;  // none: nothing in it is masked
        std::size_t begin;
    };
    // What is being drawn on.
    struct Sheet {
        std::vector<Corner> corners;
        std::vector<Batch> batches;
        std::vector<Masked> openings;
    };

    GlCanvas();
    static Program program(const char* fragment);
    void add(const Quads& quads, const Page& page, float x, float y, Blend blend);
    void cut(Polygon shape, std::size_t opening);
    void flush(Size shown);

    const Home home_;  // comes first
    TexturePages pages_;
    Program plain_, masked_;
    GLuint corners_ = 0, indices_ = 0;
    Sheet sheet_;
    int drawCalls_ = 0;
};
