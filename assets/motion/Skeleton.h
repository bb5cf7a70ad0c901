#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "assets/kit/Packing.h"
#include "assets/kit/Page.h"
#include "assets/kit/Paint.h"

// How a movement gets from one key to the next.
enum class Pace { Smooth, Even, Rush, Settle, Jump };

struct Key {
    double time = 0, x = 0, y = 0;
};

// One animation of a skeleton. All values are relative to the pose at rest; angles are clockwise in degrees.
class Track {
public:
    Track& move(const std::string& piece, std::vector<Key> keys, Pace pace = Pace::Smooth);
    Track& turn(const std::string& piece, std::vector<Key> keys, Pace pace = Pace::Smooth);
    // One factor for both directions, or x and y apart.
    Track& grow(const std::string& piece, std::vector<Key> keys, Pace pace = Pace::Smooth);
    Track& stretch(const std::string& piece, std::vector<Key> keys, Pace pace = Pace::Smooth);
    // Opacity from 0 to 1.
    Track& fade(const std::string& piece, std::vector<Key> keys, Pace pace = Pace::Even);

private:
    friend class Skeleton;
    struct Line {
        std::vector<Key> keys;
        Pace pace;
    };
    std::map<std::string, std::map<std::string, Line>> bones;
    std::map<std::string, Line> opacities;
};

// Pictures that move together: written as a skeleton, its atlas and one page picture. Places are in units of
// the parent, y upwards; pieces are drawn in the order in which they were added.
class Skeleton {
public:
    using Painter = std::function<void(cairo_t*, const Box&)>;

    // `grain` is pixels a unit: something large and soft needs few.
    void picture(const std::string& name, double width, double height, const Painter& paint,
                 double grain = 1);
    void joint(const std::string& name, const std::string& parent, double x, double y, double turn = 0);
    // A joint with a picture; `opacity` is how it looks at rest.
    void piece(const std::string& name, const std::string& parent, const std::string& picture, double x = 0,
               double y = 0, double opacity = 1);
    Track& track(const std::string& name);
    bool has(const std::string& track) const;

    // `file` ends in .json; atlas and page get the same name.
    void save(const std::filesystem::path& file);

private:
    struct Picture : Patch {
        std::string name;
        double shownWidth = 0, shownHeight = 0;
        std::unique_ptr<Page> painted;
    };
    struct Piece {
        std::string name, parent, picture;
        double x, y, opacity = 1, turn = 0;
    };

    std::string describe() const;
    const Picture& find(const std::string& name) const;

    std::vector<Picture> pictures;
    std::vector<Piece> pieces;
    std::vector<std::pair<std::string, Track>> tracks;
};
