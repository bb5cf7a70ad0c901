/*
 * Turns an item into a particle effect: a small picture and a property list that refers to it. The
 * item's motion picks a row from a fixed table, which supplies the physics, while the item itself
 * supplies place, area, duration and colour. The picture is saved first, next to the list and
 * under the same name with the ending .png.
 */
#include <fstream>
#include <stdexcept>

#include "Motions.h"
#include "assets/Looks.h"
#include "assets/pictures/Pictures.h"

// Coins and sparks that fly on their own.

namespace {

// A value drawn at random for each particle, at most `around` away from `middle`: {1.5, 0.3} gives
// 1.2 to 1.8.
struct Spread {
    double middle = 0, around = 0;
};

struct Cloud {
    std::string_view name;
    int count;
    Spread lifespan, angle, speed;  // seconds; degrees, counter-clockwise from the right; pixels a second
    double gravity;                 // pixels a second, each second
    Spread size;
    double sizeAtEnd;  // −1: as at the start
    Spread turn;       // over its life
    bool light;        // adds to what is behind it
};

// The rows are filled in by position, so they must follow the order of the fields in Cloud. A
// fountain coin going straight up at 620 against −950 slows to a stop after about 0.65 seconds,
// some 200 pixels up, and falls for the rest of its life.
constexpr Cloud clouds[] = {
    {"fountain", 70, {1.5, 0.3}, {90, 26}, {620, 170}, -950, {34, 8}, -1, {0, 360}, false},
    {"rain", 170, {2.6, 0.4}, {270, 8}, {420, 120}, -300, {52, 12}, -1, {0, 360}, false},
    {"sparks", 8, {0.9, 0.3}, {90, 180}, {10, 8}, 0, {24, 10}, 4, {90, 45}, true},
    {"stars", 42, {5, 1.5}, {90, 180}, {14, 8}, 0, {22, 12}, 6, {60, 60}, true},
};

// The reference points into the constant table and stays valid. An unknown name throws before
// anything is written.
const Cloud& find(const std::string& name) {
    for (const Cloud& cloud : clouds)
        if (cloud.name == name) return cloud;
    throw std::runtime_error("unknown motion \"" + name + "\"");
}

}  // namespace

void drawParticles(const Item& item, const std::filesystem::path& root) {
    const Cloud& cloud = find(item.motion);
    const std::filesystem::path file = root / item.path;
    std::filesystem::path picture = file;
    picture.replace_extension(".png");

    const Page page(64, 64);
    // Light is painted as a flare in the item's colour, which must therefore be set; the others
    // show a coin.
    if (cloud.light) {
        paintFlare(page.canvas(), {0, 0, 64, 64}, *item.colour);
    } else {
        Item coin;
        coin.width = coin.height = 64;
        coin.colour = item.colour;
        paintCoin(page.canvas(), coin);
    }
    page.save(picture);

    std::ofstream out(file);
    const auto put = [&](const std::string& key, double value) {
        out << "<key>" << key << "</key><real>" << value << "</real>\n";
    };
    const auto spread = [&](const std::string& key, const Spread& value) {
        put(key, value.middle);
        put(key + "Variance", value.around);
    };
    out << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n";
    put("emitterType", 0);
    put("maxParticles", cloud.count);
    // −1 stands for no end, so an item without seconds keeps on giving off particles.
    put("duration", item.seconds > 0 ? item.seconds : -1);
    put("sourcePositionx", item.emitter.x);
    put("sourcePositiony", item.emitter.y);
    // The variance counts to both sides, so half the width covers the whole item: 300 wide around
    // x 400 gives starts from 250 to 550.
    put("sourcePositionVariancex", item.width / 2.0);
    put("sourcePositionVariancey", item.height / 2.0);
    spread("particleLifespan", cloud.lifespan);
    spread("angle", cloud.angle);
    spread("speed", cloud.speed);
    put("gravityx", 0);
    put("gravityy", cloud.gravity);
    put("radialAcceleration", 0);
    put("radialAccelVariance", 0);
    put("tangentialAcceleration", 0);
    put("tangentialAccelVariance", 0);
    spread("startParticleSize", cloud.size);
    spread("finishParticleSize", {cloud.sizeAtEnd, 0});
    spread("rotationStart", {0, 180});
    spread("rotationEnd", cloud.turn);
    // Full white leaves the picture's own colours as they are. Only the opacity of light changes:
    // it starts at 1 with a variance of 0.3 and fades to 0, while coins stay solid to the end.
    for (const char* part : {"Red", "Green", "Blue", "Alpha"}) {
        const bool alpha = part[0] == 'A';
        put(std::string("startColor") + part, 1);
        put(std::string("startColorVariance") + part, alpha && cloud.light ? 0.3 : 0);
        put(std::string("finishColor") + part, alpha && cloud.light ? 0 : 1);
        put(std::string("finishColorVariance") + part, 0);
    }
    put("blendFuncSource", 770);  // by its opacity
    put("blendFuncDestination", cloud.light ? 1 : 771);
    out << "<key>textureFileName</key><string>" << picture.filename().string()
        << "</string>\n</dict>\n</plist>\n";
    // A stream fails silently, so this one check catches a file that could not be opened as well
    // as any write that failed.
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}
