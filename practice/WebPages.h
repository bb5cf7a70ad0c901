#pragma once

#include <filesystem>
#include <vector>

#include "practice/pages/Pages.h"

namespace practice {

// All that the client asks the portal's web services, each answer in its own place.
class WebPages {
public:
    WebPages(const Places& places, std::filesystem::path art, Lobby& lobby);

    WebAnswer operator()(const std::string& path) const;

private:
    std::vector<Page> pages_;
};

}  // namespace practice
