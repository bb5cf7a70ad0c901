#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

// What is kept from one start to the next: typed values under text keys. Changes are written together, off
// the main thread, at most once a second, whole and atomically. A damaged file is set aside, never half read.
class Settings {
public:
    explicit Settings(std::filesystem::path folder);  // empty: kept in memory only
    ~Settings();                                      // writes what is left to write

    bool flag(const std::string& key, bool otherwise = false) const;
    std::int64_t number(const std::string& key, std::int64_t otherwise = 0) const;
    std::string text(const std::string& key, const std::string& otherwise = {}) const;

    void set(const std::string& key, bool value);
    void set(const std::string& key, int value) { set(key, std::int64_t{value}); }
    void set(const std::string& key, std::int64_t value);
    void set(const std::string& key, const std::string& value);
    void set(const std::string& key, const char* value) { set(key, std::string(value)); }
    void forget(const std::string& keys);  // "fee*": all that begin so

    // These keys are encrypted at rest, in a file of their own, and never logged.
    void protect(std::vector<std::string> keys);

    void write();  // now, and wait for it

private:
    struct Store;
    std::unique_ptr<Store> store_;
};
