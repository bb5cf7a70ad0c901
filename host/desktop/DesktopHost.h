#pragma once

#include "platform/Host.h"

// A Linux desktop. It has no store, no text messages and no social network, and says so to the player who
// asks for them.
class DesktopHost : public Host {
public:
    std::string call(const std::string& hostClass, const std::string& method,
                     const std::vector<Argument>& arguments, Result result) override;
};
