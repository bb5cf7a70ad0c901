#pragma once

#include "engine/scene/Node.h"
#include "rules/Rows.h"

// What the own rows are just now. Beside the open board each has a tick or a cross and its name, over a mask
// that takes every touch; beside the small cards they are a numbered list.
class CapsaSusunRowNames : public Node {
public:
    void besideBoard(const rules::Codes& hand);
    void asList(const rules::Codes& hand);
    void clear() { removeAll(); }
};
