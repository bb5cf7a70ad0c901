#pragma once

#include <functional>
#include <string>

#include "util/OnTopObjectUtil.h"

struct MailData;

// One letter to be read, with one thing to do about it. It hangs in the screen that opened it.
class ThuPopup : public OnTopObjectUtil {
public:
    void init(const MailData& letter, const std::string& caption,
              std::function<void()> act);  // then it closes
};
