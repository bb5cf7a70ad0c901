// What the client's code names must exist: files of the art catalogue, texts of the text table.
#include <fnmatch.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "assets/Catalogue.h"
#include "assets/Texts.h"
#include "places/Places.h"
#include "support/Folder.h"

namespace {

namespace fs = std::filesystem;

// A string literal as it stands in the source, with what its surroundings tell about it.
struct Literal {
    // The backslash of an escape is dropped and the character after it kept. A * in front stands
    // for something joined on before the literal.
    std::string text;
    bool key = false;    // asks for a text: CFS("…")
    bool whole = false;  // nothing is added to it
};

// Tells whether a position lies directly between the parentheses of the nearest call of that name
// before it. In say(CFS("hello"), "x") the first literal does and the second doesn't, as the call
// has closed by then. A literal inside a further call within the parentheses doesn't count either,
// since two are open there.
bool insideCall(const std::string& code, const std::string& name, size_t at) {
    const size_t call = code.rfind(name + "(", at);
    if (call == std::string::npos) return false;
    int open = 0;
    for (size_t i = call + name.size(); i < at; ++i) {
        open += (code[i] == '(') - (code[i] == ')');
        if (open == 0) return false;  // it has ended, and what is open later is another call
    }
    // If no semicolon follows at all, find gives npos, which is greater than any position.
    return open == 1 && code.find(';', call) > at;
}

std::vector<Literal> literals(const std::string& code) {
    std::vector<Literal> found;
    for (size_t i = 0; i < code.size(); ++i) {
        // In a last line without a line break, find gives npos; min then stops at the end of the
        // text.
        if (code.compare(i, 2, "//") == 0 || code.compare(i, 8, "#include") == 0)
            i = std::min(code.find('\n', i), code.size());
        // A quote as a character constant would otherwise open a literal and turn inside and
        // outside round for the rest of the file.
        if (code.compare(i, 3, "'\"'") == 0) i += 3;
        if (code[i] != '"') continue;
        Literal literal;
        literal.key = insideCall(code, "CFS", i);
        // In CFS(game + "_8004") the last character before the literal that isn't blank is a +, so
        // the text becomes *_8004.
        if (literal.key && code[code.find_last_not_of(" \n", i - 1)] == '+') literal.text = "*";
        for (++i; i < code.size() && code[i] != '"'; ++i) {
            if (code[i] == '\\') ++i;
            literal.text += code[i];
        }
        const size_t next = code.find_first_not_of(" \n", i + 1);
        literal.whole = next == std::string::npos || code[next] != '+';
        found.push_back(literal);
    }
    return found;
}

// Names may be put together when the program runs: "img/card/a_%d.png", or "img/card/a_" and something more.
bool fits(std::string name, bool whole, const std::set<std::string>& known) {
    for (size_t at; (at = name.find('%')) != std::string::npos;)
        name.replace(at, std::min(name.find_first_of("dsuf", at), name.size() - 1) + 1 - at, "*");
    if (!whole) name += '*';
    // Without flags a * in fnmatch also matches a slash, and nothing at all. One known name that
    // fits is enough.
    return std::any_of(known.begin(), known.end(),
                       [&](const std::string& one) { return fnmatch(name.c_str(), one.c_str(), 0) == 0; });
}

std::vector<std::string> unknownNames(const fs::path& code, const std::set<std::string>& files,
                                      const std::set<std::string>& keys) {
    std::set<std::string> folders;
    for (const auto& file : files)
        if (const size_t slash = file.find('/'); slash != std::string::npos)
            folders.insert(file.substr(0, slash + 1));

    std::vector<std::string> unknown;
    for (const auto& entry : fs::recursive_directory_iterator(code)) {
        if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
        std::ostringstream all;
        all << std::ifstream(entry.path()).rdbuf();
        for (const Literal& literal : literals(all.str())) {
            const size_t slash = literal.text.find('/');
            const bool file =
                slash != std::string::npos && folders.contains(literal.text.substr(0, slash + 1));
            // In join("img/card/", name) no + follows, yet the name is unfinished. Without an
            // extension it is therefore treated as a beginning.
            const bool complete = literal.whole && fs::path(literal.text).has_extension();
            if ((file && !fits(literal.text, complete, files)) ||
                (literal.key && !fits(literal.text, literal.whole, keys)))
                unknown.push_back(entry.path().filename().string() + ": " + literal.text);
        }
    }
    // A directory is walked in no particular order; sorting makes the result comparable.
    std::sort(unknown.begin(), unknown.end());
    return unknown;
}

TEST(Names, ThatTheCodeUsesExist) {
    const fs::path source = places::source();
    std::set<std::string> files, keys;
    for (const Item& item : readCatalogue(source / "assets/catalogue.tsv")) {
        files.insert(item.path);
        // A font's letters are a picture beside it.
        if (item.path.ends_with(".fnt")) files.insert(fs::path(item.path).replace_extension(".png"));
    }
    for (const Text& text : readTexts(source / "assets/texts.tsv")) keys.insert(text.key);
    for (const char* folder : {"Classes", "host"}) {
        if (!fs::exists(source / folder)) continue;
        EXPECT_EQ(unknownNames(source / folder, files, keys), std::vector<std::string>{}) << "in " << folder;
    }
}

TEST(Names, ThatAreWrongAreFound) {
    const Folder folder;
    // Nothing in this file may be reported, though an include, a comment and a web address name
    // pictures that don't exist.
    folder.write("gui/Good.cpp", R"(
        #include "img/Gone.h"
        // once "img/gone.png"
        show("img/a.png"); show("img/card/" + name + ".png"); show(format("img/card/%d.png", 7));
        say(CFS("hello"), "x"); say(CFS(late ? "bye" : "hello")); say(CFS("game_" + id)); say(CFS(game + "_8004"));
        open("http://img/x.png"); split(text, '"'); show("img/a.png"); show(join("img/card/", name));
    )");
    folder.write("gui/Bad.h", R"(
        show("img/b.png"); show("img/cart/" + name); show(format("img/card/%d.jpg", 7));
        say(CFS(late ? "by" : "helo")); say(CFS("gane_" + id)); say(CFS(game + "_8005"));
    )");
    // The star of *_8005 was set by literals(); the one for "gane_" is added to a copy in fits()
    // and doesn't show here.
    EXPECT_EQ(unknownNames(folder.path, {"img/a.png", "img/card/7.png"}, {"hello", "bye", "game_8004"}),
              (std::vector<std::string>{"Bad.h: *_8005", "Bad.h: by", "Bad.h: gane_", "Bad.h: helo",
                                        "Bad.h: img/b.png", "Bad.h: img/card/%d.jpg", "Bad.h: img/cart/"}));
}

}  // namespace
