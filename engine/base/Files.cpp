/*
 * Finds and loads assets, and replaces the program's own files so that a reader meets either the
 * old content or the new. replace() fills a draft through writeAll() and renames it over the
 * target only if every step on the draft succeeded.
 */
#include "engine/base/Files.h"

#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <iterator>

#include "engine/base/Log.h"
#include "engine/scene/Stage.h"

namespace Files {
namespace {

bool writeAll(int file, const std::string& content) {
    // A write may take only part of what is left, so the next goes on from there; one interrupted
    // by a signal is repeated.
    for (std::size_t done = 0; done < content.size();) {
        const ssize_t wrote = ::write(file, content.data() + done, content.size() - done);
        if (wrote < 0 && errno != EINTR) return false;
        if (wrote > 0) done += static_cast<std::size_t>(wrote);
    }
    // The content has to reach the disk before the rename, or a power cut could leave the new name
    // on an incomplete file.
    return fsync(file) == 0;
}

}  // namespace

std::filesystem::path find(const std::string& asset) {
    const std::filesystem::path name(asset);
    if (asset.empty() || name.is_absolute()) return {};
    for (const auto& step : name)
        if (step == "..") return {};
    std::error_code none;
    for (const auto& folder : Stage::current().options().assets)
        if (std::filesystem::is_regular_file(folder / name, none)) return folder / name;
    return {};
}

std::optional<std::string> read(const std::string& asset) {
    const auto path = find(asset);
    return path.empty() ? std::nullopt : load(path);
}

std::optional<std::string> load(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

bool replace(const std::filesystem::path& path, const std::string& content) {
    std::error_code none;
    std::filesystem::create_directories(path.parent_path(), none);
    // The draft lies beside the target because a rename can't cross file systems. mkstemp() puts
    // the name it chose into this string.
    std::string draft = path.string() + ".XXXXXX";
    const int file = mkstemp(draft.data());  // readable by its owner only
    bool good = file >= 0 && writeAll(file, content);
    // close() stands first so that it also runs after a failed write.
    if (file >= 0) good = close(file) == 0 && good;
    good = good && std::rename(draft.c_str(), path.c_str()) == 0;
    if (good) return true;
    logs::once(LogLevel::Error, "can't write " + path.string() + ": " + std::strerror(errno));
    if (file >= 0) std::remove(draft.c_str());
    return false;
}

void setAside(const std::filesystem::path& path) {
    auto aside = path;
    aside += ".damaged";
    std::error_code failed;
    std::filesystem::rename(path, aside, failed);
    logs::warning("damaged: ", path.string(), failed ? "" : ", set aside as " + aside.string());
}

}  // namespace Files
