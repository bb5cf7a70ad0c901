/*
 * Paints people out of path strings, as numbered avatars or as one of two large figures. An
 * avatar's number picks a row in a table of features, and the row's numbers pick colours.
 * Everything is layered from back to front: hair behind the head, body, neck, face, then hair and
 * most extras over it. All three kinds of people share the same head, drawn in a square of 100 and
 * moved and scaled into place by the caller. Colours, line widths and the scale live in the cairo
 * context, so the order of calls decides what is seen.
 */
#include <algorithm>
#include <cmath>
#include <tuple>

#include "Pictures.h"

namespace {

// A style may have a part behind the head, one before it, or both. hairBefore names every style,
// hairBehind only those with something at the back, so a new style needs a case in the first and
// perhaps one in the second.
enum class Hair { Short, Parted, Curly, Bald, Long, Bob, Bun, Tail, Cap, Straw };
// A person has just one of these, so glasses and a beard together would need a value of their own.
enum class Extra { None, Glasses, Beard, Moustache, Earrings, Band, Shades };

// The table fills this by position, so the order of the fields matters. The numbers are used as
// indices without a check: skin goes to 2, hairColour to 3, clothes to 7 and ground to 5.
struct Person {
    Hair hair;
    Extra extra;
    int skin, hairColour, clothes, ground;  // places in the colours below
};

// Rows refer to all four colour lists by place. Add new colours at the end, or people who are
// already there change their looks.
constexpr Colour skins[] = {{0.99, 0.86, 0.73}, {0.94, 0.76, 0.58}, {0.8, 0.6, 0.43}};
constexpr Colour hairs[] = {{0.13, 0.11, 0.12}, {0.32, 0.19, 0.12}, {0.62, 0.36, 0.16}, {0.74, 0.74, 0.76}};
constexpr Colour cloths[] = {{0.78, 0.25, 0.25}, {0.22, 0.42, 0.66}, {0.25, 0.54, 0.38}, {0.9, 0.66, 0.24},
                             {0.5, 0.33, 0.64},  {0.92, 0.92, 0.9},  {0.2, 0.23, 0.3},   {0.9, 0.5, 0.55}};
constexpr Colour grounds[] = {{0.55, 0.74, 0.84}, {0.93, 0.8, 0.58},  {0.64, 0.8, 0.65},
                              {0.84, 0.7, 0.84},  {0.93, 0.68, 0.62}, {0.6, 0.66, 0.76}};

// Avatar 1 is the first row, so moving a row gives its number another face. The first row reads:
// short hair, no extra, lightest skin, near-black hair, blue clothes, sandy ground. With 30 rows,
// number 31 comes round to the first again; adding rows changes only numbers above 30.
constexpr Person people[] = {
    {Hair::Short, Extra::None, 0, 0, 1, 1},      {Hair::Long, Extra::None, 0, 0, 0, 0},
    {Hair::Parted, Extra::Glasses, 1, 1, 2, 4},  {Hair::Bun, Extra::Earrings, 0, 1, 4, 2},
    {Hair::Bald, Extra::Beard, 1, 1, 6, 1},      {Hair::Bob, Extra::None, 1, 2, 3, 3},
    {Hair::Cap, Extra::None, 0, 0, 0, 5},        {Hair::Tail, Extra::Band, 0, 1, 7, 0},
    {Hair::Curly, Extra::None, 2, 0, 3, 2},      {Hair::Straw, Extra::None, 1, 0, 5, 0},
    {Hair::Short, Extra::Moustache, 1, 3, 6, 4}, {Hair::Long, Extra::Glasses, 0, 2, 2, 3},
    {Hair::Parted, Extra::Shades, 0, 0, 5, 0},   {Hair::Bob, Extra::Earrings, 0, 0, 1, 4},
    {Hair::Curly, Extra::Beard, 1, 2, 1, 1},     {Hair::Tail, Extra::None, 1, 0, 3, 5},
    {Hair::Cap, Extra::Beard, 1, 1, 2, 3},       {Hair::Bun, Extra::Glasses, 1, 3, 0, 1},
    {Hair::Straw, Extra::Moustache, 2, 3, 4, 2}, {Hair::Long, Extra::Band, 1, 0, 4, 1},
    {Hair::Bald, Extra::Shades, 0, 0, 3, 5},     {Hair::Curly, Extra::Earrings, 2, 0, 7, 4},
    {Hair::Short, Extra::Glasses, 2, 0, 0, 2},   {Hair::Bob, Extra::Shades, 0, 2, 6, 0},
    {Hair::Parted, Extra::Beard, 0, 2, 4, 5},    {Hair::Tail, Extra::Earrings, 0, 2, 2, 1},
    {Hair::Cap, Extra::Shades, 0, 0, 3, 0},      {Hair::Bun, Extra::None, 0, 0, 7, 5},
    {Hair::Bald, Extra::Moustache, 2, 0, 5, 4},  {Hair::Straw, Extra::Earrings, 0, 0, 7, 3},
};

// Mixed into the edges of shapes and into the brows, and used as it is for the eyes.
constexpr Colour line{0.2, 0.13, 0.12};

// Fills a shape and draws its edge in a darker relative of its own colour. The edge is measured in
// the caller's units and grows with the picture: 0.9 on an avatar 200 wide is 1.8 pixels. With an
// edge of 0 there is no line.
void fill(cairo_t* canvas, std::string_view path, Colour colour, double edge = 0.9) {
    trace(canvas, path);
    ink(canvas, colour);
    // The path has to outlive the filling, since the edge is drawn along it. Without an edge it
    // must be dropped by hand, or it would stay in the context.
    cairo_fill_preserve(canvas);
    ink(canvas, mix(colour, line, 0.7));
    cairo_set_line_width(canvas, edge);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    if (edge > 0)
        cairo_stroke(canvas);
    else
        cairo_new_path(canvas);
}

// For open lines such as brows and mouths. Sets round ends but not the joins, which stay as the
// context has them.
void stroke(cairo_t* canvas, std::string_view path, Colour colour, double width) {
    trace(canvas, path);
    ink(canvas, colour);
    cairo_set_line_width(canvas, width);
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
    cairo_stroke(canvas);
}

// Has to come before neck and face, which then cover whatever reaches into the head. Styles that
// end up in the default show nothing at the back.
void hairBehind(cairo_t* canvas, Hair hair, Colour colour) {
    switch (hair) {
        case Hair::Long:
            fill(canvas, "M28 46 C24 20 76 20 72 46 C74 62 78 74 80 86 L20 86 C22 74 26 62 28 46 Z", colour);
            break;
        case Hair::Bob:
            fill(canvas, "M26 46 C22 18 78 18 74 46 C76 56 74 64 71 69 L29 69 C26 64 24 56 26 46 Z", colour);
            break;
        case Hair::Bun:
            fill(canvas, "O 50 13 10", colour);
            break;
        case Hair::Tail:
            fill(canvas,
                 "M66 24 C84 16 90 36 84 52 C82 60 84 66 88 72 C76 72 72 60 74 50 C76 40 72 34 66 34 Z",
                 colour);
            break;
        case Hair::Curly:
            fill(canvas, "O 30 42 9 O 70 42 9 O 30 30 10 O 70 30 10", colour);
            break;
        default:
            break;
    }
}

// Has to come after the skin, as it forms the hairline on the forehead. Only the cap uses the
// clothes' colour.
void hairBefore(cairo_t* canvas, Hair hair, Colour colour, Colour clothes) {
    constexpr std::string_view crop =
        "M31 42 C27 18 42 15 50 15 C60 15 73 18 69 42 C66 34 62 30 58 29 C50 32 42 31 38 29 C34 32 32 37 31 "
        "42 Z";
    switch (hair) {
        case Hair::Bald:
            break;
        case Hair::Short:
            fill(canvas, crop, colour);
            break;
        case Hair::Parted:
            fill(canvas,
                 "M30 44 C25 20 38 13 52 14 C66 13 74 24 70 44 C68 36 64 31 60 29 C54 32 44 31 41 24 C39 32 "
                 "32 34 30 44 Z",
                 colour);
            break;
        case Hair::Curly:
            fill(canvas, "O 37 22 8.6 O 47 18 9 O 57 18 9 O 65 24 8", colour);
            break;
        // From the front these two are alike; what hairBehind painted tells them apart.
        case Hair::Long:
        case Hair::Tail:
            fill(canvas,
                 "M30 46 C25 18 40 14 50 14 C60 14 75 18 70 46 C68 36 62 30 54 24 C48 32 36 34 30 46 Z",
                 colour);
            break;
        case Hair::Bob:
            fill(canvas,
                 "M30 44 C26 18 40 14 50 14 C60 14 74 18 70 44 C69 40 68 37 67 34 C56 36 44 36 33 34 C32 37 "
                 "31 40 30 44 Z",
                 colour);
            break;
        case Hair::Bun:
            fill(canvas,
                 "M30 43 C27 20 42 16 50 16 C58 16 73 20 70 43 C67 34 60 27 50 27 C40 27 33 34 30 43 Z",
                 colour);
            break;
        case Hair::Cap:
            // First the hair that shows below the cap, then the crown, then the peak over the
            // crown's lower edge. The straw hat follows the same order, with its weave drawn last.
            fill(canvas, "M30 42 C31 38 32 34 33 32 L67 32 C68 34 69 38 70 42 Z", colour);
            fill(canvas, "M30 33 C28 12 72 12 70 33 Z", clothes);
            fill(canvas, "M28 32 C44 27 72 27 86 36 C72 36 46 35 28 36 Z", darker(clothes, 0.25));
            break;
        case Hair::Straw:
            fill(canvas, "M32 44 C31 38 32 34 34 31 L66 31 C68 34 69 38 68 44 Z", colour);
            fill(canvas, "M50 3 C60 12 78 24 92 34 C70 39 30 39 8 34 C22 24 40 12 50 3 Z",
                 {0.94, 0.83, 0.58});
            stroke(
                canvas,
                "M50 4 L50 36 M50 4 L30 36 M50 4 L70 36 M34 16 C44 20 56 20 66 16 M22 25 C40 30 60 30 78 25",
                {0.78, 0.64, 0.38}, 0.8);
            break;
    }
}

// Beard and moustache take the colour of the hair, the band a lighter one of the clothes; the rest
// have fixed colours.
void extra(cairo_t* canvas, Extra extra, Colour hair, Colour clothes) {
    switch (extra) {
        case Extra::None:
            break;
        case Extra::Glasses:
            stroke(canvas, "O 42 43.4 5.4 O 58 43.4 5.4 M47.4 43 L52.6 43 M36.6 42 L31 40 M63.4 42 L69 40",
                   {0.15, 0.17, 0.22}, 1.5);
            break;
        case Extra::Shades:
            // Lenses first, then the bar across them, and the white glints on top.
            fill(canvas, "R 35.4 39 12.6 8.4 3 R 52 39 12.6 8.4 3", {0.12, 0.14, 0.18});
            stroke(canvas, "M31 40.4 L69 40.4", {0.12, 0.14, 0.18}, 1.6);
            stroke(canvas, "M39 45 L42 41.4 M55.6 45 L58.6 41.4", white, 1);
            break;
        case Extra::Beard:
            fill(canvas,
                 "M32 45 C35 52 41 51.6 50 51 C59 51.6 65 52 68 45 C69 60 61 69 50 70 C39 69 31 60 32 45 Z",
                 hair);
            // The beard covers the place of the mouth, so the mouth is drawn again on top of it;
            // face leaves out its own for bearded people.
            stroke(canvas, "M45.6 56 C48 57.6 52 57.6 54.4 56", {0.82, 0.42, 0.4}, 2);
            break;
        case Extra::Moustache:
            fill(canvas,
                 "M50 52 C46 49.6 40 51 38.6 55 C43 56 47 55.6 50 54 C53 55.6 57 56 61.4 55 C60 51 54 49.6 "
                 "50 52 Z",
                 hair, 0);
            break;
        case Extra::Earrings:
            fill(canvas, "O 31 53 2 O 69 53 2", gold, 0.6);
            break;
        case Extra::Band:
            fill(canvas, "M30 36 C34 22 66 22 70 36 L68.6 39.4 C62 28 38 28 31.4 39.4 Z",
                 lighter(clothes, 0.2));
            break;
    }
}

// Starts at 60, above the chin at 67, so the face must be painted afterwards to hide its upper
// end.
constexpr std::string_view neck = "M42 60 L58 60 L58 71 C58 78 50 82 50 82 C50 82 42 78 42 71 Z";

void face(cairo_t* canvas, const Person& person) {
    const Colour skin = skins[person.skin], hair = hairs[person.hairColour], clothes = cloths[person.clothes];
    const bool beard = person.extra == Extra::Beard;
    // The ears come first, because the head covers their inner halves.
    fill(canvas, "O 31.4 46 4 O 68.6 46 4", skin);
    fill(canvas, "M32 40 C32 22 68 22 68 40 L68 48 C68 60 59 67 50 67 C41 67 32 60 32 48 Z", skin);
    fill(canvas, "O 38 53 3.4 O 62 53 3.4", mix(skin, {0.95, 0.4, 0.36}, 0.28), 0);
    fill(canvas, "O 42.4 44 2.1 O 57.6 44 2.1", line, 0);
    stroke(canvas, "M38.6 38.6 C41 37 44 37 46 38.2 M54 38.2 C56 37 59 37 61.4 38.6", mix(hair, line, 0.4),
           1.4);
    stroke(canvas, "M49.4 46 C48.4 49 48.6 50 50.8 50", darker(skin, 0.3), 1.1);
    if (!beard) stroke(canvas, "M44.4 56.4 C47 59.6 53 59.6 55.6 56.4", {0.74, 0.3, 0.3}, 1.7);
    // A beard goes under the hair, which then overlaps its ends at the temples. All other extras
    // go on top, so that a band or the arms of glasses lie over the hair.
    if (beard) extra(canvas, person.extra, hair, clothes);
    hairBefore(canvas, person.hair, hair, clothes);
    if (!beard) extra(canvas, person.extra, hair, clothes);
}

// Head and shoulders in a square of 100.
void bust(cairo_t* canvas, const Person& person) {
    const Colour clothes = cloths[person.clothes];
    hairBehind(canvas, person.hair, hairs[person.hairColour]);
    // Runs down to 104, so the lower outline falls outside the square of 100 and the body seems to
    // go on.
    fill(canvas, "M12 104 C12 82 26 75 40 72 L60 72 C74 75 88 82 88 104 Z", clothes);
    fill(canvas, neck, darker(skins[person.skin], 0.12));
    // The collar lies over the lower end of the neck and the top of the clothes, so it has to
    // follow both.
    fill(canvas, "M40 72 L50 84 L60 72 L66 75 L52 93 L48 93 L34 75 Z", lighter(clothes, 0.3));
    face(canvas, person);
}

void nobody(cairo_t* canvas, Colour colour) {
    // Head and shoulders are one path, so a single fade runs through both and no edge parts them.
    trace(canvas, "O 50 42 19 M12 104 C12 80 30 69 50 69 C70 69 88 80 88 104 Z");
    fade(canvas, {0, 20, 100, 80}, lighter(colour, 0.78), lighter(colour, 0.5));
    cairo_fill(canvas);
}

constexpr Colour silk{0.96, 0.95, 0.93};

// A dealer from the waist up, to stand behind the rim of a table. In a field of 180 by 190.
void dealer(cairo_t* canvas, Colour waistcoat) {
    // Not from the table. Neither this hair nor these earrings use the clothes' colour, and the
    // ground is not read here, so the last two numbers do not show.
    const Person person{Hair::Bun, Extra::Earrings, 0, 0, 5, 0};
    fill(canvas, "M26 192 C24 146 36 116 76 102 L104 102 C144 116 156 146 154 192 Z", silk, 1.4);
    fill(canvas, "M48 192 C46 160 50 124 70 106 L90 140 L110 106 C130 124 134 160 132 192 Z", waistcoat, 1.4);
    cairo_save(canvas);
    // Fits the head's square into the field: its middle, 50, lands at 25 + 65 = 90, half of 180,
    // and the chin, 67, at about 91. Save and restore keep this away from the clothes that follow.
    cairo_translate(canvas, 25, 4);
    cairo_scale(canvas, 1.3, 1.3);
    hairBehind(canvas, person.hair, hairs[person.hairColour]);
    fill(canvas, neck, darker(skins[person.skin], 0.12));
    face(canvas, person);
    cairo_restore(canvas);
    // Back in the field's own units. The collar hides the end of the neck, the bow lies on the
    // collar, and the buttons run down the middle at 90.
    fill(canvas, "M76 101 L90 116 L104 101 L110 107 L92 131 L88 131 L70 107 Z", silk, 1.2);
    fill(canvas, "M90 121 L78 114 L78 128 Z M90 121 L102 114 L102 128 Z O 90 121 3.4", gold, 1);
    fill(canvas, "O 90 152 2.4 O 90 170 2.4", gold, 0.8);
}

// A line with a body: an arm in its sleeve.
void limb(cairo_t* canvas, std::string_view path, Colour colour, double width) {
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    // The wider, darker line goes first and shows as an edge of 1.8 on both sides: a sleeve of 30
    // is drawn 33.6 wide below. The other way round it would cover the sleeve.
    stroke(canvas, path, mix(colour, line, 0.7), width + 3.6);
    stroke(canvas, path, colour, width);
}

// A lady who bids players welcome: a long dress, slit at the sides over white trousers, a turban, a hand of
// cards. In a field of 380 by 640.
void receptionist(cairo_t* canvas, Colour dress) {
    const Colour shade = darker(dress, 0.22), skin = skins[0];
    const Person lady{Hair::Long, Extra::Earrings, 0, 0, 0, 0};
    cairo_save(canvas);
    // The long hair has to lie behind the dress, so it is painted now and the face much later,
    // with the same move and scale. The middle of the head lands at 110 + 80 = 190, half of 380.
    // Change both places together.
    cairo_translate(canvas, 110, 18);
    cairo_scale(canvas, 1.6, 1.6);
    hairBehind(canvas, lady.hair, hairs[lady.hairColour]);
    cairo_restore(canvas);

    // Shoes, back of the dress, trousers: each covers the upper part of what came before and
    // leaves the rest in sight.
    fill(canvas,
         "M150 596 C142 616 142 630 152 634 L182 634 C188 626 186 612 184 596 Z M204 596 C202 612 200 626 "
         "206 634 "
         "L238 634 C246 628 246 612 240 596 Z",
         darker(dress, 0.4), 1.4);
    fill(canvas, "M146 330 C126 420 112 500 104 566 C130 584 168 584 190 574 L190 330 Z", shade, 2);
    fill(canvas, "M152 330 L144 614 L188 614 L192 420 L200 614 L246 614 L236 330 Z", silk, 1.6);
    stroke(canvas, "M166 420 L164 606 M222 420 L226 606", darker(silk, 0.14), 2);

    // This arm and its hand come before the front of the dress, which covers the shoulder end.
    limb(canvas, "M144 178 C118 200 102 226 98 250 C112 266 132 274 152 276", dress, 30);
    fill(canvas, "M150 264 C164 262 172 268 174 276 C172 286 160 290 150 288 Z", skin, 1.4);

    fill(
        canvas,
        "M174 150 C172 160 160 164 142 168 C134 196 150 228 158 254 C150 284 144 312 146 340 C152 420 158 "
        "500 156 572 "
        "C196 594 250 586 276 560 C262 480 244 400 238 340 C238 312 230 284 224 254 C232 228 246 196 240 168 "
        "C222 164 210 160 208 150 C200 158 182 158 174 150 Z",
        dress, 2);
    fill(canvas, "M238 340 C244 400 262 480 276 560 C268 568 258 574 248 578 C252 500 248 410 238 340 Z",
         shade, 0);
    stroke(canvas, "M160 256 C178 264 204 264 222 256 M192 158 C202 172 220 182 238 186", shade, 2);
    // Place and size of the stars on the skirt. Only the first entry names its type; the others
    // are converted to it.
    for (const auto& [x, y, size] : {std::tuple{196.0, 540.0, 13.0},
                                     {224.0, 516.0, 10.0},
                                     {180.0, 500.0, 9.0},
                                     {214.0, 474.0, 8.0},
                                     {246.0, 556.0, 10.0},
                                     {188.0, 450.0, 6.0}}) {
        cairo_new_path(canvas);
        star(canvas, x, y, size, size * 0.5, 5);
        ink(canvas, lighter(dress, 0.65), 0.9);
        cairo_fill(canvas);
    }

    const char* hand[] = {"Q♥", "K♥", "A♥"};
    for (int i = 0; i < 3; ++i) {
        cairo_save(canvas);
        cairo_translate(canvas, 302, 196);
        // Fans the cards around the point where the hand will be, by -0.22, 0.08 and 0.38, or
        // about -13, 5 and 22 degrees. Later cards lie on earlier ones, so the ace is on top.
        // Without save and restore the turns would add up.
        cairo_rotate(canvas, 0.3 * i - 0.22);
        playingCard(canvas, {-26, -96, 58, 78}, hand[i]);
        cairo_restore(canvas);
    }
    // Sleeve and fingers follow the cards, so that the hand closes over their lower ends.
    limb(canvas, "M238 178 C262 200 280 222 290 244 C298 232 301 218 302 206", dress, 28);
    fill(canvas, "M290 200 C288 184 294 174 304 174 C314 174 318 186 314 200 Z", skin, 1.4);
    stroke(canvas, "M297 178 L296 188 M304 176 L304 188 M311 178 L311 188", darker(skin, 0.3), 1.2);

    // From here on everything is in the head's units, and nothing restores them. Whatever belongs
    // to the body must be painted above.
    cairo_translate(canvas, 110, 18);
    cairo_scale(canvas, 1.6, 1.6);
    fill(canvas, neck, darker(skin, 0.12));
    face(canvas, lady);
    // The turban is a thick line over the hair, so it has to wait for face; the dress's collar
    // then covers the lower part of the neck.
    limb(canvas, "M30 32 C34 8 66 8 70 32", lighter(dress, 0.1), 7);
    stroke(canvas, "M36 17 L40 23 M50 10 L50 18 M64 17 L60 23", lighter(gold, 0.3), 1.2);
    fill(canvas, "M40 76 L41 84 C46 88 54 88 59 84 L60 76 C54 80 46 80 40 76 Z", dress, 1);
}

}  // namespace

