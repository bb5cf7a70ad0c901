#pragma once

#include <memory>

#include "engine/scene/Sprite.h"

// Shows its children only where the stencil is: a sprite that is not drawn itself and stands in this node's
// space. What is hardly there counts as nothing, everything else as fully there.
//   auto clip = ClipNode::create(Sprite::create("img/round.png"));
//   clip->add(avatar);
class ClipNode : public Node {
public:
    static std::shared_ptr<ClipNode> create(std::shared_ptr<Sprite> stencil) {
        return make<ClipNode>(std::move(stencil));
    }
    void init(std::shared_ptr<Sprite> stencil) { stencil_ = std::move(stencil); }

    const std::shared_ptr<Sprite>& stencil() const { return stencil_; }
    void setInverted(bool inverted);  // shows them everywhere else

protected:
    void drawBranch(Canvas& canvas) override;

private:
    std::shared_ptr<Sprite> stencil_;
    bool inverted_ = false;
    std::shared_ptr<const Texture> mask_;
    PicturePtr masked_;  // what the mask was made of
    Size maskedSize_;
};
