/*
 * Collects quads as corners and batches, then draws them with OpenGL in one go. Quads and plain
 * fills pass through add, which starts a batch when the page or the mask changes and sends clipped
 * quads through cut, opening by opening. No quad is drawn until flush, which works through the
 * sheet and empties it. A frame is flushed to the window, a painting to a texture of its own while
 * the outer sheet is set aside. Both need a current context in their thread, which get sees to.
 */
#include "engine/drawing/GlCanvas.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <stdexcept>
#include <string>
#include <utility>

#ifdef __SANITIZE_ADDRESS__
// Where the driver's thread-local memory happens to lie just so, the search for leaks misreads its size and
// crashes.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}
#endif

namespace {

// The last corner is 4 * 16384 - 1 = 65535, the largest GLushort.
constexpr std::size_t mostQuads = 16384;  // that 16-bit indices reach

constexpr const char* vertexCode = R"(
    attribute vec2 place;
    attribute vec4 texels;
    attribute vec4 color;
    uniform vec4 view;
    varying vec4 at;
    varying vec4 tint;
    void main() {
        gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
        at = texels;
        tint = color;
    })";

constexpr const char* plainCode = R"(
    precision mediump float;
    uniform sampler2D picture;
    varying highp vec4 at;
    varying lowp vec4 tint;
    void main() { gl_FragColor = texture2D(picture, at.xy) * tint; })";

constexpr const char* maskedCode = R"(
    precision mediump float;
    uniform sampler2D picture;
    uniform sampler2D mask;
    varying highp vec4 at;
    varying lowp vec4 tint;
    void main() { gl_FragColor = texture2D(picture, at.xy) * tint * texture2D(mask, at.zw).a; })";

// Added light covers nothing, so it goes into the same call as what does.
Color premultiplied(Color color, Blend blend) {
    // The colour is scaled while the alpha is still there. With an alpha of 0 the blending in
    // flush keeps what lies below and adds the colour to it.
    if (color.a != 255) color = color * Color{color.a, color.a, color.a};
    if (blend == Blend::Add) color.a = 0;
    return color;
}

GLuint compiled(GLenum kind, const char* code) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &code, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    std::string why(1000, '\0');
    glGetShaderInfoLog(shader, static_cast<GLsizei>(why.size()), nullptr, why.data());
    throw std::runtime_error("shader: " + why);
}

}  // namespace

GlCanvas::Home::Home() {
    // A video driver already in use is kept. The attributes hold for windows made after them, so
    // they come first. Whichever step fails, context stays null and the one check at the end
    // throws.
    const bool ready = SDL_GetCurrentVideoDriver() || SDL_VideoInit("offscreen") == 0;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    if (ready) window = SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    if (window) context = SDL_GL_CreateContext(window);
    if (!context) throw std::runtime_error(std::string("no OpenGL: ") + SDL_GetError());
}

GlCanvas& GlCanvas::get() {
    // Never destroyed: pictures may die later than any window, and drivers leak when their context is closed.
    static GlCanvas* const only = new GlCanvas;
    // A context that is already current, such as that of a real window, is left in place.
    if (!SDL_GL_GetCurrentContext()) SDL_GL_MakeCurrent(only->home_.window, only->home_.context);
    return *only;
}

void GlCanvas::leave() {
    // A context can be current in only one thread at a time, so it must be let go here before
    // another thread calls get.
    SDL_GL_MakeCurrent(nullptr, nullptr);
    SDL_TLSCleanup();  // this thread may end
}

GlCanvas::GlCanvas() : plain_(program(plainCode)), masked_(program(maskedCode)) {
    glGenBuffers(1, &corners_);
    glGenBuffers(1, &indices_);
    std::vector<GLushort> indices;
    // Two triangles for each quad: the second quad has the indices 4, 5, 6 and 4, 6, 7.
    for (std::size_t quad = 0; quad < mostQuads; ++quad)
        for (const int corner : {0, 1, 2, 0, 2, 3})
            indices.push_back(static_cast<GLushort>(4 * quad + corner));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof indices[0]),
                 indices.data(), GL_STATIC_DRAW);
}

