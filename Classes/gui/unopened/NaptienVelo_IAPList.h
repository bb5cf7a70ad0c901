#pragma once

#include "engine/scene/Node.h"

// The products of the host's store, two in a row. It only starts a purchase, and one at a time.
class NaptienVelo_IAPList : public Node {
public:
    static std::shared_ptr<NaptienVelo_IAPList> create() { return make<NaptienVelo_IAPList>(); }
    void init();

private:
    std::shared_ptr<Node> offerFor(std::size_t index);  // a bare plate beyond the last
    void buy(std::size_t index);
};
