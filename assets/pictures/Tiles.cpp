// The signs under which the portal and its games are known.
#include <algorithm>
#include <cmath>

#include "Pictures.h"

namespace {

bool isPlayingCard(const std::string& text) {
    // A suit sign takes three bytes in UTF-8, so a card is a value followed by those: "10♥" has
    // five bytes. The size is tested first, since substr would otherwise start before the text.
    // The cast is needed because isalnum does not accept negative characters.
    return text.size() > 3 && isSymbol(text.substr(text.size() - 3)) &&
           std::isalnum(static_cast<unsigned char>(text[0]));
}

// A ball of the lottery drum.
void ball(cairo_t* canvas, const Box& box, const std::string& number) {
    oval(canvas, box);
    // The light sits up and to the left of the middle, which makes the flat disc look round.
    glow(canvas, box.middleX() - box.width * 0.16, box.y + box.height * 0.25, box.width * 0.8,
         lighter(gold, 0.6), darker(gold, 0.25));
    cairo_fill(canvas);
    oval(canvas, box.inside(box.width * 0.2));
    ink(canvas, white);
    cairo_fill(canvas);
    write(canvas, number, box.inside(box.width * 0.3), {.colour = night, .shadow = 0});
}

void smallWheel(cairo_t* canvas, const Box& box) {
    // Only a small item for paintWheel to draw. The "0" among its numbers is what selects roulette
    // colours there. Neither the shift here nor the one inside paintWheel is undone; fan restores
    // the canvas after each thing.
    Item wheel;
    wheel.width = wheel.height = static_cast<int>(box.width);
    wheel.colour = gold;
    wheel.segs = {"0", "32", "15", "19", "4", "21", "2", "25", "17", "34", "6", "27", "13", "36", "11"};
    wheel.band = {box.width * 0.3, box.width * 0.48};
    cairo_translate(canvas, box.x, box.y);
    paintWheel(canvas, wheel);
}

void narrowCard(cairo_t* canvas, const Box& box, const std::string& name) {
    Item card;
    card.width = 40;
    card.height = 120;
    card.colour = name.ends_with("vạn") ? Colour{0.48, 0.12, 0.12} : Colour{0.12, 0.31, 0.48};
    card.caption = name;
    // The card is laid out at 40 by 120 and scaled to the height of the box. Its width is a third
    // of that height, so a sixth to the left of the middle centres it: at a height of 240 it is 80
    // wide and starts 40 left.
    cairo_translate(canvas, box.middleX() - box.height / 6, box.y);
    cairo_scale(canvas, box.height / 120, box.height / 120);
    paintCard(canvas, card);
}

void piece(cairo_t* canvas, const std::string& what, const Box& box) {
    // The order of the tests matters: "10♥" also begins with a digit, and would become a ball if
    // cards were not tried first. Dice faces compare as a range because UTF-8 sorts like the code
    // points. What fits nothing else is drawn as a symbol.
    if (isPlayingCard(what))
        playingCard(canvas, {box.middleX() - box.height * 0.3725, box.y, box.height * 0.745, box.height},
                    what);
    else if (what >= "⚀" && what <= "⚅")
        die(canvas, largestSquare(box).inside(box.height * 0.14), {0.96, 0.96, 0.94}, what);
    else if (what == "wheel")
        smallWheel(canvas, box.inside(box.height * -0.03));
    else if (what.find(' ') != std::string::npos)
        narrowCard(canvas, box, what);
    else if (std::isdigit(static_cast<unsigned char>(what[0])))
        ball(canvas, box.inside(box.height * 0.12), what);
    else
        symbol(canvas, what, largestSquare(box).inside(box.height * 0.1));
}

// What a tile shows is spread like a hand of cards.
void fan(cairo_t* canvas, const std::vector<std::string>& things, const Box& box) {
    // More than four things are drawn smaller, to leave them room.
    const double count = things.size(), height = box.height * (count > 4 ? 0.76 : 0.86);
    // Things stand 0.62 of their height apart, or closer if the box is too narrow. Four of them in
    // a box of 400 by 200 are 172 high and would want 107, but get (400 - 138) / 3 = 87. The lower
    // limit of 1 avoids dividing by zero for a single thing.
    const double step = std::min(height * 0.62, (box.width - height * 0.8) / std::max(1.0, count - 1));
    for (size_t i = 0; i < things.size(); ++i) {
        // Places count from the middle, so four things get -1.5 to 1.5. The sign gives the lean,
        // and the square lowers the outer ones on both sides alike, as in a hand of cards.
        const double place = i - (count - 1) / 2;
        cairo_save(canvas);
        cairo_translate(canvas, box.middleX() + place * step, box.middleY() + place * place * height * 0.025);
        cairo_rotate(canvas, place * 0.13);
        // The origin is already at the place of this thing, so its box is centred on zero and the
        // turn does not move it.
        shaded(canvas, 3, 0.4, [&] { piece(canvas, things[i], square(0, 0, height)); });
        cairo_restore(canvas);
    }
}

}  // namespace