GlCanvas::Program GlCanvas::program(const char* fragment) {
    Program program{glCreateProgram(), 0};
    glAttachShader(program.id, compiled(GL_VERTEX_SHADER, vertexCode));
    glAttachShader(program.id, compiled(GL_FRAGMENT_SHADER, fragment));
    // Locations take effect at linking, so they are bound before it. The attribute pointers in
    // flush count on 0, 1 and 2.
    glBindAttribLocation(program.id, 0, "place");
    glBindAttribLocation(program.id, 1, "texels");
    glBindAttribLocation(program.id, 2, "color");
    glLinkProgram(program.id);
    glUseProgram(program.id);
    // Uniforms are set in the program in use, hence glUseProgram first. The plain program has no
    // mask: its location is -1, which GL ignores.
    glUniform1i(glGetUniformLocation(program.id, "picture"), 0);
    glUniform1i(glGetUniformLocation(program.id, "mask"), 1);
    program.view = glGetUniformLocation(program.id, "view");
    return program;
}

// --- Collecting

void GlCanvas::quads(const Quads& quads, const Texture& texture, Blend blend) {
    if (quads.empty()) return;
    const auto& spot = pages_.find(texture);
    add(quads, *spot.page, static_cast<float>(spot.x), static_cast<float>(spot.y), blend);
}

void GlCanvas::fill(const Quads& quads, Blend blend) {
    const auto& batches = sheet_.batches;
    // Plain colours are taken from the white spot of a shared page. If the last batch is on such a
    // page they join it, otherwise they go to the home page.
    const bool white = !batches.empty() && batches.back().picture->shared;
    const Page& page = white ? *batches.back().picture : pages_.home();
    add(quads, page, TexturePages::white, TexturePages::white, blend);
}

void GlCanvas::push(const Clip& clip) {
    // Openings stand from the outermost to the innermost; add and cut rely on that order.
    sheet_.openings.push_back(
        {Opening(clip), clip.mask ? &pages_.find(*clip.mask) : nullptr, clip.aroundToo});
}

void GlCanvas::add(const Quads& quads, const Page& page, float x, float y, Blend blend) {
    auto& [corners, batches, openings] = sheet_;
    const Page* mask = nullptr;
    for (const Masked& opening : openings)
        if (opening.mask) mask = opening.mask->page.get();
    // What comes before the first mask stays without one: looking at two textures for every pixel is slow.
    if (batches.empty() || batches.back().picture != &page || (mask && batches.back().mask != mask))
        batches.push_back({&page, mask, corners.size()});

    const float width = 1 / static_cast<float>(page.width), height = 1 / static_cast<float>(page.height);
    // Corners without a mask point at the white spot, so they can stay in a batch that has a mask.
    const float unmasked = TexturePages::white / static_cast<float>(pages_.home().width);
    const auto corner = [&](const Vertex& from) -> Corner {
        return {from.x,
                from.y,
                (from.u + x) * width,
                (from.v + y) * height,
                unmasked,
                unmasked,
                premultiplied(from.color, blend)};
    };
    if (openings.empty()) {
        const std::size_t begin = corners.size();
        corners.resize(begin + quads.size());
        std::transform(quads.begin(), quads.end(), corners.begin() + static_cast<std::ptrdiff_t>(begin),
                       corner);
        return;
    }
    for (std::size_t quad = 0; quad + 4 <= quads.size(); quad += 4) {
        Polygon shape;
        for (std::size_t i = 0; i < 4; ++i) shape.add(corner(quads[quad + i]));
        cut(shape, 0);
    }
}

void GlCanvas::cut(Polygon shape, std::size_t index) {
    // The shape has passed its last box. Five corners give the quads 0, 1, 2, 3 and 0, 3, 4, 4,
    // whose second triangle is empty; the fixed index buffer needs four corners for each quad.
    if (index == std::min(sheet_.openings.size(), Polygon::mostBoxes)) {
        // A fan of quads; the last one may be half a one.
        for (int i = 1; i + 1 < shape.count; i += 2)
            for (const int corner : {0, i, i + 1, std::min(i + 2, shape.count - 1)})
                sheet_.corners.push_back(shape.corners[corner]);
        return;
    }
    const auto& [opening, mask, aroundToo] = sheet_.openings[index];
    // The shape shrinks from edge to edge, so the pieces beyond never overlap. With aroundToo each
    // goes on to the inner boxes at once, without this opening's mask. Fewer than three corners
    // make no area: such a piece is dropped, and such a shape ends the work here.
    for (int edge = 0; edge < 4; ++edge) {
        const Polygon beyond = opening.cut(shape, edge);
        if (aroundToo && beyond.count > 2) cut(beyond, index + 1);
        if (shape.count < 3) return;
    }
    // An inner opening comes later and overwrites what an outer one wrote, so the innermost mask
    // counts. Halfway across a mask 64 wide that starts at 128 on a page of 1024, maskU is (0.5 *
    // 64 + 128) / 1024 = 0.15625.
    for (int i = 0; mask && i < shape.count; ++i) {
        Corner& corner = shape.corners[i];
        const Vec2 at = opening.inBox(corner);
        const auto texel = [](float part, int length, int begin, int page) {
            return (part * static_cast<float>(length) + static_cast<float>(begin)) / static_cast<float>(page);
        };
        corner.maskU = texel(at.x, mask->owner->width(), mask->x, mask->page->width);
        corner.maskV = texel(at.y, mask->owner->height(), mask->y, mask->page->height);
    }
    cut(shape, index + 1);
}

