/*
 * Finds the function that draws a look by its name and runs it for one item. draw first makes the
 * folder for the item's file. A file writer then gets the item and root and writes by itself,
 * while a painter gets a clear page that is saved as root/item.path afterwards.
 */
#include "Looks.h"

#include "kit/Page.h"
#include "pictures/Pictures.h"

namespace {

constexpr Look looks[] = {
    {"arrow", paintArrow},
    {"avatar", paintAvatar},
    {"backdrop", paintBackdrop},
    {"badge", paintBadge},
    {"bar", paintBar},
    {"bowl", paintBowl},
    {"box", paintBox},
    {"button", paintButton},
    {"card", paintCard},
    {"card-back", paintCardBack},
    {"chip", paintChip},
    {"coin", paintCoin},
    {"dice", paintDice},
    {"felt-half", paintFeltHalf},
    {"field", paintField},
    {"figure", paintFigure},
    {"frame", paintFrame},
    {"gradient", paintGradient},
    {"grid", paintGrid},
    {"icon", paintIcon},
    {"logo", paintLogo},
    {"note", paintNote},
    {"panel", paintPanel},
    {"pattern", paintPattern},
    {"plate", paintPlate},
    {"ring", paintRing},
    {"round-button", paintRoundButton},
    {"spark", paintSpark},
    {"star", paintStar},
    {"table", paintTable},
    {"tag", paintTag},
    {"tile", paintTile},
    {"wheel", paintWheel},
    // No picture: these write their files themselves.
    {"font", nullptr, drawFont},
    {"particles", nullptr, drawParticles},
    {"scene", nullptr, drawScene},
    {"sheet", nullptr, drawSheet},
    {"skeleton", nullptr, drawSkeleton},
    {"sound", nullptr, drawSound},
    {"speech", nullptr, drawSpeech},
    // Written by another row, as its note says.
    {"part"},
};

}  // namespace

const Look* findLook(std::string_view name) {
    for (const Look& look : looks)
        if (look.name == name) return &look;
    return nullptr;
}

// The item's look must be a name from the table, as the result of findLook is used at once.
void draw(const Item& item, const std::filesystem::path& root) {
    const Look& look = *findLook(item.look);
    std::filesystem::create_directories((root / item.path).parent_path());
    if (look.files) look.files(item, root);
    // A row with neither function, such as "part", ends here with nothing but its folder made.
    if (!look.picture) return;
    const Page page(item.width, item.height);
    // Painting into a group lets alpha act once on the finished picture. At 0.5, overlapping
    // shapes fade as one, and the lower does not show through the upper.
    cairo_push_group(page.canvas());
    look.picture(page.canvas(), item);
    cairo_pop_group_to_source(page.canvas());
    cairo_paint_with_alpha(page.canvas(), item.alpha);
    page.save(root / item.path);
}
