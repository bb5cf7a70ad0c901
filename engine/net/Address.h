#pragma once

#include <string>

// All of an address that is fit for the log: names, sessions and PINs may stand anywhere else in it.
std::string hostForLog(const std::string& url);
