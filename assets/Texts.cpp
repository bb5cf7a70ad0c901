/*
 * Reads the table of texts and writes one of its languages as JSON. readTexts hands each line to
 * readLine, which splits it at the tabs, turns written line breaks into real ones and compares the
 * placeholders of both languages. The helpers throw plain errors that know nothing of the file;
 * readTexts adds its name and the line number.
 */
#include "Texts.h"

#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

#include <fstream>
#include <set>

#include "Catalogue.h"

namespace {

std::string withLineBreaks(const std::string& field) {
    std::string text;
    for (size_t i = 0; i < field.size(); ++i) {
        if (field[i] != '\\') {
            text += field[i];
        } else if (field.compare(i, 2, "\\n") == 0) {
            // Two characters of the field become one line break; the extra step skips the n.
            text += '\n';
            ++i;
        } else {
            throw std::runtime_error("a \\ that is no \\n");
        }
    }
    return text;
}

// "sd" for a text that takes a text and then a number. The client fills them in order, so both languages must
// agree.
std::string placeholders(const std::string& text) {
    std::string kinds;
    // Steps over the % and its kind together, so "%s has %d%%" gives "sd", and "%%s" gives
    // nothing.
    for (size_t i = 0; (i = text.find('%', i)) != std::string::npos; i += 2) {
        // A % at the very end gets a blank as its kind and is refused below.
        const char kind = i + 1 < text.size() ? text[i + 1] : ' ';
        if (kind != 's' && kind != 'd' && kind != '%')
            throw std::runtime_error("a % that is neither %s, %d nor %%");
        if (kind != '%') kinds += kind;
    }
    return kinds;
}

Text readLine(const std::string& line) {
    const size_t first = line.find('\t');
    // Without a first tab, second is npos too, so the next test covers both cases. Exactly two
    // tabs pass.
    const size_t second = first == std::string::npos ? first : line.find('\t', first + 1);
    if (second == std::string::npos || line.find('\t', second + 1) != std::string::npos)
        throw std::runtime_error("a text needs 3 columns: key, Vietnamese, English");
    Text text{line.substr(0, first), withLineBreaks(line.substr(first + 1, second - first - 1)),
              withLineBreaks(line.substr(second + 1))};
    if (text.key.empty() || text.vietnamese.empty() || text.english.empty())
        throw std::runtime_error("an empty column");
    if (placeholders(text.vietnamese) != placeholders(text.english))
        throw std::runtime_error("\"" + text.key + "\" takes something else in English than in Vietnamese");
    return text;
}

}  // namespace

std::vector<Text> readTexts(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw CatalogueError(file, 1, "cannot be read");
    std::vector<Text> texts;
    std::set<std::string> keys;
    std::string line;
    for (int number = 1; std::getline(in, line); ++number) {
        // Skipped lines still count, since the loop raises number, so errors name the true line of
        // the file.
        if (line.empty() || line[0] == '#') continue;
        try {
            texts.push_back(readLine(line));
            texts.back().line = number;
            // insert tells in its second value whether the key was new.
            if (!keys.insert(texts.back().key).second)
                throw std::runtime_error("\"" + texts.back().key + "\" is there twice");
        } catch (const std::runtime_error& error) {
            throw CatalogueError(file, number, error.what());
        }
    }
    return texts;
}

void writeTexts(const std::vector<Text>& texts, const std::string& language,
                const std::filesystem::path& file) {
    // Tested first, because the choice below would take any other name for English.
    if (language != "vi" && language != "en")
        throw std::runtime_error("there are no texts in \"" + language + "\", only in vi and en");
    rapidjson::StringBuffer json;
    rapidjson::PrettyWriter<rapidjson::StringBuffer> out(json);
    out.SetIndent(' ', 1);
    out.StartObject();
    out.Key("ConfigClient");
    out.StartObject();
    for (const Text& text : texts) {
        out.Key(text.key.c_str());
        out.String((language == "vi" ? text.vietnamese : text.english).c_str());
    }
    out.EndObject();
    out.EndObject();
    std::ofstream(file) << json.GetString() << '\n';
}
