/*
 * Collects quads into one corner array for each texture page and draws each array with a single
 * call. The constructor builds the program and a shared index buffer, so a GL context must be
 * current by then. quads() only appends and draw() only reads, so a scene drawn into it once can
 * be shown again and again.
 */
#include "ByHand.h"

#include <cstddef>

namespace {

GLuint shader(GLenum kind, const char* code) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &code, nullptr);
    glCompileShader(shader);
    return shader;
}

}  // namespace

ByHand::ByHand(Size shown) {
    const GLuint program = glCreateProgram();
    // Places are in stage units: at a width of 1280, x = 640 becomes 640 * 2 / 1280 - 1 = 0, the
    // middle of clip space.
    glAttachShader(program, shader(GL_VERTEX_SHADER, R"(
        attribute vec2 place;
        attribute vec2 texel;
        attribute vec4 color;
        uniform vec2 size;
        varying vec2 at;
        varying vec4 tint;
        void main() {
            gl_Position = vec4(place * 2.0 / size - 1.0, 0.0, 1.0);
            at = texel;
            tint = color;
        })"));
    glAttachShader(program, shader(GL_FRAGMENT_SHADER, R"(
        precision mediump float;
        uniform sampler2D picture;
        varying highp vec2 at;
        varying lowp vec4 tint;
        void main() { gl_FragColor = texture2D(picture, at) * tint; })"));
    // Locations take effect at linking, so they are bound before it; draw() relies on 0, 1 and 2.
    glBindAttribLocation(program, 0, "place");
    glBindAttribLocation(program, 1, "texel");
    glBindAttribLocation(program, 2, "color");
    glLinkProgram(program);
    glUseProgram(program);
    // glUniform2f writes to the program in use, hence glUseProgram first.
    glUniform2f(glGetUniformLocation(program, "size"), shown.width, shown.height);
    program_ = program;

    glGenBuffers(1, &corners_);
    glGenBuffers(1, &indices_);
    std::vector<GLushort> indices;
    // 16384 quads have 65536 corners, all that a 16-bit index can reach. Quad 1 gives 4, 5, 6, 4,
    // 6, 7.
    for (int quad = 0; quad < 16384; ++quad)
        for (const int corner : {0, 1, 2, 0, 2, 3})
            indices.push_back(static_cast<GLushort>(4 * quad + corner));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(2 * indices.size()), indices.data(),
                 GL_STATIC_DRAW);
}

void ByHand::quads(const Quads& quads, const Texture& texture, Blend) {
    // u and v count texels within the texture; the spot moves them onto its page. With u = 10,
    // spot.x = 100 and a page 1000 wide, the result is 0.11.
    const auto& spot = pages_.find(texture);
    auto& array = arrays_[spot.page->id];
    for (const Vertex& from : quads)
        array.push_back(
            {from.x, from.y, (from.u + static_cast<float>(spot.x)) / static_cast<float>(spot.page->width),
             (from.v + static_cast<float>(spot.y)) / static_cast<float>(spot.page->height), from.color});
}

void ByHand::draw() const {
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    // This blending expects colors already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glUseProgram(program_);
    glBindBuffer(GL_ARRAY_BUFFER, corners_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    for (const GLuint attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
    // While an array buffer is bound, GL takes the pointer argument as a byte offset into it.
    const auto at = [](std::size_t member) { return reinterpret_cast<const void*>(member); };
    for (const auto& [page, array] : arrays_) {
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(array.size() * sizeof(Corner)), array.data(),
                     GL_STREAM_DRAW);
        glBindTexture(GL_TEXTURE_2D, page);
        glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, x)));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, u)));
        // GL_TRUE scales the color bytes from 0..255 to 0..1.
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), at(offsetof(Corner, color)));
        // Four corners take six indices: 8 corners draw 12. The index buffer limits a page to
        // 16384 quads.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(array.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    }
}
