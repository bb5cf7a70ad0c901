#pragma once

#include "engine/widgets/EditBox.h"

// The forms of the profile. Each sends what was written and forgets it; the server's answer comes as a
// dialog.

class PersonalInfo : public Node {
public:
    void init();

private:
    void onUpdate();
    std::shared_ptr<EditBox> phone_, fullName_;
};

class PersonalAcc : public Node {
public:
    void init();

private:
    void onOk();
    std::shared_ptr<EditBox> old_, new_, repeated_;
};

class PersonalChangeName : public Node {
public:
    void init();

private:
    void onUpdate();
    std::shared_ptr<EditBox> name_;
};

void sendGiftCode(EditBox& box);  // and empties it
