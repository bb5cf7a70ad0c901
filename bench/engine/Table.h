#pragma once

#include <memory>

#include "engine/scene/Node.h"

// A full table, as heavy as one gets: nine seats of fifteen nodes, each with an avatar cut out by a picture,
// one with a turn ring; sixty cards; a hundred labels of ten letters. It stands still until told to move.
std::shared_ptr<Scene> fullTable();
void startActions(Scene& table);  // forty
