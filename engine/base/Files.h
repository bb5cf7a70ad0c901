#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace Files {

// Assets by the names that code and data use: "img/dialog.png". Names may come from outside, so none leads
// out of the asset folders.
std::filesystem::path find(const std::string& asset);  // empty when there is none
std::optional<std::string> read(const std::string& asset);

// Files of our own, by their path.
std::optional<std::string> load(const std::filesystem::path& path);
// Whole or not at all, whatever happens meanwhile; for the user's eyes only. False: the old one is still
// there.
bool replace(const std::filesystem::path& path, const std::string& content);
// Out of the way of a new one, for whoever wants to look at it; says so in the log.
void setAside(const std::filesystem::path& path);

}  // namespace Files
