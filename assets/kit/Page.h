#pragma once

#include <cairo.h>

#include <filesystem>

// A clear canvas that becomes a PNG with straight alpha.
class Page {
public:
    Page(int width, int height);
    ~Page();
    Page(const Page&) = delete;

    cairo_t* canvas() const { return pen; }
    void copyTo(cairo_t* other, double x, double y) const;
    void save(const std::filesystem::path& file) const;

private:
    cairo_surface_t* surface;
    cairo_t* pen;
};
