#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/drawing/Texture.h"

class Stage;

// Texts that nobody can read: cut off by the window, wider than the button or plate they stand on, or with
// another one lying on them; and buttons that lie on each other. What a card, a plate or a dialog covers is
// not meant to be seen. A line for each; empty when all is well.
std::string unreadable(const Stage& stage);

// Pictures side by side on one sheet, for people to look at.
class Gallery {
public:
    explicit Gallery(int columns) : columns_(columns) {}
    void add(Pixels picture) { pictures_.push_back(std::move(picture)); }
    bool savePng(const std::string& name) const;  // to build/gallery/

private:
    int columns_;
    std::vector<Pixels> pictures_;  // all of one size
};
