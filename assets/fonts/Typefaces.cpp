/*
 * Turns letters of installed TrueType fonts into cairo paths. Building a Typefaces looks up each
 * file, opens it at one size and keeps the faces in the order given; trace asks them in that order
 * and replays the outline of the first that has the letter. Loading a letter overwrites the glyph
 * slot of its face, so calls on one object share state although trace is const.
 */
#include "Typefaces.h"

#include <ft2build.h>

#include <cmath>
#include <stdexcept>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

std::filesystem::path findFont(const std::string& name) {
    for (const char* folder : {"noto", "dejavu", "tlwg"}) {
        const auto file = std::filesystem::path("/usr/share/fonts/truetype") / folder / name;
        if (std::filesystem::exists(file)) return file;
    }
    return {};
}

std::filesystem::path fontFile(const std::string& name) {
    const auto file = findFont(name);
    if (file.empty())
        throw std::runtime_error("no font " + name + "; install fonts-noto-core and fonts-dejavu-extra");
    return file;
}

struct Typefaces::Library {
    Library() {
        if (FT_Init_FreeType(&library)) throw std::runtime_error("FreeType does not start");
    }
    ~Library() { FT_Done_FreeType(library); }  // and with it the faces

    // Glyph index 0 means that a font lacks the letter, so the order of the faces decides which
    // font wins.
    FT_Face faceWith(char32_t letter) const {
        for (FT_Face face : faces)
            if (FT_Get_Char_Index(face, letter)) return face;
        return nullptr;
    }

    FT_Library library = nullptr;
    std::vector<FT_Face> faces;
};

Typefaces::Typefaces(const std::vector<std::string>& files, double size)
    : library(std::make_unique<Library>()) {
    for (const std::string& name : files) {
        FT_Face face = nullptr;
        const auto file = fontFile(name);
        // The size goes in as 64ths of a point, 12.5 as 800; width 0 follows the height and
        // resolution 0 means 72 dpi, which makes a point a pixel.
        if (FT_New_Face(library->library, file.c_str(), 0, &face) ||
            FT_Set_Char_Size(face, 0, std::lround(size * 64), 0, 0))
            throw std::runtime_error(file.string() + " cannot be read");
        library->faces.push_back(face);
    }
}

// Defined here because the unique_ptr can delete Library only where that type is complete.
Typefaces::~Typefaces() = default;

std::optional<double> Typefaces::trace(cairo_t* canvas, char32_t letter) const {
    const FT_Face face = library->faceWith(letter);
    // The light fit moves edges onto whole pixels upwards only, so widths stay as designed.
    if (!face || FT_Load_Char(face, letter, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) return {};
    FT_Outline_Funcs pen{};
    pen.move_to = [](const FT_Vector* to, void* canvas) {
        // Font coordinates are 64ths of a pixel with y upwards, while cairo's y runs downwards:
        // (128, 64) becomes (2, -1).
        cairo_move_to(static_cast<cairo_t*>(canvas), to->x / 64.0, -to->y / 64.0);
        return 0;
    };
    pen.line_to = [](const FT_Vector* to, void* canvas) {
        cairo_line_to(static_cast<cairo_t*>(canvas), to->x / 64.0, -to->y / 64.0);
        return 0;
    };
    pen.conic_to = [](const FT_Vector* bend, const FT_Vector* to, void* canvas) {
        const auto path = static_cast<cairo_t*>(canvas);
        double x, y;
        cairo_get_current_point(path, &x, &y);
        const double bendX = bend->x / 64.0, bendY = -bend->y / 64.0, toX = to->x / 64.0, toY = -to->y / 64.0;
        // Cairo has no quadratic curves, so the bend becomes two control points, each two thirds
        // of the way to it from its end: from (0, 0) over (3, 3) to (6, 0) they are (2, 2) and (4,
        // 2).
        cairo_curve_to(path, x + (bendX - x) * 2 / 3, y + (bendY - y) * 2 / 3, toX + (bendX - toX) * 2 / 3,
                       toY + (bendY - toY) * 2 / 3, toX, toY);
        return 0;
    };
    pen.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* canvas) {
        cairo_curve_to(static_cast<cairo_t*>(canvas), a->x / 64.0, -a->y / 64.0, b->x / 64.0, -b->y / 64.0,
                       to->x / 64.0, -to->y / 64.0);
        return 0;
    };
    FT_Outline_Decompose(&face->glyph->outline, &pen, canvas);
    cairo_close_path(canvas);
    // The unhinted advance, in 16.16 fixed point.
    return face->glyph->linearHoriAdvance / 65536.0;
}
