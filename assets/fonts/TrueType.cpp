#include "TrueType.h"

#include <cstdint>
#include <fstream>
#include <sstream>

#include "Typefaces.h"

namespace {

std::string read(const std::filesystem::path& file) {
    std::ostringstream all;
    all << std::ifstream(file, std::ios::binary).rdbuf();
    return all.str();
}

uint32_t number(const std::string& font, size_t at, int bytes) {
    uint32_t value = 0;
    for (int i = 0; i < bytes; ++i) value = value << 8 | static_cast<unsigned char>(font.at(at + i));
    return value;
}

void setNumber(std::string& font, size_t at, int value) {
    font.at(at) = static_cast<char>(value >> 8);
    font.at(at + 1) = static_cast<char>(value);
}

// The one free font with both Vietnamese and Thai letters keeps its lines half as far apart again as others
// do; labels are placed by their height, so it gets the usual line.
void tightenLines(std::string& font, int above, int below) {
    const uint32_t tables = number(font, 4, 2);
    for (uint32_t i = 0; i < tables; ++i) {
        const size_t entry = 12 + 16 * i;
        const std::string name = font.substr(entry, 4);
        // Both tables tell it, and programs differ in which one they ask.
        const size_t place = name == "hhea" ? 4 : name == "OS/2" ? 68 : 0;
        if (!place) continue;
        const size_t line = number(font, entry + 8, 4) + place;
        setNumber(font, line, above);
        setNumber(font, line + 2, -below);
        setNumber(font, line + 4, 0);
    }
}

}  // namespace

void copyTrueType(const std::filesystem::path& file) {
    // Where the Thai font is not installed, only its letters are missing.
    const bool thai = file.stem() == "tahoma" && !findFont("Laksaman-Bold.ttf").empty();
    std::string font = read(fontFile(thai ? "Laksaman-Bold.ttf" : "DejaVuSansCondensed.ttf"));
    if (thai) tightenLines(font, 1000, 270);
    std::ofstream(file, std::ios::binary) << font;

    // Whoever passes the font on has to pass these on as well.
    std::ofstream notice(std::filesystem::path(file).replace_extension(".txt"));
    notice << "As a stand-in " << file.filename().string() << " is ";
    if (thai)
        notice << "Laksaman Bold with its lines closer together.\n\n"
               << read("/usr/share/doc/fonts-tlwg-laksaman-ttf/copyright") << '\n'
               << read("/usr/share/common-licenses/GPL-2");
    else
        notice << "DejaVu Sans Condensed.\n\n" << read("/usr/share/doc/fonts-dejavu-extra/copyright");
}
