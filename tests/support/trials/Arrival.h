#pragma once

#include "support/trials/HandTrial.h"

// People come and go while a hand is on, at each moment of the recorded one and of its result. The player
// arrives: as a watcher, as somebody who is given a seat at once, or he sits there already and another
// arrives. Strangers play for who is yet to come; when they have left, the server's list names the people of
// the record, and the next hand comes at once or late. Or all others go, with and without a result; or his
// line breaks, and he comes back. Once nobody plays when he comes.
// The next hand must look as ever. As long as he watched, or was alone, he could leave, and on his own turn
// he was offered his moves.
// The games stand in one table, in tests/client/table/ArrivalTest.cpp.
void arrive(const HandTrial::Row& row);
