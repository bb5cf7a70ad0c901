#pragma once

#include "engine/scene/Node.h"

// Asks whether to read what the profile says has come: letters, or letters with gold.
class MailPrompt {
public:
    void show(Node* bar);

private:
    int askedFor_ = 0;  // the notice for which the letters with gold were asked of the server
};
