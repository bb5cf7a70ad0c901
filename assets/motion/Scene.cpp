#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

#include <fstream>
#include <functional>
#include <stdexcept>

#include "assets/Looks.h"

// The one scene that was laid out in an editor: where the thirteen cards of each seat lie, in rows of three,
// five and five, and those of the board on which the own hand is arranged.

namespace {

constexpr double cardWidth = 149, cardHeight = 200;

struct Place {
    double x, y;
};

// Cards 0 to 2 are the first row. The rows lie one above the other with their middles in line.
Place cardPlace(int card, double across, double down) {
    const int row = card < 3 ? 0 : card < 8 ? 1 : 2, first = row == 0 ? 0 : row == 1 ? 3 : 8;
    const double middle = row == 0 ? 1 : 2;
    return {(card - first - middle) * across, (1 - row) * down};
}

class Nodes {
public:
    explicit Nodes(const Item& item) : out(text) {
        out.SetIndent(' ', 1);
        out.StartObject();
        put("width", item.width);
        put("height", item.height);
        begin();
    }

    void node(const std::string& name, Place at, double scale = 1, const std::string& picture = "",
              const std::function<void()>& children = {}) {
        out.StartObject();
        out.Key("name");
        out.String(name.c_str());
        put("x", at.x);
        put("y", at.y);
        if (scale != 1) put("scale", scale);
        if (!picture.empty()) {
            out.Key("picture");
            out.String(picture.c_str());
        }
        if (children) {
            begin();
            children();
            out.EndArray();
        }
        out.EndObject();
    }

    std::string finish() {
        out.EndArray();
        out.EndObject();
        return text.GetString();
    }

private:
    void begin() {
        out.Key("children");
        out.StartArray();
    }
    void put(const char* key, double value) {
        out.Key(key);
        out.Double(value);
    }

    rapidjson::StringBuffer text;
    rapidjson::PrettyWriter<rapidjson::StringBuffer> out;
};

}  // namespace

void drawScene(const Item& item, const std::filesystem::path& root) {
    const double width = item.width, height = item.height;
    // Below, right, above, left. The own cards are a little larger, and clear of the own seat beside them.
    const struct {
        Place at;
        double scale;
    } seats[] = {{{0.5 * width, 0.25 * height}, 0.58},
                 {{0.88 * width, 0.65 * height}, 0.5},
                 {{0.5 * width, 0.77 * height}, 0.5},
                 {{0.12 * width, 0.65 * height}, 0.5}};

    Nodes nodes(item);
    for (int seat = 0; seat < 4; ++seat) {
        nodes.node("Position" + std::to_string(seat), seats[seat].at, seats[seat].scale, "", [&] {
            for (int card = 0; card < 13; ++card)
                nodes.node(std::to_string(card + 1), cardPlace(card, 56, 84));
            nodes.node("siap", {0, 0}, 1, "img/capsasusun/text/siap.png");
            nodes.node("notSiap", {0, 0}, 1, "img/capsasusun/text/lagi_menukar.png");
        });
    }
    nodes.node("SortPosition", {0.55 * width, 0.5 * height}, 1, "", [&] {
        for (int card = 0; card < 13; ++card)
            nodes.node(std::to_string(card + 1), cardPlace(card, cardWidth, cardHeight));
        for (int row = 0; row < 3; ++row)
            nodes.node("mark" + std::to_string(row + 1), {-3 * cardWidth, (1 - row) * cardHeight}, 1,
                       "img/capsasusun/btn_v.png");
    });
    std::ofstream out(root / item.path);
    out << nodes.finish() << '\n';
    if (!out.flush()) throw std::runtime_error("cannot write " + item.path);
}
