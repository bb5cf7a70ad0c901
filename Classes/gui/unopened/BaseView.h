#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

class BaseView;

// A node with a stack of layers and hooks for whoever derives from it.
class LayeredNode : public Node {
public:
    const std::shared_ptr<Node>& getLayer(int index) const {
        return layers_.at(static_cast<std::size_t>(index));
    }
    virtual void addGraphic(const std::shared_ptr<Node>& node, int layer) { getLayer(layer)->add(node); }

    virtual void initGUI() {}
    virtual void refreshUI() {}
    virtual void onBaseEnter() {}
    virtual void onBaseEnterTransitionDidFinish() {}
    virtual void onBaseExitTransitionDidStart() {}
    virtual void onBaseExit() {}

protected:
    void init(int layers);
    void entered() override;
    void left() override;

private:
    std::vector<std::shared_ptr<Node>> layers_;
};

// A part of a screen, which can close itself.
class BaseGUI : public LayeredNode {
public:
    void init() { LayeredNode::init(3); }
    const std::string& getGUID() const { return guid_; }
    void close();

    static void notify(const std::string& event);  // tells every part in the running scene
    virtual void systemNotifyHandler(const std::string& /*event*/) {}

private:
    friend class BaseView;
    std::weak_ptr<BaseView> baseView_;
    std::string guid_;
};

// A screen put together from parts, each known by a name. A new part takes the place of the one with its
// name.
class BaseView : public LayeredNode {
public:
    void init() { LayeredNode::init(7); }
    void addView(const std::shared_ptr<BaseGUI>& part, const std::string& guid, int layer);
    std::shared_ptr<BaseGUI> getView(const std::string& guid) const;  // null when there is none
    void removeView(const std::string& guid);

private:
    std::map<std::string, std::shared_ptr<BaseGUI>> views_;
};
