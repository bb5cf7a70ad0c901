#pragma once

#include "gui/FeatureScreen.h"

// The portal's news, asked for anew at each opening.
class NewsView : public FeatureScreen {
public:
    void init();
    void close() override;
};
