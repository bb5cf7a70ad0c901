/*
 * Divides an area of fixed width into rows, each with a sorted list of its free stretches. Placing
 * takes the left end of the first stretch that is wide enough, and may first cut a new row from an
 * empty one. Freeing looks the row up by the spot's y, so a spot has to come back just as it was
 * handed out.
 */
#include "engine/drawing/Shelves.h"

#include <algorithm>

Shelves::Shelves(int width, int height) : width_(width), shelves_{{0, height, {{0, width}}}} {}

bool Shelves::empty(const Shelf& shelf) const {
    return shelf.gaps.size() == 1 && shelf.gaps[0].width == width_;
}

std::optional<Shelves::Spot> Shelves::place(int width, int height) {
    const auto gapIn = [&](Shelf& shelf) {
        return std::find_if(shelf.gaps.begin(), shelf.gaps.end(),
                            [&](const Gap& gap) { return gap.width >= width; });
    };
    // A row that wastes little; else a new one cut from empty room; else whatever is high enough.
    const int snug = height + height / 4 + 4;
    auto best = shelves_.end();
    int bestRank = 0;
    for (auto shelf = shelves_.begin(); shelf != shelves_.end(); ++shelf) {
        if (shelf->height < height || gapIn(*shelf) == shelf->gaps.end()) continue;
        // For a height of 40, a used row up to 54 high is snug and ranks 3; empty rows rank 2,
        // higher used ones 1.
        const int rank = empty(*shelf) ? 2 : shelf->height <= snug ? 3 : 1;
        if (rank < bestRank || (rank == bestRank && shelf->height >= best->height)) continue;
        best = shelf;
        bestRank = rank;
    }
    if (best == shelves_.end()) return std::nullopt;
    if (empty(*best) && best->height > height) {
        // The cut keeps the rows without holes, which joining them later relies on.
        const Shelf below{best->y + height, best->height - height, {{0, width_}}};
        best->height = height;
        // Inserting may move the rows, so best is taken anew.
        best = shelves_.insert(best + 1, below) - 1;
    }
    const auto gap = gapIn(*best);
    const Spot spot{gap->x, best->y, width, height};
    gap->x += width;
    gap->width -= width;
    if (gap->width == 0) best->gaps.erase(gap);
    return spot;
}

void Shelves::free(const Spot& spot) {
    const auto shelf =
        std::find_if(shelves_.begin(), shelves_.end(), [&](const Shelf& shelf) { return shelf.y == spot.y; });
    auto& gaps = shelf->gaps;
    const auto after = std::find_if(gaps.begin(), gaps.end(), [&](const Gap& gap) { return gap.x > spot.x; });
    auto gap = gaps.insert(after, {spot.x, spot.width});
    if (gap + 1 != gaps.end() && gap->x + gap->width == (gap + 1)->x) {
        gap->width += (gap + 1)->width;
        gaps.erase(gap + 1);
    }
    if (gap != gaps.begin() && (gap - 1)->x + (gap - 1)->width == gap->x) {
        (gap - 1)->width += gap->width;
        gaps.erase(gap);
    }
    if (!empty(*shelf)) return;
    // Empty rows that touch become one.
    auto first = shelf, last = shelf + 1;
    while (first != shelves_.begin() && empty(*(first - 1))) --first;
    while (last != shelves_.end() && empty(*last)) ++last;
    // Rows at 0 and 40, 40 and 24 high, become one of 64.
    first->height = (last - 1)->y + (last - 1)->height - first->y;
    shelves_.erase(first + 1, last);
}
