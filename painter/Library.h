#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

// What came with the page, and what is missing. This program fetches nothing: it says what it lacks, and the
// client runs it again with that.
class Library {
public:
    struct File {
        std::string address;  // where it came from: what it names is looked for beside it
        std::string body;     // empty if it could not be had
    };

    void add(std::string asked, File file) { files_[std::move(asked)] = std::move(file); }
    // None if it has yet to be fetched, or is nothing from the web.
    const File* find(const std::string& address) {
        const auto file = files_.find(address);
        if (file != files_.end()) return &file->second;
        const bool web = address.starts_with("http://") || address.starts_with("https://");
        if (web && missing_.size() < most && std::ranges::find(missing_, address) == missing_.end())
            missing_.push_back(address);
        return nullptr;
    }
    const std::vector<std::string>& missing() const { return missing_; }

private:
    static constexpr std::size_t most = 100;

    std::map<std::string, File> files_;
    std::vector<std::string> missing_;
};
