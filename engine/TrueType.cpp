/*
 * Draws letters of a TrueType font through SDL_ttf, each into a small texture of its own.
 * openTrueType() finds the file and hands out a font only if its face opened, which the other
 * methods rely on. make() has a letter and its marks rendered as one text, and addInk() cuts the
 * visible part out and works out where it stands.
 */
#include <SDL2/SDL_ttf.h>

#include <algorithm>

#include "engine/Files.h"
#include "engine/Font.h"
#include "engine/Texture.h"
#include "engine/Utf8.h"

namespace {

// The library counts its starts and stops, so each font may have its own.
struct Library {
    // Only a start that succeeded may be matched by a stop, or the count would end the library
    // under another font.
    bool started = TTF_Init() == 0;
    ~Library() {
        if (started) TTF_Quit();
    }
};

class TrueType : public Font {
public:
    TrueType(const std::string& file, int size) {
        if (library_.started) face_ = TTF_OpenFont(file.c_str(), size);
        if (face_) lineHeight_ = static_cast<float>(TTF_FontLineSkip(face_));
    }
    ~TrueType() override {
        // The face closes here, before library_ is destroyed and may stop the library.
        if (face_) TTF_CloseFont(face_);
    }
    TrueType(const TrueType&) = delete;
    TrueType& operator=(const TrueType&) = delete;
    bool opened() const { return face_ != nullptr; }

    float kerning(char32_t first, char32_t second) const override {
        return static_cast<float>(TTF_GetFontKerningSizeGlyphs32(face_, first, second));
    }

private:
    // A letter is set together with its marks: only the font knows where they go. The blank before it gives
    // room to marks that begin left of it.
    DrawnLetter make(std::u32string_view codes) override {
        // While this holds just the blank, no code has been accepted: a letter the font lacks
        // gives an empty result, whereas a missing mark after it is merely left out.
        std::u32string known = U" ";
        DrawnLetter letter;
        for (const char32_t code : utf8::composed(codes)) {
            if (TTF_GlyphIsProvided32(face_, code)) {
                letter.advance += advance(code);
                known += code;
            } else if (known.size() == 1) {
                return {};
            }
        }
        const std::string text = utf8::encode(known);
        // If rendering fails, the letter keeps its advance and has no ink, so the text around it
        // stays in place.
        if (SDL_Surface* surface = TTF_RenderUTF8_Blended(face_, text.c_str(), {255, 255, 255, 255})) {
            addInk(letter, *surface);
            SDL_FreeSurface(surface);
        }
        return letter;
    }

    float advance(char32_t code) const {
        int advance = 0;
        TTF_GlyphMetrics32(face_, code, nullptr, nullptr, nullptr, nullptr, &advance);
        return static_cast<float>(advance);
    }

    void addInk(DrawnLetter& letter, const SDL_Surface& surface) const {
        const auto alpha = [&](int x, int y) {
            const auto* row = static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch;
            // Blended surfaces have 32 bits a pixel with alpha in the highest eight. Rows are
            // stepped by pitch, as they may be padded.
            return static_cast<std::uint8_t>(reinterpret_cast<const std::uint32_t*>(row)[x] >> 24);
        };
        // The bounds start inside out, so the first visible pixel sets all four; right stays -1 if
        // there is none, as for a blank.
        int left = surface.w, right = -1, top = surface.h, bottom = -1;
        for (int y = 0; y < surface.h; ++y)
            for (int x = 0; x < surface.w; ++x)
                if (alpha(x, y)) {
                    left = std::min(left, x);
                    right = std::max(right, x);
                    top = std::min(top, y);
                    bottom = std::max(bottom, y);
                }
        if (right < 0) return;
        // Marks that stand out above the line have pushed the rest down.
        const int raised = top == 0 ? surface.h - TTF_FontHeight(face_) : 0;

        // With a clear edge, which keeps turned and scaled letters smooth.
        Pixels pixels(right - left + 3, bottom - top + 3);
        // All four channels get the alpha, which makes white already multiplied by its opacity.
        // Ink in columns 5 to 9 gives a texture 7 wide, with the ink in columns 1 to 5.
        for (int y = top; y <= bottom; ++y)
            for (int x = left; x <= right; ++x)
                std::fill_n(pixels.at(x - left + 1, y - top + 1), 4, alpha(x, y));
        const Rect part{0, 0, static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
        letter.inks.push_back({std::make_shared<Texture>(std::move(pixels)),
                               part,
                               {static_cast<float>(left - 1) - advance(' '),
                                static_cast<float>(top - 1 - raised), part.width, part.height}});
    }

    Library library_;
    TTF_Font* face_ = nullptr;
};

}  // namespace

std::shared_ptr<Font> openTrueType(const std::string& path, int size) {
    const auto file = Files::find(path);
    if (file.empty()) return nullptr;
    auto font = std::make_shared<TrueType>(file.string(), size);
    return font->opened() ? font : nullptr;
}
