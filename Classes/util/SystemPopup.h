#pragma once

#include <string>

#include "util/TipUtil.h"

// A short text in the middle of the window that needs no answer. A new one replaces the old.
class SystemPopup : public TipUtil {
public:
    static void showWithContent(const std::string& text);
    static void remove();

    const std::string& text() const { return text_; }

private:
    std::string text_;
};
