#pragma once

#include "gui/FeatureScreen.h"

class TabRow;

// Where a player changes his details, and either password and avatar or, coming from the social network, his
// name.
class PersonalView : public FeatureScreen {
public:
    void init();
    void close() override;
    void showAvatars(bool shown);  // their tab and their page

private:
    std::shared_ptr<TabRow> tabs_;
    std::shared_ptr<Node> avatars_;
};
