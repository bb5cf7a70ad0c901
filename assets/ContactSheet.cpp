/*
 * Lays the pictures below the asset folder out on numbered pages, row after row like words in a
 * text, with name and folder under each. exhibit() loads a picture and works out the room it
 * needs, Pages::add() finds a place for it, and show() draws it there. The catalogue adds how a
 * picture is used: a mirrored half is shown whole, and one with an inset also stretched.
 */
#include "ContactSheet.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <map>
#include <memory>
#include <sstream>

#include "Catalogue.h"
#include "kit/Lettering.h"
#include "kit/Page.h"

namespace fs = std::filesystem;

namespace {

constexpr double pageWidth = 1600, pageHeight = 1500, gap = 14, label = 38, narrowest = 64;

using Surface = std::shared_ptr<cairo_surface_t>;

struct Exhibit {
    Surface picture;
    std::string name;
    Item item;
    double width = 0, height = 0, scale = 1;  // as shown
};

void place(cairo_t* canvas, cairo_surface_t* picture, const Box& from, const Box& to) {
    // An inset of half the size leaves a middle strip of 0, and the scale below would divide by
    // it.
    if (from.width <= 0 || from.height <= 0 || to.width <= 0 || to.height <= 0) return;
    cairo_save(canvas);
    cairo_rectangle(canvas, to.x, to.y, to.width, to.height);
    cairo_clip(canvas);
    cairo_translate(canvas, to.x, to.y);
    cairo_scale(canvas, to.width / from.width, to.height / from.height);
    // The canvas is scaled already, so the offset counts in pixels of the picture and brings the
    // part's corner to the target's.
    cairo_set_source_surface(canvas, picture, -from.x, -from.y);
    // Belongs to the source just set, so it can't come earlier. Without it, enlarged edges would
    // blend into the clear outside of the picture.
    cairo_pattern_set_extend(cairo_get_source(canvas), CAIRO_EXTEND_PAD);
    cairo_paint(canvas);
    cairo_restore(canvas);
}

void nineSlice(cairo_t* canvas, const Exhibit& what, const Box& to) {
    const double inset = what.item.inset, width = what.item.width, height = what.item.height;
    const double fromX[] = {0, inset, width - inset, width}, fromY[] = {0, inset, height - inset, height};
    // Corners keep their size: with an inset of 20, a picture 100 wide and a target 260 wide, the
    // middle 60 become 220.
    const double toX[] = {to.x, to.x + inset, to.right() - inset, to.right()};
    const double toY[] = {to.y, to.y + inset, to.bottom() - inset, to.bottom()};
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y)
            place(canvas, what.picture.get(),
                  {fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]},
                  {toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y]});
}

constexpr Box stretched{0, 0, 260, 150};

// A left half and its mirror image.
Surface whole(const Surface& half, int width, int height) {
    Surface both(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 2 * width, height), cairo_surface_destroy);
    cairo_t* canvas = cairo_create(both.get());
    for (int side = 0; side < 2; ++side) {
        cairo_set_source_surface(canvas, half.get(), 0, 0);
        cairo_paint(canvas);
        // For the second round x lands at 2 * width - x, so the left edge comes to the far right
        // and the halves meet in the middle.
        cairo_translate(canvas, 2 * width, 0);
        cairo_scale(canvas, -1, 1);
    }
    cairo_destroy(canvas);
    return both;
}

Exhibit exhibit(const fs::path& file, const std::string& name, const Item& item) {
    Exhibit what{Surface(cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy), name,
                 item};
    if (item.is(Mark::Mirror)) what.picture = whole(what.picture, item.width, item.height);
    const double width = cairo_image_surface_get_width(what.picture.get());
    const double height = cairo_image_surface_get_height(what.picture.get());
    // Only ever shrinks: 840 by 300 gives 0.5 and is shown as 420 by 150. The inner max() avoids
    // dividing by 0.
    what.scale = std::min({1.0, 420 / std::max(1.0, width), 300 / std::max(1.0, height)});
    what.width = std::ceil(width * what.scale);
    what.height = std::ceil(height * what.scale);
    if (item.inset > 0) {
        what.width += gap + stretched.width;
        what.height = std::max(what.height, stretched.height);
    }
    return what;
}

void show(cairo_t* canvas, const Exhibit& what, double x, double y) {
    cairo_save(canvas);
    cairo_translate(canvas, x, y);
    cairo_save(canvas);
    // Holds for the picture only; the restore below leaves the stretched sample and the names at
    // their own size.
    cairo_scale(canvas, what.scale, what.scale);
    cairo_set_source_surface(canvas, what.picture.get(), 0, 0);
    cairo_paint(canvas);
    cairo_restore(canvas);
    if (what.item.inset > 0)
        nineSlice(canvas, what, {what.width - stretched.width, 0, stretched.width, stretched.height});
    const fs::path path = what.name;
    const double width = std::max(what.width, narrowest);
    write(canvas, path.filename().string(), {0, what.height + 3, width, 14}, {.largest = 13, .lines = 1});
    write(canvas, path.parent_path().string(), {0, what.height + 18, width, 13},
          {.colour = {1, 0.9, 0.6}, .largest = 11, .lines = 1});
    cairo_restore(canvas);
}

class Pages {
public:
    explicit Pages(fs::path folder) : folder(std::move(folder)) { fs::create_directories(this->folder); }
    // Saves the last page, which no further picture has pushed out.
    ~Pages() { turn(); }

    void add(const Exhibit& what) {
        // Goes first, because it moves y, which the next line tests. With pictures 420 wide the
        // fourth would need 1750, so three stand in a row.
        if (x + std::max(what.width, narrowest) + gap > pageWidth) newLine();
        if (y + what.height + label > pageHeight) turn();
        if (!page) begin();
        show(page->canvas(), what, x, y);
        x += std::max(what.width, narrowest) + gap;
        line = std::max(line, what.height + label);
    }

private:
    void newLine() {
        x = gap;
        y += line;
        line = 0;
    }

    void begin() {
        page = std::make_unique<Page>(pageWidth, pageHeight);
        ink(page->canvas(), {0.36, 0.41, 0.46});
        cairo_paint(page->canvas());
        x = y = gap;
        line = 0;
    }

    void turn() {
        // Without a page there is nothing to save, so no empty file is written.
        if (!page) return;
        std::ostringstream name;
        name << std::setw(2) << std::setfill('0') << ++number << ".png";
        page->save(folder / name.str());
        page.reset();
    }

    fs::path folder;
    std::unique_ptr<Page> page;
    int number = 0;
    double x = gap, y = gap, line = 0;
};

}  // namespace

void writeContactSheets(const fs::path& assets, const fs::path& pages) {
    std::map<std::string, Item> items;
    for (const Item& item : readCatalogue(assets / "catalogue.tsv")) items[item.path] = item;

    std::map<std::string, std::vector<fs::path>> folders;
    for (const auto& entry : fs::recursive_directory_iterator(assets)) {
        const fs::path file = entry.path().lexically_relative(assets);
        if (file.extension() == ".png" || file.extension() == ".jpg")
            folders[file.parent_path().string()].push_back(file);
    }
    Pages out(pages);
    for (auto& [folder, files] : folders) {
        // The directory iterator promises no order; sorting keeps the pages alike from run to run.
        std::sort(files.begin(), files.end());
        // A file without a row gets an empty Item here, with no marks and no inset, and is shown
        // as it is.
        for (const fs::path& file : files)
            out.add(exhibit(assets / file, file.string(), items[file.string()]));
    }
}
