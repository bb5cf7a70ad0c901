#pragma once

#include <string>

#include "engine/widgets/ListView.h"

// Texts one below the other, which scroll within a box around the origin of its parent.
class LineList : public ListView {
public:
    void init(Size box, float textScale);
    void addLine(const std::string& text);

private:
    float textScale_ = 1;
};
