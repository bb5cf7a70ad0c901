/*
 * Collects pictures, pieces and tracks in memory and writes them out as a skeleton for playback.
 * Pictures are painted as soon as they are added; pieces and tracks are merely noted, and refer to
 * each other by name. `save` comes last: it packs the pictures onto one page, writes the page and
 * the atlas that says where each lies, and then the JSON from `describe`. Pieces keep the order in
 * which they were added, which is also the order in which they are drawn, and a parent has to be
 * added before its children.
 */
#include "Skeleton.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <stdexcept>

namespace {

using Json = rapidjson::Writer<rapidjson::StringBuffer>;

// Three decimals are kept, so 0.12345 becomes 0.123.
void put(Json& json, const char* name, double value) {
    json.Key(name);
    json.Double(std::round(value * 1000) / 1000);
}
void put(Json& json, const char* name, const std::string& value) {
    json.Key(name);
    json.String(value.c_str());
}

// White with the opacity as the last two hex digits: 0.5 gives 127.5, rounded to 128, hence
// "ffffff80". The buffer holds exactly eight digits and the closing zero, so opacity has to stay
// between 0 and 1; a third digit would be cut off and leave a wrong value.
std::string colourOf(double opacity) {
    char text[9];
    std::snprintf(text, sizeof text, "ffffff%02x", static_cast<int>(std::lround(opacity * 255)));
    return text;
}

void putPace(Json& json, Pace pace) {
    // The number of the pace picks the row, so the rows must follow the order of the enum. Even
    // and Jump return before the lookup; Even writes nothing, since a missing curve means steady
    // movement.
    constexpr double curves[][4] = {{0.4, 0, 0.6, 1}, {}, {0.5, 0, 0.9, 0.5}, {0.1, 0.5, 0.5, 1}};
    if (pace == Pace::Even) return;
    if (pace == Pace::Jump) return put(json, "curve", "stepped");
    json.Key("curve");
    json.StartArray();
    for (double value : curves[static_cast<int>(pace)]) json.Double(value);
    json.EndArray();
}

}  // namespace

// Keys for the same piece and the same kind of movement replace the earlier ones rather than
// adding to them. The string is the name the file uses, and `describe` writes it as it stands.
// This holds for the methods below as well.
Track& Track::move(const std::string& piece, std::vector<Key> keys, Pace pace) {
    bones[piece]["translate"] = {std::move(keys), pace};
    return *this;
}

Track& Track::turn(const std::string& piece, std::vector<Key> keys, Pace pace) {
    bones[piece]["rotate"] = {std::move(keys), pace};
    return *this;
}

// Copies the one given factor to both directions, so {0.3, 1} scales width and height alike.
Track& Track::grow(const std::string& piece, std::vector<Key> keys, Pace pace) {
    for (Key& key : keys) key.y = key.x;
    return stretch(piece, std::move(keys), pace);
}

Track& Track::stretch(const std::string& piece, std::vector<Key> keys, Pace pace) {
    bones[piece]["scale"] = {std::move(keys), pace};
    return *this;
}

// Kept apart from the movements because the file ties opacity to slots, not bones. Only a piece
// with a picture has a slot, so a bare joint cannot be faded.
Track& Track::fade(const std::string& piece, std::vector<Key> keys, Pace pace) {
    opacities[piece] = {std::move(keys), pace};
    return *this;
}

// `grain` is the number of pixels for each unit shown. A width of 75 at 0.5 is stored in 38
// pixels, rounded up so that nothing is cut off, yet is still shown 75 wide. The canvas is scaled
// to match, so painters work in shown units whatever the grain.
void Skeleton::picture(const std::string& name, double width, double height, const Painter& paint,
                       double grain) {
    Picture picture;
    picture.name = name;
    picture.width = static_cast<int>(std::ceil(width * grain));
    picture.height = static_cast<int>(std::ceil(height * grain));
    picture.shownWidth = width;
    picture.shownHeight = height;
    picture.painted = std::make_unique<Page>(picture.width, picture.height);
    cairo_scale(picture.painted->canvas(), grain, grain);
    paint(picture.painted->canvas(), {0, 0, width, height});
    pictures.push_back(std::move(picture));
}

// A piece without a picture: it becomes a bone that can carry and turn others but gets no slot.
void Skeleton::joint(const std::string& name, const std::string& parent, double x, double y, double turn) {
    pieces.push_back({name, parent, "", x, y, 1, turn});
}

void Skeleton::piece(const std::string& name, const std::string& parent, const std::string& picture, double x,
                     double y, double opacity) {
    pieces.push_back({name, parent, picture, x, y, opacity});
}

// Asking for a known name returns the same track, so its keys can be added in several steps.
Track& Skeleton::track(const std::string& name) {
    for (auto& [known, track] : tracks)
        if (known == name) return track;
    return tracks.emplace_back(name, Track{}).second;
}

bool Skeleton::has(const std::string& track) const {
    return std::any_of(tracks.begin(), tracks.end(), [&](const auto& entry) { return entry.first == track; });
}

