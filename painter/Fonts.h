#pragma once

#include <pango/pangocairo.h>

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

struct Unref {
    void operator()(gpointer object) const { g_object_unref(object); }
};

// One font of the page. A page repeats its words, so each is set once.
class Font {
public:
    struct Look {
        std::string family;
        int size;  // all measures are the page's own units
        int weight;
        bool italic;
        unsigned lines;  // under, through and over the text, as litehtml counts them
    };
    Font(PangoContext& context, const Look& look);

    int ascent() const { return ascent_; }
    int height() const { return ascent_ + descent_; }
    // Alone, a blank would be measured in whatever font comes to hand.
    int width(const std::string& word) {
        return word == " " ? set("n n").width - set("nn").width : set(word).width;
    }
    // In the cairo's colour; the box is as high as the font.
    void draw(cairo_t* on, const std::string& word, double x, double y, double width);

private:
    struct Word {
        std::unique_ptr<PangoLayout, Unref> layout;
        int width;
    };
    const Word& set(const std::string& word);

    PangoContext& context_;
    std::unique_ptr<PangoFontDescription, decltype(&pango_font_description_free)> description_;
    unsigned lines_;
    int ascent_, descent_;
    std::unordered_map<std::string, Word> words_;
};

// Thai and Lao are written without blanks, and addresses are long: hands over the pieces between which a line
// may end.
void splitWord(const char* word, const std::function<void(const char*)>& onPiece);
