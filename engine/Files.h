#pragma once

#include <filesystem>
#include <optional>
#include <string>

// Assets by the names that code and data use: "img/dialog.png". Names may come from outside, so none leads
// out of the asset folders.
namespace Files {

std::filesystem::path find(const std::string& asset);  // empty when there is none
std::optional<std::string> read(const std::string& asset);

}  // namespace Files
