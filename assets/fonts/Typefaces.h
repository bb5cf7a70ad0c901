#pragma once

#include <cairo.h>

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// The free fonts of the distribution that the stand-ins are set in.

// Where a font file lies; empty if it is not installed.
std::filesystem::path findFont(const std::string& name);
// The same for one that is needed: throws with the packages to install.
std::filesystem::path fontFile(const std::string& name);

// Several fonts that stand in for each other: a letter is taken from the first one that has it. Every thread
// needs its own.
class Typefaces {
public:
    Typefaces(const std::vector<std::string>& files, double size);
    ~Typefaces();

    // Adds the letter's outline to the canvas' path, its foot at the origin; returns how far the next letter
    // stands. No font has it: nothing.
    std::optional<double> trace(cairo_t* canvas, char32_t letter) const;

private:
    struct Library;
    std::unique_ptr<Library> library;
};
