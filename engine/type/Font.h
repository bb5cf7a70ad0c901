#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Geometry.h"

class Texture;

// A letter with the marks on it, as it is drawn.
struct DrawnLetter {
    struct Ink {
        std::shared_ptr<const Texture> texture;
        Rect part;  // of the texture, from its upper left
        Rect box;   // from the pen on the upper edge of the line; y runs down
    };
    std::vector<Ink> inks;
    float advance = 0;
};

// Letters in one face and size. For one that the font does not have stands a sign, if it has that.
class Font {
public:
    // Never null: a missing or broken font gives boxes and a line in the log.
    static std::shared_ptr<Font> get(const std::string& path, float size);

    virtual ~Font() = default;
    float lineHeight() const { return lineHeight_; }
    const DrawnLetter& letter(std::u32string_view codes);
    virtual float kerning(char32_t, char32_t) const { return 0; }

protected:
    virtual DrawnLetter make(std::u32string_view codes) = 0;
    float lineHeight_ = 0;

private:
    struct Hash : std::hash<std::u32string_view> {
        using is_transparent = void;
    };
    std::unordered_map<std::u32string, DrawnLetter, Hash, std::equal_to<>> letters_;
};

// The stage's fonts, each read once for each size.
class Fonts {
public:
    ~Fonts();

private:
    friend class Font;
    std::map<std::pair<std::string, int>, std::shared_ptr<Font>> fonts_;
};

// The kinds of fonts; null when the file is missing or broken.
std::shared_ptr<Font> openBitmapFont(const std::string& path);
std::shared_ptr<Font> openTrueType(const std::string& path, int size);