void paintTile(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    raised(canvas, box, colour, 26);
    const Box picture{box.x + 8, box.y + 8, box.width - 16, box.height - 16};
    rounded(canvas, picture, 20);
    cairo_save(canvas);
    // The band for the name reaches to the bottom of the tile, but the clip cuts it to the rounded
    // picture. It is lifted before the fan, whose cards and shadows are not cut.
    cairo_clip(canvas);
    glow(canvas, picture.middleX(), picture.y + picture.height * 0.36, picture.width * 0.8,
         lighter(colour, 0.32), darker(colour, 0.3));
    cairo_paint(canvas);
    const Box name{box.x, box.bottom() - 84, box.width, 84};
    cairo_rectangle(canvas, name.x, name.y, name.width, name.height);
    ink(canvas, darker(colour, 0.62), 0.9);
    cairo_fill(canvas);
    cairo_rectangle(canvas, name.x, name.y, name.width, 2.5);
    ink(canvas, lighter(gold, 0.2));
    cairo_fill(canvas);
    cairo_restore(canvas);
    // Taking 104 off the height ends the fan 88 above the bottom of the picture. The band takes up
    // 76 there, so 12 stay free between them.
    fan(canvas, item.show, {picture.x + 12, picture.y + 16, picture.width - 24, picture.height - 104});
    write(canvas, item.caption, {picture.x + 14, name.y + 10, picture.width - 28, 58},
          {.largest = 42, .lines = 1});
}

void paintLogo(cairo_t* canvas, const Item& item) {
    const Box box = room(item).inside(1);
    const Colour colour = *item.colour;
    const double radius = std::min(box.height * 0.32, 44.0), edge = std::clamp(box.height * 0.03, 2.0, 7.0);
    rounded(canvas, box, radius);
    fade(canvas, box, lighter(gold, 0.45), darker(gold, 0.35));
    cairo_fill(canvas);
    const Box field = box.inside(edge);
    // A radius smaller by the edge keeps the gold border equally wide round the corners.
    rounded(canvas, field, radius - edge);
    glow(canvas, field.middleX(), field.y, field.width * 0.7, lighter(colour, 0.2), darker(colour, 0.35));
    cairo_fill(canvas);
    constexpr std::string_view signs[] = {"♠", "♥", "♣", "♦"};
    const Box face = wordsIn(item, field);
    // Four signs at 1.16 sides apart span 4.48 sides, so a fifth of the width for each fills about
    // 90 percent of it.
    const double side = std::min(face.height * 0.62, face.width * 0.2);
    for (int i = 0; i < 4; ++i) {
        const Box place = square(face.middleX() + (i - 1.5) * side * 1.16, face.middleY(), side);
        shaded(canvas, side * 0.05, 0.5, [&] {
            suit(canvas, signs[i], place);
            // Red and black alternate in the list, so odd places are the red suits. A new order of
            // the signs must keep that.
            if (i % 2)
                fade(canvas, place, {0.95, 0.35, 0.35}, {0.72, 0.12, 0.18});
            else
                fade(canvas, place, white, {0.74, 0.79, 0.86});
            cairo_fill(canvas);
        });
    }
    // The name goes under the signs.
    const double below = field.bottom() - face.bottom();
    // What the signs leave free below them, less a margin of three edges. Where that would be
    // negative the height is held at zero.
    caption(canvas, item.caption,
            {field.x + edge * 4, face.bottom(), field.width - edge * 8, std::max(0.0, below - edge * 3)});
}
