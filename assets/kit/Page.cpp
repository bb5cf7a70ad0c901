/*
 * Holds an image surface together with its drawing context, and paints it onto another canvas or
 * saves it.
 */
#include "Page.h"

#include <stdexcept>

Page::Page(int width, int height)
    : surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)), pen(cairo_create(surface)) {}

Page::~Page() {
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
}

void Page::copyTo(cairo_t* other, double x, double y) const {
    cairo_set_source_surface(other, surface, x, y);
    cairo_paint(other);
}

void Page::save(const std::filesystem::path& file) const {
    // A cairo context keeps its first error, so drawing that failed earlier is reported here and
    // no file is written.
    cairo_status_t status = cairo_status(pen);
    if (status == CAIRO_STATUS_SUCCESS) status = cairo_surface_write_to_png(surface, file.c_str());
    if (status != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
}
