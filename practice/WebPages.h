#pragma once

#include <filesystem>
#include <vector>

#include "practice/Places.h"
#include "practice/WebVisitor.h"

namespace practice {

// All that the client asks the portal's web services, each answer in its own place.
class WebPages {
public:
    WebPages(const Places& places, std::filesystem::path art);

    WebAnswer operator()(const std::string& path) const;

private:
    struct Page {
        std::string path;  // with whatever follows it
        std::function<WebAnswer(const std::string& rest)> answer;
    };
    std::vector<Page> pages_;
};

}  // namespace practice
