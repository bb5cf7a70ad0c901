#pragma once

#include <string>

#include "util/TipUtil.h"

// A short text in the middle of the window that needs no answer. A new one replaces the old.
class SystemPopup : public TipUtil {
public:
    static void showWithContent(const std::string& text);
    static void remove();
    static std::shared_ptr<SystemPopup> shown();  // null when there is none

    const std::string& text() const { return text_; }

private:
    std::string text_;
};
