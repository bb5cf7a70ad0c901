#pragma once

#include <string>

#include "engine/scene/Node.h"

// The plays that were paid for, each with its number of stakes, in two columns; after 8 s they are gone. It
// lies on the table's origin.
class CuoiKhunResultBoard : public Node {
public:
    // As "finish" has them: "3;16;29#4" and "2#1".
    void init(const std::string& plays, const std::string& stakes);
};
