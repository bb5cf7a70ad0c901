#pragma once

#include <vector>

#include "gui/RowList.h"

// The size of the football's texts and buttons: narrow windows shrink them, wide ones only part them.
float screenScale();

// A table as wide as the window. Its headings are its first row, and every second of the others has a stripe.
class StripedList : public RowList {
public:
    struct Heading {
        const char* text;  // in the text table
        float x;           // a part of the width
        const char* font = "fonts/normal_40.fnt";
    };
    void init(float height, const std::vector<Heading>& headings, float headingScale);

protected:
    void showRows(int count, std::function<void(Node& row, int index)> fill) override;

private:
    std::shared_ptr<Node> header_;
};
