#pragma once

#include <filesystem>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

// What assets/catalogue.tsv says of one file: its name below the asset folder, its size, and how a stand-in
// looks. Sizes and places are in design units, which are pixels; y runs upwards, as in the layouts.

struct Colour {
    double red = 0, green = 0, blue = 0;
};

// A rectangle by its middle.
struct Cell {
    double x = 0, y = 0, width = 0, height = 0;
    std::string text;
    std::optional<Colour> colour;
    std::string english;  // where it is another text
};

struct Pair {
    double x = 0, y = 0;
};

// One-word notes.
enum class Mark {
    Tint,     // code colours it, so it is drawn light
    Mirror,   // left half; code shows it again, mirrored, on the right
    Pressed,  // a button held down
    Pale,     // not chosen
    Lit,      // chosen
    Round,    // a disc, corners clear
    Square,   // square corners: it lies along the edge of the window, or hides what is below
    Plain,    // without ornament, because something is laid over it
    Left,     // its sign stands at the left end
    Right,    // its sign stands at the right end
    Gap,      // an open ring, so that one sees it turn
    Tail,     // a bubble with a point below
};

struct Item {
    std::string path;
    int width = 0, height = 0;
    std::string look;
    std::optional<Colour> colour;
    std::string caption;
    std::string english;  // the caption for the folder "en", where it is another

    std::set<Mark> marks;
    double inset = 0;                 // 9-slice corner: only what lies inside it is stretched
    double alpha = 1;                 // opacity of the whole
    double corner = -1;               // radius of the corners, where they must meet those of something else
    std::optional<Cell> hole;         // clear window
    double rim = 0;                   // thickness of an outline
    Pair clear;                       // margins left clear at the sides, above and below
    std::vector<Cell> cells;          // printed fields
    std::optional<Cell> words;        // where the caption stands, if not in the middle
    double turn = 0;                  // clockwise, from the top to the middle of the first segment
    std::vector<std::string> segs;    // what the segments of a wheel say, clockwise
    Pair band;                        // from which radius to which one sees them
    std::vector<std::string> show;    // what lies on a tile: A♠, 2 vạn, ⚅, 68 (a ball), wheel
    std::string from;                 // where a light comes from, where a piece belongs, how one sees it
    double step = 1;                  // how far a motion is, frame by frame: 4/7
    int count = 1;                    // pieces in a heap
    std::vector<std::string> frames;  // names of the pictures in a sheet
    std::vector<std::string> tracks;  // animations of a skeleton
    double lift = 0;                  // how far the middle lies above the origin
    Pair emitter;                     // where the particles come from
    std::string letters;              // all that a font has; empty: every letter of the texts
    double advance = 0;               // how wide each letter of a font is; 0: as wide as it needs
    double seconds = 0;               // how long it is heard or seen
    std::string motion;               // how a skeleton or particles move
    std::optional<Colour> above;      // upper end of a fade that ends in `colour`

    int line = 0;
    std::string text;  // the whole row

    bool is(Mark mark) const { return marks.contains(mark); }
};

// What() begins with file and line, the way compilers put it.
struct CatalogueError : std::runtime_error {
    CatalogueError(const std::filesystem::path& file, int line, const std::string& what);
};

// Throws a CatalogueError at the first row that is wrong.
std::vector<Item> readCatalogue(const std::filesystem::path& file);
