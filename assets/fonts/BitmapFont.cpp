/*
 * Makes a bitmap font from an item, or copies a TrueType font if the item's file is no .fnt. The
 * constructor measures each letter together with its dark rim and packs the boxes on one page.
 * After that writePage paints the letters into their boxes and writeLetters tells where they lie.
 * Measuring and painting must use the same line width and joins, or the ink would leave its box.
 */
#include <algorithm>
#include <cmath>
#include <fstream>
#include <stdexcept>

#include "TrueType.h"
#include "Typefaces.h"
#include "assets/Looks.h"
#include "assets/kit/Packing.h"
#include "assets/kit/Page.h"

// Bitmap fonts: a text file that says where each letter lies on a page picture.

namespace {

// The patch is the inked box of the letter.
struct Letter : Patch {
    char32_t code = 0;
    double advance = 0;
    // Usually negative at the top, since ink above the foot has a negative y.
    int left = 0, top = 0;  // from the letter's foot, y downwards
};

void addRange(std::vector<char32_t>& letters, char32_t first, char32_t last) {
    for (char32_t letter = first; letter <= last; ++letter) letters.push_back(letter);
}

// Whatever a player can read or type in the languages of the portal.
std::vector<char32_t> everyLetter() {
    std::vector<char32_t> letters;
    addRange(letters, 0x20, 0x7e);
    addRange(letters, 0xa0, 0x17f);  // Latin with marks
    letters.insert(letters.end(), {U'Ơ', U'ơ', U'Ư', U'ư'});
    addRange(letters, 0x1ea0, 0x1ef9);  // Vietnamese with two marks
    addRange(letters, 0x0e01, 0x0e5b);  // Thai and its coin
    addRange(letters, 0x0e81, 0x0edf);  // Lao
    for (char32_t letter : U"–—‘’“”•…₫€₭←↑→↓−★☆♠♣♥♦✓✕□") letters.push_back(letter);
    return letters;
}

// Each byte becomes a letter of its own, so the item's letters have to be ASCII. The blank is
// always added.
std::vector<char32_t> lettersOf(const Item& item) {
    if (item.letters.empty()) return everyLetter();
    std::vector<char32_t> letters = {U' '};
    for (unsigned char letter : item.letters) letters.push_back(letter);
    return letters;
}

class BitmapFont {
public:
    // With a height of 40, a full font gets size 28.8, base 33 and, in one colour, a rim of 1.4.
    // Given letters without a fixed advance get size 36, base 33 and a rim of 2.
    explicit BitmapFont(const Item& item)
        : item(item),
          // Numbers alone need no room for marks above and tails below, so they may be larger.
          size(item.advance ? item.advance / 0.572 : item.height * (item.letters.empty() ? 0.72 : 0.9)),
          base(std::lround(item.letters.empty() ? item.height * 0.83 : (item.height + size * 0.714) / 2)),
          rim(std::max(1.0, item.height * (item.above || !item.letters.empty() ? 0.05 : 0.035))),
          faces({"NotoSans-Bold.ttf", "NotoSansThai-Bold.ttf", "NotoSansLao-Bold.ttf", "DejaVuSans-Bold.ttf",
                 "NotoSansSymbols2-Regular.ttf"},
                size) {
        // Only a place to measure on; stroke extents do not depend on the size of the page.
        Page scratch(1, 1);
        // The line runs along the middle of the outline, so half of it lies outside: twice the rim
        // shows one rim.
        cairo_set_line_width(scratch.canvas(), 2 * rim);
        cairo_set_line_join(scratch.canvas(), CAIRO_LINE_JOIN_ROUND);
        for (char32_t code : lettersOf(item)) {
            Letter letter;
            letter.code = code;
            cairo_new_path(scratch.canvas());
            const auto advance = faces.trace(scratch.canvas(), code);
            // A letter for which trace gives no advance is left out of both the page and the text
            // file.
            if (!advance) continue;
            letter.advance = item.advance ? item.advance : *advance;
            double left, top, right, bottom;
            cairo_stroke_extents(scratch.canvas(), &left, &top, &right, &bottom);
            // A letter without ink, such as the blank, keeps a width of 0. It is not painted but
            // still gets its line with an advance.
            if (right > left) {
                // Rounded outwards to whole pixels: ink from -1.4 to 10.2 gives left -2 and width
                // 13.
                letter.left = std::floor(left);
                letter.top = std::floor(top);
                letter.width = static_cast<int>(std::ceil(right)) - letter.left;
                letter.height = static_cast<int>(std::ceil(bottom)) - letter.top;
            }
            letters.push_back(letter);
        }
        std::vector<Patch*> patches;
        // The pointers are taken only now that the vector has stopped growing, which could have
        // moved the letters.
        for (Letter& letter : letters) patches.push_back(&letter);
        paper = pack(patches);
    }

