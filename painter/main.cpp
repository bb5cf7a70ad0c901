// Lays out and paints one web page. Pages come from anywhere and the layout breaks on bad ones, so this is a
// program of its own with next to no rights, started by the client for every page
// (engine/widgets/PagePainter). What goes in and out is told there.
#include <litehtml/url.h>
#include <unistd.h>

#include <exception>
#include <iostream>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/base/Parcel.h"
#include "engine/drawing/PackedPixels.h"
#include "painter/Confinement.h"
#include "painter/Page.h"

namespace {

void send(std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t now = write(STDOUT_FILENO, bytes.data(), bytes.size());
        if (now <= 0) throw std::runtime_error("nobody reads");
        bytes.remove_prefix(static_cast<std::size_t>(now));
    }
}

}  // namespace

int main() try {
    if (!confine()) return 1;
    const std::string order(std::istreambuf_iterator<char>(std::cin), {});
    ParcelReader in(order);
    const int width = in.number(), height = in.number(), tallest = in.number(), strip = in.number();
    Library library;
    std::string asked;  // the page, which comes first
    for (int files = in.number(); files > 0 && in.whole(); --files) {
        const std::string name(in.text()), from(in.text());
        library.add(name, {from, std::string(in.text())});
        if (asked.empty()) asked = name;
    }
    const Library::File* const file = library.find(asked);
    if (!in.whole() || !file || file->body.find('\0') != std::string::npos)
        return 1;  // a picture, an archive

    std::optional<Page> page;
    try {
        page.emplace(library, *file, width, height);
        if (page->blank()) page.reset();
    } catch (const Paper::LacksStyle&) {
    }
    Parcel out;
    out.add(static_cast<int>(library.missing().size()));
    for (const std::string& address : library.missing()) out.add(address);
    out.add(page ? page->height() : 0);
    if (page) {
        if (page->height() > tallest) return 1;
        out.add(page->placeOf(litehtml::url(asked).fragment()));
        out.add(static_cast<int>(page->links().size()));
        for (const Page::Link& link : page->links())
            out.add(link.x).add(link.y).add(link.width).add(link.height).add(link.place).add(link.address);
    }
    send(out.bytes);
    if (!page) return 0;
    page->paint(strip, [](const std::uint32_t* pixels, std::size_t count) {
        send(Parcel().add(packed::pack(pixels, count)).bytes);
    });
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
