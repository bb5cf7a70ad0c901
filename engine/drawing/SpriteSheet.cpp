/*
 * Turns a property list and the picture beside it into one picture object per frame. The list is
 * loaded first, then the sheet is looked for and fetched, and readFrame makes each frame as a copy
 * of the sheet with its own part, size and offset. One bad frame gives up the whole list.
 */
#include "engine/drawing/SpriteSheet.h"

#include <cstdio>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/PropertyList.h"

namespace {

// "{{x,y},{w,h}}", "{x,y}": their numbers, however they are bracketed.
template <std::size_t count>
std::optional<std::array<float, count>> numbers(std::string text) {
    // "{{2,3},{40,50}}" becomes the numbers 2, 3, 40 and 50. Too few give none; further ones are
    // not looked at.
    for (char& c : text)
        if (c == '{' || c == '}' || c == ',') c = ' ';
    std::istringstream in(text);
    std::array<float, count> found{};
    for (float& number : found)
        if (!(in >> number)) return std::nullopt;
    return found;
}

PicturePtr readFrame(const std::string& name, pugi::xml_node entry, const PicturePtr& sheet) {
    const auto rect = numbers<4>(PropertyList::text(entry, "frame"));
    if (!rect) return nullptr;
    const auto [x, y, width, height] = *rect;
    const bool turned = PropertyList::flag(entry, "rotated");
    // What isn't set below stays as the sheet has it.
    auto frame = std::make_shared<Picture>(*sheet);
    frame->name = name;
    frame->turned = turned;
    // The list gives the size of the upright frame; a turned one covers the sheet with its sides
    // swapped, so 40 by 50 takes up 50 by 40 there.
    frame->part = {x, y, turned ? height : width, turned ? width : height};
    if (x < 0 || y < 0 || !(width > 0) || !(height > 0) || frame->part.right() > sheet->part.width ||
        frame->part.top() > sheet->part.height)
        return nullptr;
    const auto source =
        numbers<2>(PropertyList::text(entry, "sourceSize")).value_or(std::array{width, height});
    const auto offset = numbers<2>(PropertyList::text(entry, "offset")).value_or(std::array{0.f, 0.f});
    // With a source 100 wide, a frame 60 wide and an offset of 5, the frame starts at (100 - 60) /
    // 2 + 5 = 25.
    frame->size = {source[0], source[1]};
    // The list counts from middle to middle.
    frame->offset = {(source[0] - width) / 2 + offset[0], (source[1] - height) / 2 + offset[1]};
    return frame;
}

}  // namespace

std::optional<std::vector<PicturePtr>> readSpriteSheet(const std::string& plist) {
    pugi::xml_document document;
    const auto root = PropertyList::load(document, plist);
    if (!root) return std::nullopt;
    const std::string picture = PropertyList::text(PropertyList::value(root, "metadata"), "textureFileName");
    const std::string path = (std::filesystem::path(plist).parent_path() / picture).string();
    if (!Pictures::exists(path)) {
        logs::warning("sprite sheet without its picture: ", plist);
        return std::nullopt;
    }
    const PicturePtr sheet = Pictures::get(path);
    std::vector<PicturePtr> frames;
    // In a property list the value follows its key as the next sibling.
    for (const auto key : PropertyList::value(root, "frames").children("key")) {
        frames.push_back(readFrame(key.text().get(), key.next_sibling(), sheet));
        if (frames.back()) continue;
        logs::warning("sprite sheet with a wrong frame: ", plist, ", ", key.text().get());
        return std::nullopt;
    }
    return frames;
}