// A piece with a misspelt picture name is noticed only here, when the skeleton is described, not
// when the piece is added.
const Skeleton::Picture& Skeleton::find(const std::string& name) const {
    for (const Picture& picture : pictures)
        if (picture.name == name) return picture;
    throw std::logic_error("no picture " + name);
}

std::string Skeleton::describe() const {
    rapidjson::StringBuffer text;
    Json json(text);
    // An empty name means an element of a list, which has no key in JSON.
    const auto object = [&](const std::string& name, const auto& body) {
        if (!name.empty()) json.Key(name.c_str());
        json.StartObject();
        body();
        json.EndObject();
    };
    const auto list = [&](const char* name, const auto& body) {
        json.Key(name);
        json.StartArray();
        body();
        json.EndArray();
    };
    const auto keys = [&](const char* name, const Track::Line& line, const auto& values) {
        list(name, [&] {
            for (const Key& key : line.keys) {
                object("", [&] {
                    put(json, "time", key.time);
                    values(key);
                    // The curve describes the way to the next key, so the last one gets none.
                    // Addresses are compared because two keys may hold equal values; the loop must
                    // therefore go by reference.
                    if (&key != &line.keys.back()) putPace(json, line.pace);
                });
            }
        });
    };

    object("", [&] {
        list("bones", [&] {
            // The root comes first, as pieces without a parent are hung on it.
            object("", [&] { put(json, "name", "root"); });
            for (const Piece& piece : pieces) {
                object("", [&] {
                    put(json, "name", piece.name);
                    put(json, "parent", piece.parent.empty() ? "root" : piece.parent);
                    put(json, "x", piece.x);
                    put(json, "y", piece.y);
                    put(json, "rotation", -piece.turn);
                });
            }
        });
        list("slots", [&] {
            for (const Piece& piece : pieces) {
                if (piece.picture.empty()) continue;
                object("", [&] {
                    // Slot and bone share the piece's name, which lets a track move and fade a
                    // piece under one name.
                    put(json, "name", piece.name);
                    put(json, "bone", piece.name);
                    if (piece.opacity < 1) put(json, "color", colourOf(piece.opacity));
                    put(json, "attachment", piece.picture);
                });
            }
        });
        object("skins", [&] {
            object("default", [&] {
                for (const Piece& piece : pieces) {
                    if (piece.picture.empty()) continue;
                    object(piece.name, [&] {
                        object(piece.picture, [&] {
                            const Picture& picture = find(piece.picture);
                            // The size shown, not the size in pixels, so that a picture stored at
                            // half the grain is stretched back to full size.
                            put(json, "width", picture.shownWidth);
                            put(json, "height", picture.shownHeight);
                        });
                    });
                }
            });
        });
        object("animations", [&] {
            for (const auto& [name, track] : tracks) {
                object(name, [&] {
                    object("bones", [&] {
                        for (const auto& [bone, lines] : track.bones) {
                            object(bone, [&] {
                                for (const auto& [kind, line] : lines) {
                                    keys(kind.c_str(), line, [&](const Key& key) {
                                        // The file counts angles the other way round.
                                        if (kind == "rotate") return put(json, "angle", -key.x);
                                        put(json, "x", key.x);
                                        put(json, "y", key.y);
                                    });
                                }
                            });
                        }
                    });
                    object("slots", [&] {
                        for (const auto& [slot, line] : track.opacities)
                            object(slot, [&] {
                                // The opacity sits in `x` of the key; `y` is ignored.
                                keys("color", line,
                                     [&](const Key& key) { put(json, "color", colourOf(key.x)); });
                            });
                    });
                });
            }
        });
    });
    return text.GetString();
}

void Skeleton::save(const std::filesystem::path& file) {
    std::vector<Patch*> patches;
    // `pack` gets pointers to the pictures themselves and places them there; the loop below reads
    // `x` and `y` back. No picture may be added in between, as that could move them in memory.
    for (Picture& picture : pictures) patches.push_back(&picture);
    const PageSize size = pack(patches);
    const std::filesystem::path folder = file.parent_path();
    const std::string page = file.stem().string() + ".png";

    const Page paper(size.width, size.height);
    std::ofstream atlas(folder / (file.stem().string() + ".atlas"));
    atlas << "\n"
          << page << "\nsize: " << size.width << ',' << size.height
          << "\nformat: RGBA8888\nfilter: Linear,Linear\nrepeat: none\n";
    for (const Picture& picture : pictures) {
        // The same position goes into the page and the atlas, so the two must come from the same
        // packing. Size and original size are equal and the offset is 0, because no borders are
        // trimmed.
        picture.painted->copyTo(paper.canvas(), picture.x, picture.y);
        atlas << picture.name << "\n  rotate: false\n  xy: " << picture.x << ", " << picture.y
              << "\n  size: " << picture.width << ", " << picture.height << "\n  orig: " << picture.width
              << ", " << picture.height << "\n  offset: 0, 0\n  index: -1\n";
    }
    paper.save(folder / page);
    std::ofstream(file) << describe() << '\n';
}