void paintAvatar(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    // The whole square or disc is solid: avatars are also what others are cut out with.
    if (item.is(Mark::Round))
        oval(canvas, square(box.middleX(), box.middleY(), box.width - 2));
    else
        cairo_rectangle(canvas, box.x, box.y, box.width, box.height);
    // The clip holds until the end, so background and shoulders may run past the shape without
    // showing.
    cairo_clip(canvas);
    // A caption that does not start with a number gives 0, as does an empty one: that paints
    // nobody, on the item's own colour.
    const int number = std::atoi(item.caption.c_str());
    // Counts from 1 and wraps around. The maximum keeps 0 and negative numbers at the first row,
    // where the unsigned remainder would otherwise pick some other one.
    const Person& person = people[std::max(0, number - 1) % std::size(people)];
    const Colour ground = number ? grounds[person.ground] : *item.colour;
    fade(canvas, box, lighter(ground, 0.25), darker(ground, 0.15));
    cairo_paint(canvas);
    cairo_scale(canvas, box.width / 100, box.height / 100);
    if (number)
        bust(canvas, person);
    else
        nobody(canvas, ground);
}

void paintFigure(cairo_t* canvas, const Item& item) {
    // The shape picks the figure: 180 by 190 is about 1.06 times as high as wide, 380 by 640 about
    // 1.68. Both sides are scaled on their own, so other proportions stretch the figure. The whole
    // item is used, without its clear margins.
    if (item.height < 1.4 * item.width) {
        cairo_scale(canvas, item.width / 180.0, item.height / 190.0);
        dealer(canvas, *item.colour);
    } else {
        cairo_scale(canvas, item.width / 380.0, item.height / 640.0);
        receptionist(canvas, *item.colour);
    }
}
