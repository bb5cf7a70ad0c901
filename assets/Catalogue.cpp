/*
 * Turns the tab-separated catalogue into items, one for each row after the first. readCatalogue()
 * reads the lines, readRow() checks the columns, and readNote() takes the note apart into marks
 * and name=value tokens. The parsers they use throw errors that hold only the message;
 * readCatalogue() knows file and line and adds them. The first bad row ends the reading, and no
 * items come back.
 */
#include "Catalogue.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <functional>
#include <map>
#include <set>

#include "Looks.h"

namespace {

// Keeps empty parts, also the last: n separators give n + 1 parts, and an empty text gives one
// empty part. readRow() counts on this, since a row without a note still needs seven columns.
std::vector<std::string> split(const std::string& text, char at) {
    std::vector<std::string> parts;
    size_t from = 0;
    for (size_t to; (to = text.find(at, from)) != std::string::npos; from = to + 1)
        parts.push_back(text.substr(from, to - from));
    parts.push_back(text.substr(from));
    return parts;
}

double number(const std::string& text) {
    double value = 0;
    // Knows no locale, so the decimal sign is a dot on every machine. It stops at the first
    // character that doesn't fit: "12px" leaves end at the "p" and is turned down below.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (text.empty() || error != std::errc{} || end != text.data() + text.size())
        throw std::runtime_error("\"" + text + "\" is no number");
    return value;
}

// Used for count= and frames= as well, so these too are whole numbers from 0 to 4096.
int pixels(const std::string& text) {
    const double value = number(text);
    if (value != static_cast<int>(value) || value < 0 || value > 4096)
        throw std::runtime_error("\"" + text + "\" is no size");
    return static_cast<int>(value);
}

Colour colour(const std::string& text) {
    unsigned value = 0;
    const char* end = text.data() + text.size();
    if (text.size() != 7 || text[0] != '#' || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
        throw std::runtime_error("\"" + text + "\" is no colour like #2f6fb5");
    // "#2f6fb5" has the bytes 47, 111 and 181, which gives about 0.18, 0.44 and 0.71. Red needs no
    // mask, as six digits leave nothing above it.
    return {(value >> 16) / 255.0, (value >> 8 & 255) / 255.0, (value & 255) / 255.0};
}

std::vector<double> numbers(const std::string& text, size_t count) {
    std::vector<double> values;
    for (const auto& part : split(text, ',')) values.push_back(number(part));
    if (values.size() != count)
        throw std::runtime_error("\"" + text + "\" needs " + std::to_string(count) + " numbers");
    return values;
}

Pair pair(const std::string& text) {
    const auto values = numbers(text, 2);
    return {values[0], values[1]};
}

Cell cell(const std::string& text) {
    const auto parts = split(text, ',');
    // What follows the first four may be missing at the end or empty in between:
    // "10,20,30,40,Tip,,Hint" has no colour of its own. No text in a cell can hold a comma.
    if (parts.size() < 4) throw std::runtime_error("cell \"" + text + "\" needs x,y,width,height");
    Cell cell{number(parts[0]), number(parts[1]), number(parts[2]), number(parts[3])};
    if (parts.size() > 4) cell.text = parts[4];
    if (parts.size() > 5 && !parts[5].empty()) cell.colour = colour(parts[5]);
    if (parts.size() > 6) cell.english = parts[6];
    return cell;
}

// "names run/01.png to run/12.png" with frames=12: the last number of the name counts up, as wide as it
// begins.
std::vector<std::string> frameNames(const std::string& first, size_t count) {
    // For "run/01.png" end is 6 and begin is 4, so the digits are "01" and the count starts at 1.
    // A name that begins with digits works too, because npos + 1 wraps round to 0.
    const size_t end = first.find_last_of("0123456789") + 1;
    const size_t begin = first.find_last_not_of("0123456789", end - 1) + 1;
    const int from = std::stoi(first.substr(begin, end - begin));
    std::vector<std::string> names;
    for (size_t i = 0; i < count; ++i) {
        std::string digits = std::to_string(from + i);
        if (digits.size() < end - begin) digits.insert(0, end - begin - digits.size(), '0');
        names.push_back(first.substr(0, begin) + digits + first.substr(end));
    }
    return names;
}

constexpr std::pair<std::string_view, Mark> marks[] = {
    {"tint", Mark::Tint}, {"mirror", Mark::Mirror}, {"pressed", Mark::Pressed}, {"pale", Mark::Pale},
    {"lit", Mark::Lit},   {"round", Mark::Round},   {"square", Mark::Square},   {"plain", Mark::Plain},
    {"left", Mark::Left}, {"right", Mark::Right},   {"gap", Mark::Gap},         {"tail", Mark::Tail},
};

// Words that are no token are for people.
void readNote(Item& item, const std::string& note) {
    // Built anew for each note, because the functions hold a reference to this one item.
    const std::map<std::string, std::function<void(const std::string&)>> tokens = {
        {"en", [&](auto& v) { item.english = v; }},
        {"inset", [&](auto& v) { item.inset = number(v); }},
        {"alpha", [&](auto& v) { item.alpha = number(v) / 255; }},
        {"corner", [&](auto& v) { item.corner = number(v); }},
        {"hole", [&](auto& v) { item.hole = cell(v); }},
        {"rim", [&](auto& v) { item.rim = number(v); }},
        {"clear", [&](auto& v) { item.clear = pair(v); }},
        {"cells",
         [&](auto& v) {
             for (auto& part : split(v, '|')) item.cells.push_back(cell(part));
         }},
        {"words", [&](auto& v) { item.words = cell(v); }},
        {"turn", [&](auto& v) { item.turn = number(v); }},
        {"segs", [&](auto& v) { item.segs = split(v, '|'); }},
        {"band", [&](auto& v) { item.band = pair(v); }},
        {"show", [&](auto& v) { item.show = split(v, '|'); }},
        {"from", [&](auto& v) { item.from = v; }},
        {"step",
         [&](auto& v) { item.step = number(v.substr(0, v.find('/'))) / number(v.substr(v.find('/') + 1)); }},
        {"count", [&](auto& v) { item.count = pixels(v); }},
        {"frames", [&](auto& v) { item.frames.resize(pixels(v)); }},
        {"tracks", [&](auto& v) { item.tracks = split(v, ','); }},
        {"lift", [&](auto& v) { item.lift = number(v); }},
        {"emitter", [&](auto& v) { item.emitter = pair(v); }},
        {"letters", [&](auto& v) { item.letters = v; }},
        {"advance", [&](auto& v) { item.advance = number(v); }},
        {"seconds", [&](auto& v) { item.seconds = number(v); }},
        {"motion", [&](auto& v) { item.motion = v; }},
        {"above", [&](auto& v) { item.above = colour(v); }},
    };
    // The cut at ";" comes first, so no value can hold one. A second "=" does no harm, since the
    // first divides name from value.
    for (std::string part : split(note, ';')) {
        part.erase(0, part.find_first_not_of(' '));
        const size_t equals = part.find('=');
        const std::string name = part.substr(0, equals);
        const auto mark =
            std::find_if(std::begin(marks), std::end(marks), [&](auto& m) { return m.first == part; });
        if (mark != std::end(marks)) {
            item.marks.insert(mark->second);
        } else if (equals != std::string::npos && name.find(' ') == std::string::npos) {
            // Only a part of the form name=value, without a blank in the name, is checked like
            // this. A misspelt mark passes as words.
            const auto token = tokens.find(name);
            if (token == tokens.end()) throw std::runtime_error("unknown note \"" + name + "=\"");
            token->second(part.substr(equals + 1));
        } else if (part.starts_with("names ") && !item.frames.empty()) {
            // Reads the first name only; the one after "to" is for people. How many there are
            // comes from frames=, which has to stand before this part, or the part counts as
            // words.
            item.frames = frameNames(part.substr(6, part.find(' ', 6) - 6), item.frames.size());
        }
    }
}

Item readRow(const std::string& row) {
    const auto columns = split(row, '\t');
    if (columns.size() != 7)
        throw std::runtime_error(std::to_string(columns.size()) +
                                 " columns in place of 7: path, width, height, " +
                                 "look, colour, caption, note");
    Item item;
    item.text = row;
    item.path = columns[0];
    const auto path = std::filesystem::path(item.path);
    // lexically_normal() weeds out "./a" and "a/../b" but leaves a leading ".." alone, hence the
    // last test. Each path has one spelling that way, which matters because paths are compared as
    // text, here and in writeContactSheets().
    if (path.empty() || path.is_absolute() || path.lexically_normal() != path ||
        path.begin()->string() == "..")
        throw std::runtime_error("\"" + item.path + "\" is no path below the asset folder");
    item.width = pixels(columns[1]);
    item.height = pixels(columns[2]);
    item.look = columns[3];
    const Look* look = findLook(item.look);
    if (!look) throw std::runtime_error("unknown look \"" + item.look + "\"");
    if (!columns[4].empty()) item.colour = colour(columns[4]);
    // pixels() lets 0 through for looks that are no picture; an empty width or height has already
    // failed there.
    if (look->picture && (!item.width || !item.height || !item.colour))
        throw std::runtime_error("a " + item.look + " needs width, height and colour");
    item.caption = columns[5];
    readNote(item, columns[6]);
    return item;
}

}  // namespace

CatalogueError::CatalogueError(const std::filesystem::path& file, int line, const std::string& what)
    : std::runtime_error(file.string() + ":" + std::to_string(line) + ": error: " + what) {}

std::vector<Item> readCatalogue(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw CatalogueError(file, 1, "cannot be read");
    std::vector<Item> items;
    std::set<std::string> paths;
    std::string row;
    // Counts from 1 with the heading included, as editors do. A blank line is an error too, having
    // 1 column.
    for (int line = 1; std::getline(in, row); ++line) {
        if (line == 1) continue;  // names of the columns
        try {
            items.push_back(readRow(row));
            items.back().line = line;
            if (!paths.insert(items.back().path).second)
                throw std::runtime_error("\"" + items.back().path + "\" is there twice");
        } catch (const std::exception& error) {
            throw CatalogueError(file, line, error.what());
        }
    }
    return items;
}
