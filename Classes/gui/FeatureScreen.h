#pragma once

#include <functional>
#include <string>

#include "util/OnTopObjectUtil.h"

// A whole window above hall, lobby or table: a title, a way back, and nothing below that could be touched.
class FeatureScreen : public OnTopObjectUtil {
public:
    static constexpr float headerHeight = 119;

    void init(const std::string& title, std::shared_ptr<Node> background = {});  // none: the common one
    virtual void close();  // to what lies below, which may show other gold now

    void setClicks(bool clicks) { clicks_ = clicks; }  // when it closes; on at first
    // Called when it has closed, to open something in place of what lies below. Not at a log-out.
    void returnTo(std::function<void()> open) { returnTo_ = std::move(open); }

private:
    std::function<void()> returnTo_;
    bool clicks_ = true;
};
