#pragma once

#include <filesystem>
#include <optional>
#include <string>

// Encrypts what must not lie readable on the disk, under a random key that lies in a file of its own. Who
// copies one of the two files has nothing.
class Secret {
public:
    explicit Secret(std::filesystem::path keyFile) : file_(std::move(keyFile)) {}

    std::string sealed(const std::string& plain);  // empty: the key could not be kept, so nothing may be
    std::optional<std::string> opened(const std::string& sealed);  // none: damaged, or another key's

private:
    const std::string& key();

    std::filesystem::path file_;
    std::string key_;  // empty until it is needed
};
