/*
 * Has a separate program paint a page and brings the result to the main thread. paint hands the
 * order to the worker, where run starts the program, feeds it the order and gathers its output;
 * read checks that against the limits below and builds the painting, and the inbox carries it to
 * the callback. The returned job is the caller's hold on all this: once it is let go, the program
 * is killed and the callback stays silent.
 */
#include "engine/widgets/PagePainter.h"

#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Parcel.h"
#include "engine/drawing/PackedPixels.h"
#include "engine/scene/Stage.h"

namespace {

constexpr int tallest = 30'000;  // pixels: forty screens
constexpr int stripHeight = 128;
constexpr int mostMissing = 100, mostLinks = 5'000;
// 64 << 20 is 64 MiB. An answer that reaches it is cut off there and then judged by read like any
// other.
constexpr std::size_t longestAddress = 4'000, largestAnswer = 64 << 20;
constexpr std::chrono::seconds patience{8};

struct Descriptor {
    int id = -1;
    ~Descriptor() {
        if (id >= 0) close(id);
    }
};

// --- The program

// Without a shell, with nothing of ours but what it reads and what it writes to.
std::optional<pid_t> start(const std::filesystem::path& program, int in, int out) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // The copies made by dup2 stay open in the new program, although the originals close when it
    // starts.
    posix_spawn_file_actions_adddup2(&files, in, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, out, STDOUT_FILENO);
    posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
    // Closes everything from 3 up, also what was opened elsewhere in this process without
    // close-on-exec.
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t how;
    posix_spawnattr_init(&how);
    sigset_t signals;
    sigemptyset(&signals);
    // Blocked and ignored signals would be inherited; the program starts with none blocked and all
    // at their default.
    posix_spawnattr_setsigmask(&how, &signals);
    sigfillset(&signals);
    posix_spawnattr_setsigdefault(&how, &signals);
    posix_spawnattr_setflags(&how, POSIX_SPAWN_SETSIGMASK | POSIX_SPAWN_SETSIGDEF);

    std::string name = program;
    char* const words[] = {name.data(), nullptr};
    char* const noSurroundings[] = {nullptr};
    pid_t child = 0;
    const int error = posix_spawn(&child, name.c_str(), &files, &how, words, noSurroundings);
    posix_spawn_file_actions_destroy(&files);
    posix_spawnattr_destroy(&how);
    if (error != 0) return std::nullopt;
    return child;
}

// What it has written when it is done, or when it is no longer wanted. By then it is gone.
std::string run(const std::filesystem::path& program, const std::string& order,
                const std::function<bool()>& wanted) {
    // An order given up while it waited its turn costs no process.
    if (!wanted()) return {};
    // A file in memory: nobody has to feed it while it works.
    const Descriptor in{memfd_create("page", MFD_CLOEXEC)};
    int ends[2];
    // Writing leaves the position at the end, and the program shares it: without the step back it
    // would read nothing. The pipe comes last, so no later failure here can leave its ends open.
    if (in.id < 0 || write(in.id, order.data(), order.size()) != static_cast<ssize_t>(order.size()) ||
        lseek(in.id, 0, SEEK_SET) != 0 || pipe2(ends, O_CLOEXEC) != 0)
        return {};
    const Descriptor out{ends[0]};
    std::optional<pid_t> child;
    {
        // Our copy of the writing end must close once the program has its own, or read would never
        // see the end of the output.
        const Descriptor itsEnd{ends[1]};
        child = start(program, in.id, itsEnd.id);
    }
    if (!child) {
        logs::error("can't start ", program.string());
        return {};
    }

    std::string answer;
    std::vector<char> part(1 << 16);
    const auto end = std::chrono::steady_clock::now() + patience;
    while (wanted() && answer.size() < largestAnswer && std::chrono::steady_clock::now() < end) {
        pollfd ready{out.id, POLLIN, 0};
        // Waits 10 ms at most, so that a silent program can't keep the loop from asking whether it
        // is still wanted and in time.
        if (poll(&ready, 1, 10) <= 0) continue;
        const ssize_t size = read(out.id, part.data(), part.size());
        // 0 is the end of the output. After a failure, too, what has come so far is returned.
        if (size <= 0) break;
        answer.append(part.data(), static_cast<std::size_t>(size));
    }
    // Killed first, so that the wait is short even if the program still works; the wait clears
    // away its process entry.
    kill(*child, SIGKILL);
    waitpid(*child, nullptr, 0);
    return answer;
}

