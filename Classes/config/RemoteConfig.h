#pragma once

#include "config/ConfigRow.h"

class Client;

// What stands in the operator's two documents, and where it goes.
ConfigRows updateInformation(Client& client);
ConfigRows remoteConfiguration(Client& client);