    void writePage(const std::filesystem::path& file) const {
        Page page(paper.width, paper.height);
        cairo_t* canvas = page.canvas();
        cairo_set_line_width(canvas, 2 * rim);
        cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
        // Without a second colour both ends of the gradient are the same, so the fill is plain.
        const Colour below = *item.colour, above = item.above.value_or(below);
        // Measured from the foot of a letter. As it is set after the translation, it starts afresh
        // for each one.
        cairo_pattern_t* fill = cairo_pattern_create_linear(0, -size * 0.714, 0, 0);
        cairo_pattern_add_color_stop_rgb(fill, 0.15, above.red, above.green, above.blue);
        cairo_pattern_add_color_stop_rgb(fill, 0.9, below.red, below.green, below.blue);
        for (const Letter& letter : letters) {
            if (!letter.width) continue;
            cairo_save(canvas);
            // Moves the foot so that the box lands on its patch: with x 100 and left -2 the foot
            // is at 102.
            cairo_translate(canvas, letter.x - letter.left, letter.y - letter.top);
            cairo_new_path(canvas);
            faces.trace(canvas, letter.code);
            // Dark enough to hold the letter on any felt, and with a breath of the letter's own colour.
            cairo_set_source_rgba(canvas, below.red * 0.14, below.green * 0.13, below.blue * 0.17, 0.9);
            // Keeps the path for the fill, which then covers the inner half of the rim.
            cairo_stroke_preserve(canvas);
            cairo_set_source(canvas, fill);
            cairo_fill(canvas);
            cairo_restore(canvas);
        }
        cairo_pattern_destroy(fill);
        page.save(file);
    }

    void writeLetters(const std::filesystem::path& file, const std::string& page) const {
        std::ofstream out(file);
        out << "info face=\"" << file.stem().string() << "\" size=" << item.height << '\n'
            << "common lineHeight=" << item.height << " base=" << base << " scaleW=" << paper.width
            << " scaleH=" << paper.height << " pages=1\n"
            << "page id=0 file=\"" << page << "\"\n";
        // yoffset counts from the top of the line: base 33 and top -23 give 10.
        for (const Letter& letter : letters)
            out << "char id=" << static_cast<unsigned>(letter.code) << " x=" << letter.x << " y=" << letter.y
                << " width=" << letter.width << " height=" << letter.height << " xoffset=" << letter.left
                << " yoffset=" << base + letter.top << " xadvance=" << std::lround(letter.advance)
                << " page=0\n";
    }

private:
    const Item& item;
    // Members are set up in the order of declaration, and base and faces use size, so it must stay
    // above them.
    const double size;  // of the letters: their em
    const int base;     // from the top of the line to the feet of the letters
    const double rim;
    const Typefaces faces;
    std::vector<Letter> letters;
    PageSize paper;
};

}  // namespace

void drawFont(const Item& item, const std::filesystem::path& root) {
    const std::filesystem::path file = root / item.path;
    if (file.extension() != ".fnt") {
        copyTrueType(file);
        return;
    }
    // Tested before the font is built, since writePage uses the colour without asking.
    if (!item.colour || !item.height) throw std::runtime_error("a bitmap font needs height and colour");
    const BitmapFont font(item);
    // The bare name goes into the text file, as the page lies in the same folder.
    const std::string page = file.stem().string() + ".png";
    font.writePage(file.parent_path() / page);
    font.writeLetters(file, page);
}
