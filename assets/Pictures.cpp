/*
 * Paints an item on a fresh cairo surface of its size and writes that as a PNG, and offers a
 * painter that fills the whole canvas with one colour.
 */
#include "Pictures.h"

#include <memory>
#include <stdexcept>

void savePicture(const Item& item, void (*paint)(cairo_t*, const Item&), const std::filesystem::path& file) {
    // RGB24 keeps no alpha, so what is painted half clear mixes with the black of a new surface.
    const bool opaque = file.extension() == ".jpg";
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(opaque ? CAIRO_FORMAT_RGB24 : CAIRO_FORMAT_ARGB32, item.width,
                                   item.height),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> canvas(cairo_create(surface.get()), cairo_destroy);
    paint(canvas.get(), item);
    const cairo_status_t status = cairo_surface_write_to_png(surface.get(), file.c_str());
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(cairo_status_to_string(status));
}

void paintPlate(cairo_t* canvas, const Item& item) {
    cairo_set_source_rgba(canvas, item.colour->red, item.colour->green, item.colour->blue, item.alpha);
    cairo_paint(canvas);
}
