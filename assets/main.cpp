#include <cstdlib>
#include <iostream>

#include "assets/Workshop.h"

int main(int count, char** arguments) {
    if (count != 3 && count != 4) {
        std::cerr << "usage: draw_art SOURCE TARGET [vi|en]\n"
                     "Draws the art that SOURCE/catalogue.tsv lists into the folder TARGET,\n"
                     "and writes the texts of SOURCE/texts.tsv in one language.\n";
        return EXIT_FAILURE;
    }
    try {
        const Changes changes = drawAssets(arguments[1], arguments[2], count == 4 ? arguments[3] : "vi");
        if (changes.drawn || changes.removed)
            std::cout << "art: " << changes.drawn << " drawn, " << changes.removed << " files removed\n";
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
