/*
 * Reads a font described in lines of text, with its letters cut out of pictures, and builds drawn
 * letters from it. Each line is split into a word and named values, which fill the tables of
 * pages, glyphs and kerning. A letter with marks is then put together from the glyphs of its
 * parts, each laid at the pen, with upper marks stacked. A file with an unusable page or glyph is
 * refused as a whole.
 */
#include <algorithm>
#include <map>
#include <optional>
#include <sstream>

#include "engine/base/Files.h"
#include "engine/base/Utf8.h"
#include "engine/drawing/Picture.h"
#include "engine/type/Font.h"

namespace {

// One line of the file: a word and its values.
class Line {
public:
    explicit Line(const std::string& text) {
        std::istringstream in(text);
        in >> word;
        // Splits, for example, char id=65 page=0 into the word and two pairs. A value in quotation
        // marks may contain blanks; another ends at the first blank. When a name comes twice, the
        // last value counts.
        for (std::string name; std::getline(in >> std::ws, name, '=');) {
            std::string value;
            if (in.peek() == '"') {
                in.get();
                std::getline(in, value, '"');
            } else {
                in >> value;
            }
            values_[name] = value;
        }
    }
    std::string text(const std::string& name) const {
        const auto found = values_.find(name);
        return found == values_.end() ? "" : found->second;
    }
    // A value that is missing or is no number counts as 0, so optional ones need no check.
    float number(const std::string& name) const { return std::strtof(text(name).c_str(), nullptr); }
    char32_t code(const std::string& name) const {
        return static_cast<char32_t>(std::strtoul(text(name).c_str(), nullptr, 10));
    }

    std::string word;

private:
    std::map<std::string, std::string> values_;
};

class BitmapFont : public Font {
public:
    // False: broken.
    bool read(const std::string& file, const std::string& folder) {
        std::istringstream lines(file);
        for (std::string text; std::getline(lines, text);) {
            const Line line(text);
            if (line.word == "common") lineHeight_ = line.number("lineHeight");
            // Pages have to come before the letters on them, as addGlyph() looks its page up at
            // once.
            if (line.word == "page" && !addPage(line, folder)) return false;
            if (line.word == "char" && !addGlyph(line)) return false;
            if (line.word == "kerning")
                kerning_[{line.code("first"), line.code("second")}] = line.number("amount");
        }
        // A missing line height is 0 and so fails here too.
        return lineHeight_ > 0 && !glyphs_.empty();
    }

    float kerning(char32_t first, char32_t second) const override {
        const auto pair = kerning_.find({first, second});
        return pair == kerning_.end() ? 0 : pair->second;
    }

private:
    struct Glyph {
        DrawnLetter::Ink ink;
        float advance = 0;
    };

    bool addPage(const Line& line, const std::string& folder) {
        const std::string path = folder + line.text("file");
        if (!Pictures::exists(path)) return false;
        pages_[line.text("id")] = Pictures::get(path);
        return true;
    }

    bool addGlyph(const Line& line) {
        const auto page = pages_.find(line.text("page"));
        if (page == pages_.end()) return false;
        const Picture& picture = *page->second;
        Glyph glyph;
        glyph.ink.part = {line.number("x"), line.number("y"), line.number("width"), line.number("height")};
        const Rect& part = glyph.ink.part;
        // A part that sticks out of its picture makes the font broken. One without width or height
        // is allowed, as a blank has nothing to show.
        if (part.x < 0 || part.y < 0 || part.width < 0 || part.height < 0 ||
            part.right() > picture.size.width || part.top() > picture.size.height)
            return false;
        glyph.ink.texture = picture.texture;
        glyph.ink.box = {line.number("xoffset"), line.number("yoffset"), part.width, part.height};
        glyph.advance = line.number("xadvance");
        glyphs_[line.code("id")] = glyph;
        return true;
    }

    // An empty result, without ink or advance, tells Font::letter() that the font lacks the
    // letter. Only the first part must be there; a mark the font does not have is left out.
    DrawnLetter make(std::u32string_view codes) override {
        const std::u32string parts = partsOf(codes);
        if (!glyphs_.contains(parts[0])) return {};
        DrawnLetter letter;
        std::optional<float> ceiling;  // the upper edge of the marks above the letter
        for (const char32_t part : parts) {
            const auto found = glyphs_.find(part);
            if (found == glyphs_.end()) continue;
            const auto& [ink, advance] = found->second;
            Rect box = ink.box;
            // Placed at the pen before the part's own advance is added, so a mark without advance
            // lands where the pen stands after the letter.
            box.x += letter.advance;
            letter.advance += advance;
            if (ink.part.width <= 0) continue;
            // The file knows one place for each mark: a second one is put on top of the first.
            if (utf8::isMark(part) && advance == 0 && box.y + box.height / 2 < lineHeight_ / 2) {
                // With both marks at y 4 and 5 high, the first leaves the ceiling at 4 and the
                // second moves up to -1. One that already lies higher stays where it is.
                if (ceiling) box.y = std::min(box.y, *ceiling - box.height);
                ceiling = box.y;
            }
            letter.inks.push_back({ink.texture, ink.part, box});
        }
        return letter;
    }

    // In the order in which they are put on: the Thai and Lao vowel "am" is a ring, which goes on the letter
    // before its tone does, and a long a after it.
    static std::u32string partsOf(std::u32string_view codes) {
        std::u32string parts = utf8::composed(codes);
        for (const auto& [am, ring, a] :
             {std::tuple(U'\u0e33', U'\u0e4d', U'\u0e32'), std::tuple(U'\u0eb3', U'\u0ecd', U'\u0eb2')}) {
            // The search starts at 1, since the ring needs a letter before it. Consonant, tone, am
            // becomes consonant, ring, tone, long a, and the ring, drawn first, ends up below the
            // tone.
            const std::size_t at = parts.find(am, 1);
            if (at == parts.npos) continue;
            parts[at] = a;
            parts.insert(1, 1, ring);
        }
        return parts;
    }

    std::map<std::string, PicturePtr> pages_;
    std::unordered_map<char32_t, Glyph> glyphs_;
    std::map<std::pair<char32_t, char32_t>, float> kerning_;
};

}  // namespace

std::shared_ptr<Font> openBitmapFont(const std::string& path) {
    const auto file = Files::read(path);
    auto font = std::make_shared<BitmapFont>();
    // Without a slash rfind() gives npos, and adding 1 makes it 0: the folder is then empty. From
    // fonts/a.fnt it is fonts/, where the pages are looked for.
    return file && font->read(*file, path.substr(0, path.rfind('/') + 1)) ? font : nullptr;
}
