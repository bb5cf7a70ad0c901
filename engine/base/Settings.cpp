/*
 * Keeps typed values in one map in memory and mirrors them to two files: plain JSON for the open
 * keys, an encrypted one for the protected keys. The constructor loads both before it starts the
 * writer thread. From then on set(), forget() and protect() change the map under a lock, mark the
 * part that changed and wake the thread, which copies the marked parts and writes them. A write
 * that fails marks its part again. The public class only forwards to Store, which holds all the
 * state.
 */
#include "engine/base/Settings.h"

#include <fnmatch.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <thread>
#include <variant>

#include "engine/base/Files.h"
#include "engine/base/Secret.h"

namespace {

using Value = std::variant<bool, std::int64_t, std::string>;
using Values = std::map<std::string, Value>;

std::string toJson(const Values& values) {
    rapidjson::StringBuffer out;
    rapidjson::Writer json(out);
    json.StartObject();
    for (const auto& [key, value] : values) {
        json.Key(key.data(), static_cast<rapidjson::SizeType>(key.size()));
        if (const auto* flag = std::get_if<bool>(&value)) json.Bool(*flag);
        if (const auto* number = std::get_if<std::int64_t>(&value)) json.Int64(*number);
        if (const auto* text = std::get_if<std::string>(&value))
            json.String(text->data(), static_cast<rapidjson::SizeType>(text->size()));
    }
    json.EndObject();
    return {out.GetString(), out.GetSize()};
}

// None when any of it is not what toJson() writes.
std::optional<Values> fromJson(const std::string& text) {
    rapidjson::Document json;
    // The iterative parser doesn't recurse, so deeply nested input can't exhaust the stack.
    json.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
    if (!json.IsObject()) return std::nullopt;
    Values values;
    for (const auto& member : json.GetObject()) {
        Value& value = values[{member.name.GetString(), member.name.GetStringLength()}];
        if (member.value.IsBool())
            value = member.value.GetBool();
        else if (member.value.IsInt64())
            value = member.value.GetInt64();
        else if (member.value.IsString())
            value = std::string(member.value.GetString(), member.value.GetStringLength());
        else
            return std::nullopt;
    }
    return values;
}

}  // namespace

struct Settings::Store {
    explicit Store(std::filesystem::path in)
        : folder(std::move(in)),
          open(folder / "settings.json"),
          closed(folder / "protected"),
          secret(folder / "protected.key") {
        // Without a folder no thread starts and write() returns at once; the values live in memory
        // only.
        if (folder.empty()) return;
        // The open file comes first, so that for a key in both files the protected value replaces
        // the open one.
        if (const auto text = Files::load(open)) take(open, fromJson(*text));
        if (const auto text = Files::load(closed)) {
            const auto plain = secret.opened(*text);
            const auto kept = plain ? fromJson(*plain) : std::nullopt;
            if (kept)
                for (const auto& [key, value] : *kept) {
                    hidden.insert(key);
                    // Left there in the clear by a program that ended between the two files.
                    if (values.count(key)) openChanged = true;
                }
            take(closed, kept);
        }
        // Started last: the loading above touches the shared state without a lock.
        writer = std::thread([this] { writeNowAndThen(); });
    }

    ~Store() {
        if (!writer.joinable()) return;
        {
            std::lock_guard lock(guard);
            ending = true;
        }
        wake.notify_one();
        writer.join();
        // The writer leaves its loop without writing once it sees the end, so changes still marked
        // are written here, after the join.
        write();
    }

    void take(const std::filesystem::path& file, const std::optional<Values>& kept) {
        if (!kept) return Files::setAside(file);
        for (const auto& [key, value] : *kept) values[key] = value;
    }

    template <class T>
    T get(const std::string& key, const T& otherwise) const {
        std::lock_guard lock(guard);
        const auto found = values.find(key);
        // A value of another type counts as missing: a key that holds a number gives the fallback
        // when asked for as a flag.
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }

    void set(const std::string& key, Value value) {
        {
            std::lock_guard lock(guard);
            const auto [at, added] = values.try_emplace(key, value);
            // Setting the value a key already has marks nothing and so causes no write.
            if (!added && at->second == value) return;
            at->second = std::move(value);
            (hidden.count(key) ? closedChanged : openChanged) = true;
        }
        wake.notify_one();
    }

