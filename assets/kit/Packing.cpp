/*
 * Places patches in rows, the tallest first, and writes the positions through the pointers; the
 * caller's list keeps its order.
 */
#include "Packing.h"

#include <algorithm>

PageSize pack(const std::vector<Patch*>& patches) {
    constexpr int gap = 2, step = 64;
    double area = 0;
    int widest = 0;
    for (const Patch* patch : patches) {
        area += (patch->width + gap) * (patch->height + gap);
        widest = std::max(widest, patch->width + 2 * gap);
    }
    // The width grows in steps of 64 until the widest patch fits and its square has 5% to spare:
    // an area of 10000 gives 128.
    PageSize page{step, 0};
    while (page.width < widest || double(page.width) * page.width < area * 1.05) page.width += step;

    // Rows of patches, the highest first.
    std::vector<Patch*> byHeight = patches;
    std::stable_sort(byHeight.begin(), byHeight.end(),
                     [](const Patch* a, const Patch* b) { return a->height > b->height; });
    int x = gap, y = gap, row = 0;
    for (Patch* patch : byHeight) {
        // Patches without width take no room and keep their old position.
        if (!patch->width) continue;
        if (x + patch->width + gap > page.width) {
            x = gap;
            y += row + gap;
            row = 0;
        }
        patch->x = x;
        patch->y = y;
        x += patch->width + gap;
        row = std::max(row, patch->height);
    }
    page.height = y + row + gap;
    return page;
}
