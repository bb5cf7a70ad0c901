/*
 * Turns the catalogue's measures into boxes on the canvas for the painters, and cuts holes.
 */
#include "Pictures.h"

Box room(const Item& item) {
    return Box{0, 0, double(item.width), double(item.height)}.inside(item.clear.x, item.clear.y);
}

Box onCanvas(const Item& item, const Cell& cell) {
    return {cell.x - cell.width / 2, item.height - cell.y - cell.height / 2, cell.width, cell.height};
}

Box wordsIn(const Item& item, const Box& usual) {
    return item.words ? onCanvas(item, *item.words) : usual;
}

void cutHole(cairo_t* canvas, const Item& item, double radius) {
    if (!item.hole) return;
    cairo_save(canvas);
    // Clearing erases whatever lies there, so the hole must be cut after painting; restore brings
    // back normal drawing.
    cairo_set_operator(canvas, CAIRO_OPERATOR_CLEAR);
    rounded(canvas, onCanvas(item, *item.hole), radius);
    cairo_fill(canvas);
    cairo_restore(canvas);
}
