/*
 * Builds the asset folder anew, but only where something changed. drawAssets takes a lock, lets
 * jobs list whatever should exist, and compares each job's key with the ledger that the last run
 * left in .made. Worker threads run the jobs that differ, each in its own folder under .new, and
 * move the results into the target. When all went well, files that no job wants any more are
 * removed; then the ledger is written and the catalogue is checked against the folder.
 */
#include "Workshop.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <fstream>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <thread>

#include "Catalogue.h"
#include "Looks.h"
#include "Texts.h"
#include "kit/Page.h"

namespace fs = std::filesystem;

namespace {

// One thing to be made. It is made again when its key changes.
struct Job {
    // Both go into the ledger, whose columns are split at tabs and rows at line ends, so neither
    // may hold such a character. The name must also be unique among the jobs, as the ledger is a
    // map by name.
    std::string name, key;
    // Runs on a worker thread after jobs() has returned, so it must own copies of what it uses.
    std::function<void(const fs::path& root)> make;
};

// What is known of a thing that was made.
struct Made {
    // Empty after a failed run for a thing that was not made anew; no job has an empty key, so it
    // will be made next time.
    std::string key;
    // Relative to the target folder, not to the folder in which they were made.
    std::vector<std::string> files;
};
using Ledger = std::map<std::string, Made>;

// Two builds may well run at once; the second one waits and then finds everything done.
class Lock {
public:
    // flock waits until the other holder closes its handle. The lock file itself stays in the
    // folder.
    explicit Lock(const fs::path& file) : handle(open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644)) {
        if (handle < 0 || flock(handle, LOCK_EX) != 0)
            throw std::runtime_error("cannot lock " + file.string());
    }
    ~Lock() { close(handle); }
    // A copy would close the same handle twice.
    Lock(const Lock&) = delete;

private:
    int handle;
};

std::string read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::ostringstream all;
    all << in.rdbuf();
    return all.str();
}

std::string hash(const std::string& text) {
    uint64_t value = 14695981039346656037u;
    // Each byte is mixed in by xor and then multiplied, with overflow wrapping in 64 bits, so the
    // order of the bytes counts. unsigned char keeps bytes above 127 from becoming negative
    // numbers.
    for (unsigned char c : text) value = (value ^ c) * 1099511628211u;
    std::ostringstream out;
    out << std::hex << value;
    return out.str();
}

std::vector<std::string> filesBelow(const fs::path& folder) {
    std::vector<std::string> files;
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename().string()[0] != '.')
            files.push_back(entry.path().lexically_relative(folder).string());
    // Directories are read in no fixed order, yet version() hashes this list, so it has to come
    // out the same each time.
    std::sort(files.begin(), files.end());
    return files;
}

// The drawing code is part of what a picture depends on, so a changed line of it draws everything anew.
std::string version(const fs::path& source, const std::vector<std::string>& real) {
    std::vector<fs::path> code;
    for (const auto& entry : fs::recursive_directory_iterator(source))
        if (entry.path().extension() == ".cpp" || entry.path().extension() == ".h")
            code.push_back(entry.path());
    // Sorted for a steady hash; another order of the same files would redraw everything.
    std::sort(code.begin(), code.end());
    std::string all;
    for (const auto& file : code) all += read(file);
    // The names count too, for hasRealArt decides by them which English drawings are made. Adding
    // or removing real art therefore makes every drawing again.
    for (const auto& file : real) all += file + '\n';
    return hash(all);
}

// False when it looks the same in both languages.
bool putIntoEnglish(Item& item) {
    bool differs = false;
    const auto translate = [&differs](std::string& text, const std::string& english) {
        // Without an English text the Vietnamese one stays, and does not count as a difference.
        if (english.empty()) return;
        text = english;
        differs = true;
    };
    translate(item.caption, item.english);
    for (Cell& cell : item.cells) translate(cell.text, cell.english);
    return differs;
}

// For the file or one of its companions. An English stand-in would hide it, for "en" is searched first.
bool hasRealArt(const Item& item, const std::vector<std::string>& real) {
    // Taken by value, since replace_extension changes the path. Extensions are ignored, so a real
    // "a/b.png" also counts for the item "a/b.fnt".
    return std::ranges::any_of(real, [&](fs::path file) {
        return file.replace_extension() == fs::path(item.path).replace_extension();
    });
}

struct Place {
    int width = 0, height = 0;
};

