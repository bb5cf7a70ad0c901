#pragma once

#include <string>
#include <unordered_map>

// Every text that players read, by its key.
class ConfigLoader {
public:
    static ConfigLoader& getInstance();

    void loadLookupData();  // from the assets
    void read(const std::string& json);
    // A missing text says so where it is shown.
    std::string CFS(const std::string& key) const;

private:
    std::unordered_map<std::string, std::string> texts_;
};

inline std::string CFS(const std::string& key) {
    return ConfigLoader::getInstance().CFS(key);
}
