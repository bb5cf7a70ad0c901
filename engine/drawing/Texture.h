#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Rows from the top. Colours are already multiplied by their alpha: so they can be mixed and scaled.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> rgba;

    Pixels() = default;
    Pixels(int width, int height);  // clear
    std::uint8_t* at(int x, int y) { return &rgba[4 * (static_cast<std::size_t>(y) * width + x)]; }
    const std::uint8_t* at(int x, int y) const { return const_cast<Pixels*>(this)->at(x, y); }

    static std::optional<Pixels> decode(const std::string& bytes);  // any format the picture library reads
    // What a PNG or JPEG says of its size, from its first bytes; none for other formats.
    static std::optional<std::pair<int, int>> sizeOf(std::string_view start);
    bool savePng(const std::filesystem::path& file) const;
};

// Pixels that pictures show parts of. The size is known at once; they are read when they are first drawn, and
// then the canvas keeps them.
class Texture {
public:
    using Source = std::function<Pixels()>;
    Texture(int width, int height, Source source)
        : width_(width), height_(height), source_(std::move(source)) {}
    explicit Texture(Pixels pixels);

    int width() const { return width_; }
    int height() const { return height_; }
    Pixels pixels() const;  // slow
    void preload() const;   // reads them in another thread, for the first time they are wanted

    // Where a canvas put it; the place is free again when the texture dies.
    struct Place {
        virtual ~Place() = default;
    };
    mutable std::unique_ptr<Place> place;

private:
    int width_, height_;
    Source source_;  // called from any thread
    mutable std::future<Pixels> early_;
};
