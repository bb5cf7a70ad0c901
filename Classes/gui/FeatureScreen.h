#pragma once

#include <string>

#include "util/OnTopObjectUtil.h"

// A whole window above hall, lobby or table: a title, a way back, and nothing below that could be touched.
class FeatureScreen : public OnTopObjectUtil {
public:
    static constexpr float headerHeight = 119;

    void init(const std::string& title);
    virtual void close();  // to what lies below, which may show other gold now
};