// Real art, as large as its place. What is no PNG, or has no size in the catalogue, is taken as it is.
void takeRealArt(const fs::path& from, const fs::path& to, Place place) {
    // For a file that is no PNG, cairo returns an error surface whose width is 0, which leads to
    // the plain copy below.
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> art(
        cairo_image_surface_create_from_png(from.c_str()), &cairo_surface_destroy);
    const int width = cairo_image_surface_get_width(art.get()),
              height = cairo_image_surface_get_height(art.get());
    if (!width || !place.width || (width == place.width && height == place.height)) {
        fs::copy_file(from, to);
        return;
    }
    const Page page(place.width, place.height);
    // Each direction has its own factor: art of 200x100 in a place of 100x100 is halved in width
    // only.
    cairo_scale(page.canvas(), static_cast<double>(place.width) / width,
                static_cast<double>(place.height) / height);
    cairo_set_source_surface(page.canvas(), art.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(page.canvas()), CAIRO_FILTER_BEST);
    // Repeats the border pixels outwards; otherwise the filter would mix in clear ones and leave
    // soft edges.
    cairo_pattern_set_extend(cairo_get_source(page.canvas()), CAIRO_EXTEND_PAD);
    cairo_paint(page.canvas());
    page.save(to);
}

std::vector<Job> jobs(const fs::path& source, const std::vector<std::string>& real) {
    const fs::path catalogue = source / "catalogue.tsv";
    // The :: is needed, because the new variable already hides the function of the same name.
    const std::string version = ::version(source, real);
    std::vector<Job> jobs;
    const auto addDrawing = [&](const Item& item, const fs::path& folder) {
        // Copies the item into the job, because the caller goes on to translate its own item in
        // place.
        jobs.push_back({folder / item.path, hash(item.text + version), [=](const fs::path& root) {
                            try {
                                draw(item, root / folder);
                            } catch (const std::exception& error) {
                                throw CatalogueError(catalogue, item.line, error.what());
                            }
                        }});
    };
    std::map<std::string, Place> places;
    for (Item item : readCatalogue(catalogue)) {
        // Real art may also lie under "en/", where it gets the same size as the Vietnamese
        // picture.
        places[item.path] = places["en/" + item.path] = {item.width, item.height};
        addDrawing(item, "");
        // The Vietnamese job has to be added before this, as putIntoEnglish overwrites the
        // captions.
        if (putIntoEnglish(item) && !hasRealArt(item, real)) addDrawing(item, "en");
    }
    // The engine looks up there how large a missing picture would be.
    jobs.push_back({"catalogue", hash(read(catalogue)),
                    [catalogue](const fs::path& root) { fs::copy_file(catalogue, root / "catalogue.tsv"); }});
    const fs::path texts = source / "texts.tsv";
    jobs.push_back(
        {"texts", hash(read(texts) + version), [texts](const fs::path& root) {
             const auto all = readTexts(texts);
             for (const auto& [language, folder] : {std::pair{"vi", "config"}, {"en", "en/config"}}) {
                 fs::create_directories(root / folder);
                 writeTexts(all, language, root / folder / "texts.json");
             }
         }});
    for (const std::string& file : real) {
        const fs::path from = source / "real" / file;
        const auto changed = fs::last_write_time(from).time_since_epoch().count();
        // A file that the catalogue does not know gets 0x0 here and is copied as it is.
        const Place place = places[file];
        // Holds the size as well, so that a new size in the catalogue scales the art again though
        // the file is untouched.
        const std::string key =
            std::to_string(changed) + ' ' + std::to_string(place.width) + 'x' + std::to_string(place.height);
        jobs.push_back({"real " + file, key, [from, file, place](const fs::path& root) {
                            fs::create_directories((root / file).parent_path());
                            takeRealArt(from, root / file, place);
                        }});
    }
    return jobs;
}

// One line per thing: name, key, then its files, with tabs between. Without a ledger file the
// result is empty and everything is made.
Ledger readLedger(const fs::path& file) {
    Ledger ledger;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) {
        std::istringstream parts(line);
        std::string name, part;
        std::getline(parts, name, '\t');
        Made& made = ledger[name];
        std::getline(parts, made.key, '\t');
        while (std::getline(parts, part, '\t')) made.files.push_back(part);
    }
    return ledger;
}

void writeLedger(const Ledger& ledger, const fs::path& file) {
    // Written beside the old ledger and then renamed over it, so a run that breaks off leaves the
    // old one whole.
    const fs::path fresh = file.string() + ".new";
    std::ofstream out(fresh);
    for (const auto& [name, made] : ledger) {
        out << name << '\t' << made.key;
        for (const auto& path : made.files) out << '\t' << path;
        out << '\n';
    }
    // Closing flushes the rest, so the test after it also sees a disk that filled up at the end.
    out.close();
    if (!out) throw std::runtime_error("cannot write " + fresh.string());
    fs::rename(fresh, file);
}

