#include "TrueType.h"

#include <cstdint>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "Typefaces.h"

namespace {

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
        const size_t table = number(font, entry + 8, 4);
        if (font.compare(entry, 4, "hhea") == 0) {
            setNumber(font, table + 4, above);
            setNumber(font, table + 6, -below);
            setNumber(font, table + 8, 0);
            return;
        }
    }
    throw std::runtime_error("a font without a line height");
}

}  // namespace

void copyTrueType(const std::filesystem::path& file) {
    const bool thai = file.stem() == "tahoma";
    std::ifstream in(fontFile(thai ? "Laksaman-Bold.ttf" : "DejaVuSansCondensed.ttf"), std::ios::binary);
    std::ostringstream all;
    all << in.rdbuf();
    std::string font = all.str();
    if (thai) tightenLines(font, 1000, 270);
    std::ofstream(file, std::ios::binary) << font;
}
