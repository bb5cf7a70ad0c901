#include <algorithm>
#include <cmath>
#include <fstream>
#include <sstream>
#include <unordered_map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/drawing/GlCanvas.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/SpriteSheet.h"
#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"

namespace {

using Sizes = std::unordered_map<std::string, Size>;

// A crossed box in a colour that no picture has, so that a missing one is noticed.
Pixels standIn(int width, int height) {
    Pixels pixels(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Both products are equal on a diagonal, and a difference below the longer side is
            // about a pixel. At 64 by 64, x = 10 and y = 10 gives 0 and is drawn, y = 11 gives 64
            // and is not.
            const int rising = std::abs(x * height - y * width),
                      falling = std::abs((width - x) * height - y * width);
            const bool line = std::min({x, y, width - 1 - x, height - 1 - y}) < 2 ||
                              std::min(rising, falling) < std::max(width, height);
            std::uint8_t* pixel = pixels.at(x, y);
            // The colours are already multiplied by the alpha, as the blending expects: 96 of 96
            // is full magenta, seen through.
            pixel[0] = line ? 255 : 96;
            pixel[1] = 0;
            pixel[2] = line ? 255 : 96;
            pixel[3] = line ? 255 : 96;
        }
    }
    return pixels;
}

std::shared_ptr<const Texture> missing(Size size) {
    const int width = std::max(1, static_cast<int>(size.width)),
              height = std::max(1, static_cast<int>(size.height));
    return std::make_shared<Texture>(width, height, [=] { return standIn(width, height); });
}

std::optional<std::string> bytesOf(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) return std::nullopt;
    std::ostringstream bytes;
    bytes << in.rdbuf();
    return std::move(bytes).str();
}

// The size stands at the start of a PNG, so layout needs no decoding.
std::optional<std::pair<int, int>> sizeAtStart(const std::filesystem::path& file) {
    char head[24];
    std::ifstream in(file, std::ios::binary);
    // Null, also for a file under 24 bytes, makes open decode the whole file at once.
    if (!in.read(head, sizeof head)) return std::nullopt;
    const auto [width, height] = Pixels::sizeOf({head, sizeof head}).value_or(std::pair(0, 0));
    if (width < 1 || height < 1 || width > 8192 || height > 8192) return std::nullopt;
    return std::pair(width, height);
}

std::shared_ptr<const Texture> open(const std::filesystem::path& file, const std::string& name) {
    if (const auto size = sizeAtStart(file)) {
        const auto [width, height] = *size;
        return std::make_shared<Texture>(width, height, [=, file = file, name = name] {
            const auto bytes = bytesOf(file);
            auto pixels = bytes ? Pixels::decode(*bytes) : std::nullopt;
            if (pixels && pixels->width == width && pixels->height == height) return std::move(*pixels);
            logs::once(LogLevel::Warning, "broken picture: " + name);
            return standIn(width, height);
        });
    }
    const auto bytes = bytesOf(file);
    auto pixels = bytes ? Pixels::decode(*bytes) : std::nullopt;
    return pixels ? std::make_shared<Texture>(std::move(*pixels)) : nullptr;
}

PicturePtr whole(std::shared_ptr<const Texture> texture, const std::string& name) {
    auto picture = std::make_shared<Picture>();
    // The size is read before the texture is moved away below.
    picture->size = {static_cast<float>(texture->width()), static_cast<float>(texture->height())};
    picture->part = {0, 0, picture->size.width, picture->size.height};
    picture->texture = std::move(texture);
    picture->name = name;
    return picture;
}

// How large the pictures are that should be there.
Sizes readCatalogue() {
    Sizes sizes;
    std::istringstream lines(Files::read("catalogue.tsv").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        // A line without a tab leaves an empty row and is skipped. A name followed by a tab, 64
        // and 32 gives 64 by 32; of equal names the last counts.
        std::istringstream row(line.substr(std::min(line.find('\t'), line.size())));
        Size size;
        if (row >> size.width >> size.height) sizes[line.substr(0, line.find('\t'))] = size;
    }
    return sizes;
}

}  // namespace

Picture::Section Picture::section(const Rect& of) const {
    const Size shown = turned ? Size{part.height, part.width} : part.size();
    // With a height of 80, an offset of 15 from below and a part 40 high, 25 empty rows lie above.
    // All that follows counts from the upper left, so top() is the lower edge here.
    const float margin = size.height - offset.y - shown.height;  // above
    const float left = std::max(of.x, offset.x), right = std::min(of.right(), offset.x + shown.width);
    const float top = std::max(of.y, margin), bottom = std::min(of.top(), margin + shown.height);
    // Without overlap the differences are negative; the section is then empty.
    const float width = std::max(0.f, right - left), height = std::max(0.f, bottom - top);
    const float x = left - offset.x, y = top - margin;
    // In a turned part the picture's x runs down the texture and its y from right to left. With
    // the right side at 100, y = 5 and a height of 10 take the columns from 85 to 95.
    return {turned ? Rect{part.right() - y - height, part.y + x, height, width}
                   : Rect{part.x + x, part.y + y, width, height},
            {left - of.x, of.top() - bottom, width, height}};
}

