#pragma once

#include "support/trials/HandTrial.h"

// The player arrives while a hand is on, at each moment of the recorded one and of its result: as a watcher,
// as somebody who is given a seat at once, or he sits there already and another arrives. Strangers play for
// who is yet to come; when they have left, the server's list names the people of the record, and the next
// hand comes at once or late. It must look as ever, and as long as he watched he could leave.
// The games stand in one table, in tests/client/table/ArrivalTest.cpp.
void arrive(const HandTrial::Row& row);
