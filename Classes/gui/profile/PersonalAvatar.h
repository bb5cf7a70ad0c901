#pragma once

#include "engine/scene/Node.h"

// The portal's own avatars, two above each other. A tap on one asks the server for it.
class PersonalAvatar : public Node {
public:
    void init();
};
