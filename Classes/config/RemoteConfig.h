#pragma once

#include "config/ConfigRow.h"

struct Deployment;

// What stands in the operator's two documents, and where it goes.
ConfigRows updateInformation();
ConfigRows remoteConfiguration();

ConfigRows veloUpdateInformation();  // what no other edition has is VeloConfig's
ConfigRows veloConfiguration();

ConfigRows laoUpdateInformation();
ConfigRows laoConfiguration();  // but for the offers

// What a portal has answered is kept for starts on which it doesn't. It says nothing of another one: when the
// deployment names another than at the last start, all of it goes.
void forgetOtherPortal(const Deployment& deployment);
