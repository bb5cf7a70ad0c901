/*
 * Builds what lies behind screens and dialogs out of small pictures. NodeBackground lays a pattern
 * over the window with a shade above it. For a panel, calculateSize() fits the wanted size to
 * whole steps between the corners, create() lays the pieces out to that size and draws them into
 * one picture, and the form with a title hangs a header on the result. Callers should go by the
 * panel's own size, which may differ from the one they asked for.
 */
#include "util/Backgrounds.h"

#include <algorithm>

#include "engine/scene/ClipNode.h"
#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/Stage.h"

void NodeBackground::init(const std::string& picture) {
    setSize(Stage::current().size());
    setAnchor(0.5f, 0.5f);
    const auto pattern = Sprite::create(picture.empty() ? "img/pattern_bggame_Zq.png" : picture);
    // A picture lower than the window is repeated; one at least as high is fitted to the window
    // instead.
    pattern->setTiled(pattern->size().height < size().height);
    pattern->setSize(size());
    pattern->setPosition(size().middle());
    add(pattern);
    const auto shade = NineSlice::create("img/bg_gradient.png", size());
    shade->setPosition(size().middle());
    add(shade, 1, 100);
}

namespace {

const std::string folder = "gui/dialog_background/";

PicturePtr piece(const std::string& name) {
    return Pictures::get(folder + name + ".png");
}

// How much of a stretch the repeated pieces cover between two corners.
float between(float wanted, float corners) {
    constexpr int step = 32;
    // 500 wanted with 100 of corners leaves 400, which holds 12 whole steps, so 384 and a panel of
    // 484. Less room than the corners need gives 0, and the panel is then as large as its corners.
    return static_cast<float>(std::max(0, static_cast<int>(wanted - corners)) / step * step);
}

}  // namespace

Size BackgroundUtil::calculateSize(Size wanted) {
    const Size left = piece("corner_left_bottom")->size;
    const float across = left.width + piece("corner_right_bottom")->size.width;
    const float up = left.height + piece("corner_left_top")->size.height;
    return {across + between(wanted.width, across), up + between(wanted.height, up)};
}

std::shared_ptr<Sprite> BackgroundUtil::create(Size wanted) {
    const Size size = calculateSize(wanted);
    const auto of = [](const char* name) { return piece(name)->size; };
    const Size corner = of("corner_left_bottom");
    const float right = size.width - of("corner_right_bottom").width;
    const float top = size.height - of("corner_left_top").height;
    // The stretches between the corners, each a multiple of 32. Corners above one another must
    // agree in width and those side by side in height, or the edges do not meet them.
    const float across = right - corner.width, up = top - corner.height;

    // From back to front: the middle reaches a little under the inner rims of the others.
    const struct {
        const char* name;
        Vec2 at;
        Size size;
    } pieces[]{
        {"pattern", {corner.width - 5, corner.height - 5}, {across + 10, up + 10}},
        {"hz_bottom", {corner.width, 0}, {across, of("hz_bottom").height}},
        {"hz_top", {corner.width, top}, {across, of("hz_top").height}},
        {"left", {0, corner.height}, {of("left").width, up}},
        {"right", {right, corner.height}, {of("right").width, up}},
        {"corner_left_bottom", {0, 0}, corner},
        {"corner_left_top", {0, top}, of("corner_left_top")},
        {"corner_right_bottom", {right, 0}, of("corner_right_bottom")},
        {"corner_right_top", {right, top}, of("corner_right_top")},
    };
    const auto panel = Node::create();
    for (const auto& [name, at, extent] : pieces) {
        const auto sprite = Sprite::create(piece(name));
        sprite->setTiled(true);
        sprite->setSize(extent);
        sprite->setAnchor(0, 0);
        sprite->setPosition(at);
        panel->add(sprite);
    }
    // One picture replaces the separate sprites, and serves again below as the stencil.
    auto baked = Sprite::create(Pictures::of(panel, size));

    // Light from above, only on the panel.
    const auto stencil = Sprite::create(baked->picture());
    stencil->setAnchor(0, 0);
    const auto lit = ClipNode::create(stencil);
    const auto light = Sprite::create(piece("light"));
    light->setSize(size);
    light->setAnchor(0, 0);
    lit->add(light);
    baked->add(lit);
    return baked;
}

std::shared_ptr<Sprite> BackgroundUtil::create(float height, const std::string& title,
                                               const std::string& font) {
    const auto header = Sprite::create("allGui/bg_help_xanh.png");
    auto panel = create({header->size().width, height});
    header->setAnchor(0.5f, 1);
    // The header's top edge keeps to the asked height, even where the panel was rounded to a
    // little less.
    header->setPosition(panel->size().width / 2, height);
    panel->add(header, 1);
    const auto label = Label::create(title, font);
    label->setPosition(header->size().middle());
    header->add(label);
    return panel;
}
