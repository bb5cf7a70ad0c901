/*
 * Runs the art tool from the command line: two arguments draw a source folder into a target, and
 * three with --show in front make contact sheets. Other arguments print the usage and fail. An
 * exception from the work ends as a message on the error stream and a failing exit code.
 */
#include <cstdlib>
#include <iostream>
#include <string>
#include <vector>

#include "assets/ContactSheet.h"
#include "assets/Workshop.h"

namespace {

constexpr const char* usage =
    "draw_art SOURCE TARGET\n"
    "    draws the art that SOURCE/catalogue.tsv lists into the folder TARGET,\n"
    "    and writes the texts of SOURCE/texts.tsv\n"
    "draw_art --show TARGET PAGES\n"
    "    puts all pictures of TARGET on contact sheets in the folder PAGES\n";

}  // namespace

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    try {
        if (arguments.size() == 3 && arguments[0] == "--show") {
            writeContactSheets(arguments[1], arguments[2]);
        } else if (arguments.size() == 2) {
            const Changes changes = drawAssets(arguments[0], arguments[1]);
            // Stays silent when nothing was drawn or removed.
            if (changes.drawn || changes.removed)
                std::cout << "art: " << changes.drawn << " drawn, " << changes.removed << " files removed\n";
        } else {
            std::cerr << usage;
            return EXIT_FAILURE;
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