// --- Drawing

void GlCanvas::flush(Size shown) {
    auto& [corners, batches, openings] = sheet_;
    drawCalls_ = 0;
    glBindBuffer(GL_ARRAY_BUFFER, corners_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Corner)), corners.data(),
                 GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    glEnable(GL_BLEND);
    // The colours are already multiplied by their alpha, hence GL_ONE.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (const GLuint attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
    for (const Program& program : {plain_, masked_}) {
        glUseProgram(program.id);
        // Scene x from 0 to shown.width becomes -1 to 1: with a width of 800, 200 gives 200 * 2 /
        // 800 - 1 = -0.5.
        glUniform4f(program.view, 2 / shown.width, 2 / shown.height, -1, -1);
    }

    for (std::size_t i = 0; i < batches.size(); ++i) {
        const Batch& batch = batches[i];
        const std::size_t end = i + 1 < batches.size() ? batches[i + 1].begin : corners.size();
        glUseProgram(batch.mask ? masked_.id : plain_.id);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, batch.mask ? batch.mask->id : 0);
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, batch.picture->id);
        // The indices start at 0 in each call, so for a long batch the attribute pointers move on
        // instead. 40000 quads take three calls, of 16384, 16384 and 7232.
        for (std::size_t begin = batch.begin; begin < end; begin += 4 * mostQuads) {
            const auto at = [begin](std::size_t member) {
                return reinterpret_cast<const void*>(begin * sizeof(Corner) + member);
            };
            glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, x)));
            // Four floats in one attribute: u, v, maskU and maskV must stay next to each other in
            // Corner. The colour's bytes arrive as 0 to 1.
            glVertexAttribPointer(1, 4, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, u)));
            glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner),
                                  at(offsetof(Corner, color)));
            const std::size_t quads = std::min(end - begin, 4 * mostQuads) / 4;
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(6 * quads), GL_UNSIGNED_SHORT, nullptr);
            ++drawCalls_;
        }
    }
    // The batches point to pages and must not outlive the frame. Clearing keeps the vectors'
    // memory for the next one.
    corners.clear();
    batches.clear();
    openings.clear();
}

void GlCanvas::frame(const Rect& part, Size shown, const Draw& draw) {
    pages_.nextFrame();
    draw(*this);
    // Bound only after draw, since a paint within it binds a framebuffer and changes the clear
    // colour. The clearing ignores the viewport, which makes the rest of the window black.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(static_cast<GLint>(part.x), static_cast<GLint>(part.y), static_cast<GLsizei>(part.width),
               static_cast<GLsizei>(part.height));
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    flush(shown);
}

Pixels GlCanvas::paint(Size shown, float scale, const Draw& draw) {
    const auto pixels = [scale](float units) {
        return std::max(1, static_cast<int>(std::lround(units * scale)));
    };
    const int width = pixels(shown.width), height = pixels(shown.height);
    // An empty sheet also means that the clips in force outside don't cut this drawing.
    Sheet outer = std::exchange(sheet_, {});
    // In the middle of a frame the outer batches still point to pages, so no new frame is begun
    // for them.
    if (outer.batches.empty()) pages_.nextFrame();
    draw(*this);

    const Page ground(width, height, nullptr);
    GLuint frame = 0;
    GLint viewport[4];
    glGetIntegerv(GL_VIEWPORT, viewport);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, ground.id, 0);
    glViewport(0, 0, width, height);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    flush(shown);

    Pixels below(width, height), painted(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, below.rgba.data());
    // GL hands over the lowest row first, while Pixels begin with the upper one: of three rows,
    // row 0 comes from row 2.
    for (int y = 0; y < height; ++y) std::copy_n(below.at(0, height - 1 - y), 4 * width, painted.at(0, y));

    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &frame);
    // The outer drawing finds the viewport and its sheet as they were.
    glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
    sheet_ = std::move(outer);
    return painted;
}
