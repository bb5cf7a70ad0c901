/*
 * Turns boxes and picture parts into quads of four corners, each with a place, a point in the
 * picture and a colour. addPicture() works out the box and addQuad() places it.
 */
#include "engine/drawing/Canvas.h"

#include "engine/drawing/Picture.h"

void addQuad(Quads& quads, const Affine& place, const Rect& box, const Rect& part, Color color, bool turned) {
    const Vec2 corners[] = {place.apply({box.x, box.y}), place.apply({box.right(), box.y}),
                            place.apply({box.right(), box.top()}), place.apply({box.x, box.top()})};
    const Vec2 upright[] = {
        {part.x, part.top()}, {part.right(), part.top()}, {part.right(), part.y}, {part.x, part.y}};
    for (int i = 0; i < 4; ++i) {
        // For a turned part each corner takes the point of the one before it: the lower left gets
        // upright[3], which is {part.x, part.y}.
        const Vec2 at = upright[turned ? (i + 3) % 4 : i];
        quads.push_back({corners[i].x, corners[i].y, at.x, at.y, color});
    }
}

void addPicture(Quads& quads, const Affine& place, const Rect& box, const Picture& picture,
                const Rect& section, Color color) {
    const auto [part, filled] = picture.section(section);
    if (part.width <= 0 || part.height <= 0) return;
    // Scales from section to box: 50 units shown 100 wide give 2, so a filled part starting at 10
    // lands 20 into the box.
    const float x = box.width / section.width, y = box.height / section.height;
    addQuad(quads, place, {box.x + filled.x * x, box.y + filled.y * y, filled.width * x, filled.height * y},
            part, color, picture.turned);
}
