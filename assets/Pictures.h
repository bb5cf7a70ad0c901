#pragma once

#include <cairo.h>

#include <filesystem>

#include "Catalogue.h"

// Paints on a clear canvas of the item's size and writes it as a PNG with straight alpha, whatever the file
// is called; one named .jpg holds no alpha.
void savePicture(const Item& item, void (*paint)(cairo_t*, const Item&), const std::filesystem::path& file);

void paintPlate(cairo_t* canvas, const Item& item);
