#pragma once

#include "gui/FeatureScreen.h"

class ListView;
class WebView;

// The rules of the games and the portal's terms: pages of the portal, and a list that leads to them.
class RuleView : public FeatureScreen {
public:
    void init();

private:
    enum class Shown { List, Rules, Terms };

    void addList();
    void show(Shown shown, const char* path = nullptr);

    std::shared_ptr<ListView> list_;
    std::shared_ptr<WebView> page_;
    std::shared_ptr<Node> toList_;
};