// The files are looked for as well, so one deleted by hand comes back. A thing without files is
// judged by its key alone.
bool upToDate(const Job& job, const Ledger& ledger, const fs::path& target) {
    const auto made = ledger.find(job.name);
    return made != ledger.end() && made->second.key == job.key &&
           std::all_of(made->second.files.begin(), made->second.files.end(),
                       [&](const std::string& file) { return fs::exists(target / file); });
}

// Makes one thing in a folder of its own and moves what came out into place, so that nobody ever reads half a
// file.
Made make(const Job& job, const fs::path& own, const fs::path& target, const std::set<std::string>& real) {
    // A run that was broken off may have left files here, which would be taken for this job's own.
    fs::remove_all(own);
    fs::create_directories(own);
    job.make(own);
    // Listed before the moves, which empty the folder.
    Made made{job.key, filesBelow(own)};
    for (const std::string& file : made.files) {
        // Real art wins whichever thread is done first: the drawn file is not moved and goes with
        // the folder. It stays in the list, though, and the real file in its place satisfies
        // upToDate.
        if (real.contains(file) && job.name != "real " + file) continue;
        fs::create_directories((target / file).parent_path());
        fs::rename(own / file, target / file);
    }
    fs::remove_all(own);
    return made;
}

int removeLeftOvers(const Ledger& before, const Ledger& after, const fs::path& target) {
    std::set<std::string> wanted;
    // Collected over all things, because a file may have passed from one to another and must then
    // stay.
    for (const auto& [name, made] : after) wanted.insert(made.files.begin(), made.files.end());
    int removed = 0;
    for (const auto& [name, made] : before) {
        for (const std::string& file : made.files) {
            // remove returns false for a file that is already gone, so only real removals are
            // counted.
            if (wanted.contains(file) || !fs::remove(target / file)) continue;
            ++removed;
            std::error_code notEmpty;
            // Climbs from "a/b" to "a" and stops at the first folder that still holds something.
            // The error code keeps that from throwing.
            for (fs::path folder = fs::path(file).parent_path(); !folder.empty();
                 folder = folder.parent_path())
                if (!fs::remove(target / folder, notEmpty)) break;
        }
    }
    return removed;
}

// Companions are written by the row they belong to; here it shows if none did.
void expectAll(const fs::path& catalogue, const fs::path& target) {
    for (const Item& item : readCatalogue(catalogue))
        if (!fs::exists(target / item.path))
            throw CatalogueError(catalogue, item.line, "no row draws this file");
}

}  // namespace

Changes drawAssets(const fs::path& source, const fs::path& target) {
    fs::create_directories(target);
    // Declared before the ledger is read and held until the function returns, so a second build
    // sees the finished ledger.
    const Lock lock(target / ".lock");
    const auto realFiles = filesBelow(source / "real");
    const std::set<std::string> real(realFiles.begin(), realFiles.end());
    const std::vector<Job> all = jobs(source, realFiles);
    const Ledger before = readLedger(target / ".made");

    Ledger after;
    std::vector<const Job*> todo;
    for (const Job& job : all) {
        if (upToDate(job, before, target))
            after[job.name] = before.at(job.name);
        else
            todo.push_back(&job);
    }
    // Equal sizes mean that no thing of the last run has dropped out; otherwise its files still
    // need removing.
    if (todo.empty() && after.size() == before.size()) {
        expectAll(source / "catalogue.tsv", target);
        return {};
    }

    std::atomic<size_t> next = 0;
    std::mutex guard;
    std::exception_ptr failure;
    const auto work = [&] {
        // The atomic counter gives each index to one worker only, so no two share a folder under
        // .new.
        for (size_t i; (i = next++) < todo.size();) {
            try {
                Made made = make(*todo[i], target / ".new" / std::to_string(i), target, real);
                // Only the ledger and the failure are shared, so the slow making runs outside the
                // lock.
                std::lock_guard hold(guard);
                after[todo[i]->name] = std::move(made);
            } catch (...) {
                std::lock_guard hold(guard);
                if (!failure) failure = std::current_exception();
                // Lets the other workers finish what they hold and take nothing more.
                next = todo.size();
            }
        }
    };
    {
        // jthread joins when the block ends; after that, this thread alone uses the ledger and the
        // failure.
        std::vector<std::jthread> workers;
        // hardware_concurrency may return 0 when it does not know.
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            workers.emplace_back(work);
    }
    fs::remove_all(target / ".new");

    Changes changes{static_cast<int>(todo.size())};
    if (failure) {
        // What was made stays made; what is old is cleared away once all is well.
        for (const auto& [name, made] : before) after.try_emplace(name, Made{"", made.files});
    } else {
        changes.removed = removeLeftOvers(before, after, target);
    }
    // Written before the failure is thrown on, so the next run need not repeat what was done.
    writeLedger(after, target / ".made");
    if (failure) std::rethrow_exception(failure);
    expectAll(source / "catalogue.tsv", target);
    return changes;
}
