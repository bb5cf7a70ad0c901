#pragma once

#include <ctime>
#include <string>
#include <vector>

#include "engine/widgets/TableView.h"

// What was said at the table, the newest line lowest. Lines are kept as data: most of them come while nobody
// looks, and an emoticon that was taken off the stage has to be set going again.
class ChatHistory : public TableView {
public:
    struct Line {
        std::tm time;
        std::string name;
        std::string text;
        int emoticon = 0;  // stands in the place of a text; a line with neither is blank
    };

    void init(Size view);

    void append(const std::string& name, const std::string& text, int emoticon = 0);
    void clear();
    void showNewest();

private:
    std::vector<Line> lines_;
};
