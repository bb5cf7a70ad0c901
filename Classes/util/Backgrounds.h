#pragma once

#include <memory>
#include <string>

#include "engine/scene/Sprite.h"

// What lies behind nearly every screen: a pattern with a soft edge, as large as the window. It stands on its
// middle.
class NodeBackground : public Node {
public:
    static std::shared_ptr<NodeBackground> create() { return make<NodeBackground>(); }
    void init(const std::string& picture = {});  // another pattern, or a picture that is stretched
};

// A framed panel of nearly any size, put together from corners, edges and a pattern.
namespace BackgroundUtil {
std::shared_ptr<Sprite> create(Size size);
std::shared_ptr<Sprite> create(float height, const std::string& title,
                               const std::string& font);  // below a header
Size calculateSize(Size wanted);                          // it grows in steps
}  // namespace BackgroundUtil
