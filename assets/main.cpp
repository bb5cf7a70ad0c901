#include <cstdlib>
#include <iostream>

#include "assets/Workshop.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "usage: draw_art SOURCE TARGET\n"
                     "Draws the art that SOURCE/catalogue.tsv lists into the folder TARGET.\n";
        return EXIT_FAILURE;
    }
    try {
        const Changes changes = drawAssets(arguments[1], arguments[2]);
        if (changes.drawn || changes.removed)
            std::cout << "art: " << changes.drawn << " drawn, " << changes.removed << " files removed\n";
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
