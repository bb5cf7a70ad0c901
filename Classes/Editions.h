#pragma once

#include "util/Screens.h"

// An edition of the client is one of these and a deployment file. Editions use the same stored keys: each
// needs a data folder of its own.
ScreenMakers plainScreens();
ScreenMakers veloScreens();  // Thai; the host signs its players in
ScreenMakers laoScreens();