// Pictures and frames stay as long as the cache. Shared textures are held weakly and go with their
// last user. For sheets the outcome is kept, failures too.
struct Pictures::Cache {
    std::unordered_map<std::string, PicturePtr> pictures, frames;
    std::unordered_map<std::string, std::weak_ptr<const Texture>> shared;
    std::unordered_map<std::string, bool> sheets;
    std::optional<Sizes> catalogue;

    PicturePtr missing(const std::string& name) {
        // The catalogue is read when the first picture is missing, not before.
        if (!catalogue) catalogue = readCatalogue();
        const auto known = catalogue->find(name);
        const bool sized = known != catalogue->end() && known->second.width > 0;
        return whole(::missing(sized ? known->second : Size{64, 64}), name);
    }
};

Pictures::Pictures() : cache_(std::make_unique<Cache>()) {}
// Cache must be complete where its unique_ptr is destroyed, so this can't stand in the header.
Pictures::~Pictures() = default;

Pictures::Cache& Pictures::cache() {
    return *Stage::current().pictures().cache_;
}

bool Pictures::exists(const std::string& path) {
    return !Files::find(path).empty();
}

PicturePtr Pictures::get(const std::string& path) {
    PicturePtr& picture = cache().pictures[path];
    if (picture) return picture;
    const auto file = Files::find(path);
    if (const auto texture = file.empty() ? nullptr : open(file, path)) return picture = whole(texture, path);
    logs::warning(file.empty() ? "missing picture: " : "broken picture: ", path);
    return picture = cache().missing(path);
}

void Pictures::preload(const std::string& path) {
    get(path)->texture->preload();
}

PicturePtr Pictures::from(Pixels pixels, const std::string& name) {
    return whole(std::make_shared<Texture>(std::move(pixels)), name);
}

PicturePtr Pictures::disc(float radius) {
    // Rounded up, so radii of 3.6 and 4 share the disc with a side of 8.
    const int side = std::max(1, static_cast<int>(std::ceil(2 * radius)));
    PicturePtr& disc = cache().pictures["disc " + std::to_string(side)];
    if (disc) return disc;
    Pixels pixels(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const float middle = static_cast<float>(side) / 2;
            const float away =
                Vec2{static_cast<float>(x) + 0.5f - middle, static_cast<float>(y) + 0.5f - middle}.length();
            // With a side of 8 a pixel is full up to 3.5 from the middle, half covered at 4 and
            // empty from 4.5 on.
            const float cover = std::clamp(middle + 0.5f - away, 0.f, 1.f);
            // Four equal bytes are white multiplied by its alpha.
            std::fill_n(pixels.at(x, y), 4, static_cast<std::uint8_t>(std::lround(255 * cover)));
        }
    }
    return disc = from(std::move(pixels), "disc");
}

PicturePtr Pictures::of(std::shared_ptr<Node> branch, Size size) {
    const int width = std::max(1, static_cast<int>(size.width)),
              height = std::max(1, static_cast<int>(size.height));
    // Painting uses the whole numbers at a scale of 1, so that the pixels get the size the texture
    // was given: 10.7 becomes 10 in both.
    const Size whole{static_cast<float>(width), static_cast<float>(height)};
    // The function shares ownership of the branch, which so lives until it is painted.
    const auto paint = [whole, branch = std::move(branch)] {
        return GlCanvas::get().paint(whole, 1, [&](Canvas& canvas) { branch->visit(canvas, Look{}); });
    };
    return ::whole(std::make_shared<Texture>(width, height, paint), "painted");
}

std::shared_ptr<const Texture> Pictures::shared(const std::string& key, const Make& make) {
    std::weak_ptr<const Texture>& known = cache().shared[key];
    auto texture = known.lock();
    // A texture that is gone, or was never made, is made now. If make gives null, the next call
    // tries again.
    if (!texture) known = texture = make();
    return texture;
}

PicturePtr Pictures::decode(const std::string& bytes, const std::string& name) {
    auto pixels = Pixels::sizeOf(bytes) ? Pixels::decode(bytes) : std::nullopt;
    return pixels ? from(std::move(*pixels), name) : nullptr;
}

PicturePtr Pictures::part(const PicturePtr& of, Rect rect) {
    // The copy shares the texture, so no pixels are copied. Turning and name carry over, and the
    // new offset lets a part be taken from a part.
    auto picture = std::make_shared<Picture>(*of);
    const auto [part, box] = of->section(rect);
    picture->size = rect.size();
    picture->part = part;
    picture->offset = {box.x, box.y};
    return picture;
}

bool Pictures::loadSheet(const std::string& plist) {
    // The false entered here stands until the sheet is in, so a sheet that failed is not read
    // again.
    const auto [known, fresh] = cache().sheets.try_emplace(plist, false);
    if (!fresh) return known->second;
    auto frames = readSpriteSheet(plist);
    if (!frames) return false;
    // Nothing is entered until the whole sheet has been read. A frame replaces an earlier one of
    // the same name.
    for (auto& frame : *frames) cache().frames[frame->name] = std::move(frame);
    return known->second = true;
}

bool Pictures::hasFrame(const std::string& name) {
    return cache().frames.contains(name);
}

PicturePtr Pictures::frame(const std::string& name) {
    const auto known = cache().frames.find(name);
    if (known != cache().frames.end()) return known->second;
    logs::once(LogLevel::Warning, "missing frame: " + name);
    return cache().missing(name);
}
