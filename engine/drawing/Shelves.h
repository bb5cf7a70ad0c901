#pragma once

#include <optional>
#include <vector>

// The free room of a page on which many small pictures lie: in rows, each as high as its first picture.
class Shelves {
public:
    struct Spot {
        int x, y, width, height;
    };

    Shelves(int width, int height);
    std::optional<Spot> place(int width, int height);  // none: no room left
    void free(const Spot& spot);

private:
    struct Gap {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Gap> gaps;  // from left to right, never touching each other
    };
    bool empty(const Shelf& shelf) const;

    int width_;
    std::vector<Shelf> shelves_;  // from top to bottom, without holes
};
