#pragma once

#include <memory>
#include <string>

#include "engine/scene/Node.h"

// Sparks, coins, stars: many small pictures that fly about as a property list says. The list also tells where
// the node stands once it is loaded; particles start around the source, a point of the node.
class Particles : public Node {
public:
    static std::shared_ptr<Particles> create(const std::string& plist) { return make<Particles>(plist); }
    Particles();
    ~Particles() override;
    void init(const std::string& plist);

    void setSource(Vec2 source);
    void restart();
    void removeWhenDone();  // with the last particle

protected:
    void draw(Canvas& canvas) override;

private:
    struct Cloud;
    std::unique_ptr<Cloud> cloud_;
};
