#pragma once

#include "engine/scene/Node.h"

class Skeleton;

// The dealer whose hands move.
class DealerFigure : public Node {
public:
    void init();
    void deal(double seconds);  // and then she rests again

private:
    std::shared_ptr<Skeleton> figure_;
};