// --- What goes in and out

std::string written(const PagePainter::Order& order) {
    Parcel parcel;
    // The program reads these in the same order, so both sides must change together. The width is
    // cut to whole pixels just as paint does for read.
    parcel.add(static_cast<int>(order.view.width)).add(static_cast<int>(order.view.height));
    parcel.add(tallest).add(stripHeight);
    parcel.add(static_cast<int>(order.files.size()));
    for (const PagePainter::File& file : order.files) parcel.add(file.asked).add(file.from).add(file.body);
    return std::move(parcel.bytes);
}

PicturePtr strip(int width, int height, std::string_view packed) {
    // Keeps its own copy of the bytes: packed only points into the answer, which may be gone when
    // the texture asks for its pixels.
    const auto read = [width, height, bytes = std::string(packed)] {
        Pixels pixels(width, height);
        packed::unpack(bytes, reinterpret_cast<std::uint32_t*>(pixels.rgba.data()), pixels.rgba.size() / 4);
        return pixels;
    };
    const Size size{static_cast<float>(width), static_cast<float>(height)};
    return std::make_shared<Picture>(Picture{.texture = std::make_shared<Texture>(width, height, read),
                                             .part = {0, 0, size.width, size.height},
                                             .size = size,
                                             .offset = {},
                                             .name = "page"});
}

std::optional<PagePainter::Painting> read(std::string_view answer, int width) {
    PagePainter::Painting painting;
    ParcelReader in(answer);
    const int missing = in.number();
    // Counts come from the program, so each is checked before it drives a loop.
    if (missing < 0 || missing > mostMissing) return std::nullopt;
    for (int i = 0; i < missing; ++i) painting.missing.emplace_back(in.text().substr(0, longestAddress));
    painting.height = in.number();
    if (!in.whole() || painting.height < 0 || painting.height > tallest) return std::nullopt;
    // Without height nothing more is read: the painting then brings only the list of what is
    // missing.
    if (painting.height == 0) return painting;

    painting.start = in.number();
    const int links = in.number();
    if (links < 0 || links > mostLinks) return std::nullopt;
    for (int i = 0; i < links; ++i) {
        const auto next = [&in] { return static_cast<float>(in.number()); };
        const float x = next(), y = next(), wide = next(), high = next();
        const int place = in.number();
        // The text is taken out even if it is too long, which keeps the reader in step; just that
        // link is dropped.
        if (const std::string_view address = in.text(); address.size() <= longestAddress)
            painting.links.push_back({{x, y, wide, high}, std::string(address), place});
    }
    // The last strip takes what is left: a height of 300 gives 128, 128 and 44.
    for (int left = painting.height; left > 0; left -= stripHeight)
        painting.strips.push_back(strip(width, std::min(left, stripHeight), in.text()));
    // An answer that broke off on the way gives no painting at all, not half of one.
    if (!in.whole()) return std::nullopt;
    return painting;
}

}  // namespace

PagePainter::PagePainter(std::filesystem::path program, std::shared_ptr<Inbox> inbox)
    : program_(std::move(program)), inbox_(std::move(inbox)) {}

PagePainter::~PagePainter() {
    // A run under way sees this at its next turn and kills its program instead of using up its
    // time.
    ending_ = true;
}

PagePainter::Job PagePainter::paint(Order order, OnPainted call) {
    // The character means nothing; only its lifetime counts. The worker and the post hold it
    // weakly, so it lives as long as the caller's copies.
    auto job = std::make_shared<char>();
    worker_.run([this, order = std::move(order), call = std::move(call), job = std::weak_ptr(job)]() mutable {
        const std::string answer = run(program_, written(order), [&] { return !ending_ && !job.expired(); });
        // Moved, not copied: what the callback holds must be let go of on the main thread.
        inbox_->post(
            [job, call = std::move(call), painting = read(answer, static_cast<int>(order.view.width))] {
                // Asked again here, since the job may have been let go between the post and its
                // arrival. The painting is empty if the answer couldn't be read.
                if (!job.expired()) call(painting);
            });
    });
    return job;
}
