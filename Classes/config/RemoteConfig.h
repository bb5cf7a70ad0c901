#pragma once

#include "config/ConfigRow.h"

// What stands in the operator's two documents, and where it goes.
ConfigRows updateInformation();
ConfigRows remoteConfiguration();
