/*
 * Renders letters with SDL_ttf, each as one texture of its covered pixels. openTrueType finds the
 * file and hands out a font only if its face opened; from then on make builds the letters: it
 * composes the codes, renders them in white behind a blank, and addInk cuts out what is covered.
 * If the face lacks the first code, the other faces of the folder are opened, once, and the first
 * that has it makes the letter instead.
 */
#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <filesystem>
#include <optional>

#include "engine/base/Files.h"
#include "engine/base/Utf8.h"
#include "engine/drawing/Texture.h"
#include "engine/type/Font.h"

namespace {

// The library counts its starts and stops, so each font may have its own.
struct Library {
    bool started = TTF_Init() == 0;
    ~Library() {
        if (started) TTF_Quit();
    }
};

class TrueType : public Font {
public:
    TrueType(const std::filesystem::path& file, int size) : file_(file), size_(size) {
        if (library_.started) face_ = TTF_OpenFont(file.c_str(), size);
        if (face_) lineHeight_ = static_cast<float>(TTF_FontLineSkip(face_));
    }
    ~TrueType() override {
        if (face_) TTF_CloseFont(face_);
    }
    // A copy would close the same face a second time.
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
        std::u32string known = U" ";
        DrawnLetter letter;
        const std::u32string parts = utf8::composed(codes);
        // The first code decides: without it the whole letter goes to another face, while a later
        // code that is lacking is just left out.
        if (!has(parts[0])) return borrowed(parts);
        for (const char32_t code : parts) {
            if (!has(code)) continue;
            letter.advance += advance(code);
            known += code;
        }
        const std::string text = utf8::encode(known);
        if (SDL_Surface* surface = TTF_RenderUTF8_Blended(face_, text.c_str(), {255, 255, 255, 255})) {
            addInk(letter, *surface);
            SDL_FreeSurface(surface);
        }
        return letter;
    }

    bool has(char32_t code) const { return TTF_GlyphIsProvided32(face_, code) != 0; }

    // Names are written in Vietnamese, Thai and Lao, and no face has them all: the others in the same folder
    // help out.
    DrawnLetter borrowed(const std::u32string& codes) {
        // Once filled this stays, even when empty, so the folder is read a single time. With the
        // error code, a folder that can't be opened gives no entries instead of an exception.
        if (!others_) {
            others_.emplace();
            std::error_code none;
            std::vector<std::filesystem::path> files;
            for (const auto& entry : std::filesystem::directory_iterator(file_.parent_path(), none))
                if (isFace(entry.path()) && entry.path() != file_) files.push_back(entry.path());
            // A folder lists its files in no fixed order; sorted, the same face helps out each
            // time.
            std::sort(files.begin(), files.end());
            for (const auto& file : files) {
                auto other = std::make_unique<TrueType>(file, size_);
                if (other->opened()) others_->push_back(std::move(other));
            }
        }
        for (const auto& other : *others_) {
            if (!other->has(codes[0])) continue;
            DrawnLetter letter = other->make(codes);
            // Ink is measured down from the top of the line. With an ascent of 30 here and 24
            // there, the ink moves down by 6, and both stand on one baseline.
            const int lower = TTF_FontAscent(face_) - TTF_FontAscent(other->face_);
            for (auto& ink : letter.inks) ink.box.y += static_cast<float>(lower);
            return letter;
        }
        return {};
    }

    static bool isFace(const std::filesystem::path& file) {
        const std::string ending = file.extension().string();
        return ending == ".ttf" || ending == ".TTF" || ending == ".otf";
    }

    float advance(char32_t code) const {
        int advance = 0;
        TTF_GlyphMetrics32(face_, code, nullptr, nullptr, nullptr, nullptr, &advance);
        return static_cast<float>(advance);
    }

    void addInk(DrawnLetter& letter, const SDL_Surface& surface) const {
        // Blended surfaces have 32 bits a pixel with alpha in the top byte. Rows are pitch bytes
        // apart, which can be more than four times the width.
        const auto alpha = [&](int x, int y) {
            const auto* row = static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch;
            return static_cast<std::uint8_t>(reinterpret_cast<const std::uint32_t*>(row)[x] >> 24);
        };
        // The bounds start inside out. If no pixel is covered, as in a blank, right stays -1 and
        // the letter keeps its advance without any ink.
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
        // All four channels get the coverage: white, already multiplied by its alpha.
        for (int y = top; y <= bottom; ++y)
            for (int x = left; x <= right; ++x)
                std::fill_n(pixels.at(x - left + 1, y - top + 1), 4, alpha(x, y));
        const Rect part{0, 0, static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
        // The clear edge and the blank in front are taken off again: ink from column 12 after a
        // blank of 8 gets x = 12 - 1 - 8 = 3.
        letter.inks.push_back({std::make_shared<Texture>(std::move(pixels)),
                               part,
                               {static_cast<float>(left - 1) - advance(' '),
                                static_cast<float>(top - 1 - raised), part.width, part.height}});
    }

    // Stands before the face and the others, so it starts before the constructor opens a face and
    // stops after all of them are closed.
    Library library_;
    std::filesystem::path file_;
    int size_;
    TTF_Font* face_ = nullptr;
    std::optional<std::vector<std::unique_ptr<TrueType>>> others_;  // once they were needed
};

}  // namespace

std::shared_ptr<Font> openTrueType(const std::string& path, int size) {
    const auto file = Files::find(path);
    if (file.empty()) return nullptr;
    auto font = std::make_shared<TrueType>(file, size);
    return font->opened() ? font : nullptr;
}