    void forget(const std::string& keys) {
        {
            std::lock_guard lock(guard);
            // The pattern is a shell glob over the whole key: "fee*" removes "fee" and "feeLow"
            // but not "myfee". A removed key stays in the hidden set, so a later set() still sends
            // it to the protected file.
            std::erase_if(values, [&](const auto& entry) {
                if (fnmatch(keys.c_str(), entry.first.c_str(), 0) != 0) return false;
                (hidden.count(entry.first) ? closedChanged : openChanged) = true;
                return true;
            });
        }
        wake.notify_one();
    }

    void protect(const std::vector<std::string>& keys) {
        {
            std::lock_guard lock(guard);
            // A key that already has a value moves from one file to the other, so both must be
            // written. One without a value is just remembered for later.
            for (const auto& key : keys)
                if (hidden.insert(key).second && values.count(key)) openChanged = closedChanged = true;
        }
        wake.notify_one();
    }

    void writeNowAndThen() {
        std::unique_lock lock(guard);
        while (true) {
            wake.wait(lock, [this] { return ending || openChanged || closedChanged; });
            if (ending) return;
            // write() takes the guard itself, and readers shouldn't wait for the disk.
            lock.unlock();
            write();
            lock.lock();
            // The pause gathers changes: ten calls of set() within this second end in one write.
            // Only the end of the store cuts it short.
            wake.wait_for(lock, std::chrono::seconds(1), [this] { return ending; });
        }
    }

    void write() {
        if (folder.empty()) return;
        // Held through the disk work, so that an older copy of the values can't land on top of a
        // newer one from another thread.
        std::lock_guard oneAtATime(writing);
        std::optional<Values> openPart, closedPart;
        {
            std::lock_guard lock(guard);
            // The marks are cleared under the same lock that covers the copying. A change that
            // arrives during the disk work sets its mark again and gets a write of its own.
            if (std::exchange(openChanged, false)) openPart.emplace();
            if (std::exchange(closedChanged, false)) closedPart.emplace();
            // Entries go only into a part that was marked; an unmarked part stays disengaged and
            // its file is left untouched.
            for (const auto& entry : values)
                if (auto& part = hidden.count(entry.first) ? closedPart : openPart) part->insert(entry);
        }
        // The protected ones first: a key that has just moved there must not be lost in between.
        if (closedPart) {
            const std::string text = secret.sealed(toJson(*closedPart));
            // An empty text means there is no key. Writing it would replace the good file with
            // nothing.
            if (text.empty() || !Files::replace(closed, text)) retry(closedChanged);
        }
        if (openPart && !Files::replace(open, toJson(*openPart))) retry(openChanged);
    }

    // Nobody is notified here: after a failed write of its own, the writer finds the mark when its
    // pause is over and tries again.
    void retry(bool& changed) {
        std::lock_guard lock(guard);
        changed = true;
    }

    // The declaration order matters: the two paths are initialised from folder, which must exist
    // before them.
    const std::filesystem::path folder, open, closed;
    Secret secret;

    std::mutex writing;        // comes before the next one
    mutable std::mutex guard;  // of all that follows
    Values values;
    std::set<std::string> hidden;  // the protected keys
    bool openChanged = false;
    bool closedChanged = false;
    bool ending = false;
    std::condition_variable wake;
    std::thread writer;
};

Settings::Settings(std::filesystem::path folder) : store_(std::make_unique<Store>(std::move(folder))) {}
// Defined here, where Store is complete, as the unique_ptr needs that to delete it.
Settings::~Settings() = default;

// The type of the fallback picks the alternative that Store::get() looks for; the same holds for
// the next two.
bool Settings::flag(const std::string& key, bool otherwise) const {
    return store_->get(key, otherwise);
}
std::int64_t Settings::number(const std::string& key, std::int64_t otherwise) const {
    return store_->get(key, otherwise);
}
std::string Settings::text(const std::string& key, const std::string& otherwise) const {
    return store_->get(key, otherwise);
}

void Settings::set(const std::string& key, bool value) {
    store_->set(key, value);
}
void Settings::set(const std::string& key, std::int64_t value) {
    store_->set(key, value);
}
void Settings::set(const std::string& key, const std::string& value) {
    store_->set(key, value);
}

void Settings::forget(const std::string& keys) {
    store_->forget(keys);
}

void Settings::protect(std::vector<std::string> keys) {
    store_->protect(keys);
}

// If the writer thread is in the middle of a write, this waits for it and then writes what is
// still marked.
void Settings::write() {
    store_->write();
}
