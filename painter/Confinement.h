#pragma once

// From here on this program can compute and read what is installed on the machine, fonts above all. It
// reaches no network, no file of the player's and no other program, writes nowhere but to what it has open,
// and ends by itself when it takes too much time or memory, or when the client has gone. False: it could not
// be arranged.
bool confine();
