/*
 * Builds screens out of layers and keeps their parts by name. A view holds each part twice, as a
 * child on a layer and in its map, so a part closes through its view to leave both. Events run
 * down the scene from parent to child and reach every BaseGUI on the way.
 */
#include "gui/unopened/BaseView.h"

#include "engine/scene/Stage.h"

void LayeredNode::init(int layers) {
    for (int i = 0; i < layers; ++i) {
        layers_.push_back(Node::create());
        add(layers_.back());
    }
    // Comes after the layers exist, so an override can already add graphics to them.
    initGUI();
}

void LayeredNode::entered() {
    onBaseEnter();
    onBaseEnterTransitionDidFinish();
}

void LayeredNode::left() {
    onBaseExitTransitionDidStart();
    onBaseExit();
}

void BaseGUI::close() {
    // A part that was replaced has no parent any more; without this check its close would take
    // away the newcomer that bears the same guid.
    if (!parent()) return;
    if (const auto view = baseView_.lock())
        view->removeView(guid_);
    else
        remove();
}

namespace {

void tell(const std::shared_ptr<Node>& node, const std::string& event) {
    if (const auto part = std::dynamic_pointer_cast<BaseGUI>(node)) part->systemNotifyHandler(event);
    const auto children = node->children();  // a handler may close its part
    for (const auto& child : children) tell(child, event);
}

}  // namespace

void BaseGUI::notify(const std::string& event) {
    if (const auto& scene = Stage::current().scene()) tell(scene, event);
}

void BaseView::addView(const std::shared_ptr<BaseGUI>& part, const std::string& guid, int layer) {
    addGraphic(part, layer);
    const auto before = getView(guid);
    // Adding the same part again under its name must not remove it.
    if (before && before != part) before->remove();
    part->baseView_ = std::static_pointer_cast<BaseView>(shared_from_this());
    part->guid_ = guid;
    views_[guid] = part;
}

std::shared_ptr<BaseGUI> BaseView::getView(const std::string& guid) const {
    const auto found = views_.find(guid);
    return found == views_.end() ? nullptr : found->second;
}

void BaseView::removeView(const std::string& guid) {
    // The entry leaves the map first, and its handle keeps the part alive until remove() is done.
    // An unknown name does nothing.
    if (const auto part = views_.extract(guid)) part.mapped()->remove();
}
