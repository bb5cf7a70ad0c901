#pragma once

#include "config/ConfigRow.h"

// What stands in the operator's two documents, and where it goes.
ConfigRows updateInformation();
ConfigRows remoteConfiguration();

ConfigRows veloUpdateInformation();  // what no other edition has is VeloConfig's
ConfigRows veloConfiguration();

ConfigRows laoUpdateInformation();
ConfigRows laoConfiguration();  // but for the offers
