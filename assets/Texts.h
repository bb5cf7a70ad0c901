#pragma once

#include <filesystem>
#include <string>
#include <vector>

// assets/texts.tsv: everything the player reads, by key, in both languages.

struct Text {
    std::string key, vietnamese, english;
    int line = 0;
};

// Throws a CatalogueError at the first line that is wrong.
std::vector<Text> readTexts(const std::filesystem::path& file);

// `language` is vi or en.
void writeTexts(const std::vector<Text>& texts, const std::string& language,
                const std::filesystem::path& file);
