#pragma once

#include <string>

#include "rules/Cards.h"

// Codes that travel as a text, "[5,18]". Its first and last character are dropped unseen; what is no number
// reads as 0.
rules::Codes codesInText(const std::string& text);
