#pragma once

#include "gui/FeatureScreen.h"

// A letter to the operator.
class FeedbackView : public FeatureScreen {
public:
    void init();
};
