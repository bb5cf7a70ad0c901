#include "engine/drawing/Texture.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/base/Geometry.h"

namespace {

// Larger than any real picture; what claims to be larger is out to fill the memory.
constexpr int largest = 8192;

struct Free {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

Surface over(Pixels& pixels) {
    return Surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels.rgba.data(), pixels.width, pixels.height, 32,
                                                      4 * pixels.width, SDL_PIXELFORMAT_RGBA32));
}

}  // namespace

Pixels::Pixels(int width, int height)
    : width(width), height(height), rgba(4 * static_cast<std::size_t>(width) * height) {}

std::optional<std::pair<int, int>> Pixels::sizeOf(std::string_view start) {
    const auto number = [&](std::size_t at, int bytes) {
        int value = 0;
        for (; bytes > 0; --bytes, ++at) value = value << 8 | static_cast<std::uint8_t>(start[at]);
        return value;
    };
    if (start.starts_with(std::string_view("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16)) && start.size() >= 24)
        return std::pair(number(16, 4), number(20, 4));
    if (!start.starts_with("\xff\xd8")) return std::nullopt;
    // A JPEG is a row of segments, each with a kind and a length, and maybe fill bytes before it; the size
    // stands in the one that starts the frame.
    for (std::size_t at = 2; at + 9 <= start.size();) {
        const int kind = number(at, 2);
        if (kind >= 0xffc0 && kind <= 0xffcf && kind != 0xffc4 && kind != 0xffc8 && kind != 0xffcc)
            return std::pair(number(at + 7, 2), number(at + 5, 2));
        // Decoders look for the next segment elsewhere, and find another size.
        if (kind < 0xffc0 || (kind >= 0xffd0 && kind <= 0xffd9)) break;
        at += kind == 0xffff ? 1 : 2 + static_cast<std::size_t>(number(at + 2, 2));
    }
    return std::nullopt;
}

std::optional<Pixels> Pixels::decode(const std::string& bytes) {
    // Some pictures from the web claim more than memory holds, so their size is looked at first.
    const auto [width, height] = sizeOf(bytes).value_or(std::pair(1, 1));
    if (width < 1 || height < 1 || width > largest || height > largest) return std::nullopt;
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!stream) return std::nullopt;
    // What only starts like a JPEG would else be read as something whose size nobody has looked at.
    const Surface raw(bytes.starts_with("\xff\xd8") ? IMG_LoadJPG_RW(stream) : IMG_Load_RW(stream, 0));
    SDL_RWclose(stream);
    if (!raw || raw->w < 1 || raw->h < 1 || raw->w > largest || raw->h > largest) return std::nullopt;
    Pixels pixels(raw->w, raw->h);
    const Surface rgba(over(pixels));
    SDL_SetSurfaceBlendMode(raw.get(), SDL_BLENDMODE_NONE);
    if (!rgba || SDL_BlitSurface(raw.get(), nullptr, rgba.get(), nullptr) != 0) return std::nullopt;
    for (auto pixel = pixels.rgba.begin(); pixel != pixels.rgba.end(); pixel += 4) {
        const int alpha = pixel[3];
        if (alpha == 255) continue;  // most are solid or clear
        for (int i = 0; i < 3; ++i) pixel[i] = times(pixel[i], alpha);
    }
    return pixels;
}

bool Pixels::savePng(const std::filesystem::path& file) const {
    Pixels straight = *this;
    for (auto pixel = straight.rgba.begin(); pixel != straight.rgba.end(); pixel += 4)
        for (int i = 0; pixel[3] && i < 3; ++i)
            pixel[i] = static_cast<std::uint8_t>(std::min(255, (pixel[i] * 255 + pixel[3] / 2) / pixel[3]));
    const Surface surface(over(straight));
    return surface && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}

Texture::Texture(Pixels pixels)
    : Texture(pixels.width, pixels.height, [pixels = std::move(pixels)] { return pixels; }) {}

Pixels Texture::pixels() const {
    return early_.valid() ? early_.get() : source_();
}

void Texture::preload() const {
    if (place || early_.valid()) return;
    IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // two threads must not do it at once
    early_ = std::async(std::launch::async, source_);
}
