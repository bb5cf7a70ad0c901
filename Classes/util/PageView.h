#pragma once

#include <memory>

#include "engine/widgets/WebView.h"

// A page of the portal inside a screen, with its own words in the player's language.
std::shared_ptr<WebView> createPageView(Size size);
