/*
 * Hands out fonts and their letters, making each on first use and keeping it. A font is kept with
 * the current stage under its path and pixel size, and boxes take the place of one that cannot be
 * opened. Letters are kept in the font itself, including the substitutes for those it lacks.
 */
#include "engine/type/Font.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Stage.h"

namespace {

// In place of a font that is not there: a hollow box for every letter.
class Boxes : public Font {
public:
    // At size 40 a line is 48 high, a letter advances 24 and its box is 20 wide.
    explicit Boxes(float size) : size_(size) { lineHeight_ = std::round(size * 1.2f); }

private:
    DrawnLetter make(std::u32string_view codes) override {
        DrawnLetter letter{{}, std::round(size_ * 0.6f)};
        if (codes[0] == ' ') return letter;
        if (!box_) {
            // At least 3 each way, so that tiny sizes still have a hollow middle. The texture is
            // made for the first letter that shows and shared by all later ones.
            const int width = std::max(3, static_cast<int>(size_ * 0.5f)),
                      height = std::max(3, static_cast<int>(size_ * 0.7f));
            Pixels pixels(width, height);
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x)
                    if (x == 0 || y == 0 || x == width - 1 || y == height - 1)
                        std::fill_n(pixels.at(x, y), 4, std::uint8_t{255});
            box_ = std::make_shared<Texture>(std::move(pixels));
        }
        const auto width = static_cast<float>(box_->width()), height = static_cast<float>(box_->height());
        letter.inks.push_back({box_, {0, 0, width, height}, {1, size_ * 0.25f, width, height}});
        return letter;
    }

    float size_;
    std::shared_ptr<const Texture> box_;
};

// Blanks, marks and what only directs the text are not missed.
bool isWritten(char32_t code) {
    return code > ' ' && code != 0xa0 && code != 0xad && code != 0xfeff && !utf8::isMark(code) &&
           !(code >= 0x2000 && code <= 0x200f) && !(code >= 0x2028 && code <= 0x202f) &&
           !(code >= 0x205f && code <= 0x206f) && !(code >= 0x7f && code < 0xa0);
}

}  // namespace

// The reference stays good as long as the font: entries are not erased, and the map does not move
// them when it grows.
const DrawnLetter& Font::letter(std::u32string_view codes) {
    const auto known = letters_.find(codes);
    if (known != letters_.end()) return known->second;
    DrawnLetter letter = make(codes);
    for (const char32_t sign : {U'□', U'?'})
        if (letter.inks.empty() && letter.advance == 0 && isWritten(codes[0])) letter = make({&sign, 1});
    return letters_.emplace(codes, std::move(letter)).first->second;
}

std::shared_ptr<Font> Font::get(const std::string& path, float size) {
    const bool bitmap = path.ends_with(".fnt");
    // Size 23.6 becomes 24, and 0 becomes 1. A bitmap font has one size only, so every request for
    // it shares the key 0.
    const int pixels = bitmap ? 0 : std::clamp(static_cast<int>(std::lround(size)), 1, 500);
    // A reference to the stored entry: what is assigned below is kept, boxes included, so a broken
    // file is not opened again.
    auto& font = Stage::current().fonts().fonts_[{path, pixels}];
    if (!font) font = bitmap ? openBitmapFont(path) : openTrueType(path, pixels);
    if (!font) {
        logs::once(LogLevel::Warning, "missing or broken font: " + path);
        font = std::make_shared<Boxes>(bitmap ? 40.f : static_cast<float>(pixels));
    }
    return font;
}

Fonts::~Fonts() = default;
