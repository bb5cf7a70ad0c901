/*
 * Gives a test a uniquely named folder to write and read text files in, and removes it with all
 * its contents on destruction.
 */
#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

// A temporary folder that goes with its test.
struct Folder {
    std::filesystem::path path;

    Folder() {
        // mkdtemp writes over the six X in place, so the name needs a buffer that can be changed.
        std::string name = (std::filesystem::temp_directory_path() / "fendrixXXXXXX").string();
        path = mkdtemp(name.data());
    }
    ~Folder() { std::filesystem::remove_all(path); }
    // Two copies would both remove the same folder.
    Folder(const Folder&) = delete;

    void write(const std::string& file, const std::string& text) const {
        std::filesystem::create_directories((path / file).parent_path());
        std::ofstream(path / file) << text;
    }
    std::string read(const std::string& file) const {
        // A missing file reads as empty text.
        std::ostringstream all;
        all << std::ifstream(path / file).rdbuf();
        return all.str();
    }
};
