#pragma once

#include <cairo.h>

#include <filesystem>
#include <string_view>

#include "Catalogue.h"

// Every look that the catalogue may ask for, and who draws it.

struct Look {
    std::string_view name;
    // A picture is painted on a clear canvas of the item's size; the origin is at the upper left.
    void (*picture)(cairo_t*, const Item&) = nullptr;
    // Anything else is written as root/item.path; companions (pages, atlases, textures) go beside it. `root`
    // is a folder of this item's own, so whatever lies there in the end belongs to it.
    void (*files)(const Item&, const std::filesystem::path& root) = nullptr;
};

const Look* findLook(std::string_view name);

// Writes everything that belongs to the item below root.
void draw(const Item& item, const std::filesystem::path& root);

void drawSheet(const Item& item, const std::filesystem::path& root);      // pictures/Sheet.cpp
void drawFont(const Item& item, const std::filesystem::path& root);       // fonts/BitmapFont.cpp
void drawSound(const Item& item, const std::filesystem::path& root);      // sounds/Cues.cpp
void drawSpeech(const Item& item, const std::filesystem::path& root);     // sounds/Speech.cpp
void drawSkeleton(const Item& item, const std::filesystem::path& root);   // motion/Skeletons.cpp
void drawParticles(const Item& item, const std::filesystem::path& root);  // motion/Particles.cpp
void drawScene(const Item& item, const std::filesystem::path& root);      // motion/Scene.cpp
