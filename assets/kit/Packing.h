#pragma once

#include <vector>

// Many small pictures on one page.
struct Patch {
    int width = 0, height = 0;
    int x = 0, y = 0;  // upper left corner on the page
};

struct PageSize {
    int width = 0, height = 0;
};

// Finds a place for each patch on a page about as high as it is wide, with a little room between them: a
// picture shown smaller takes in some of what lies beside it.
PageSize pack(const std::vector<Patch*>& patches);
