#pragma once

#include <memory>

#include "util/OnTopObjectUtil.h"

class EditBox;

// Accounts made by somebody else's log-in have names that nobody chose. This asks for one, until the server
// takes it; the back key puts it off.
class RenamePopup : public OnTopObjectUtil {
public:
    static constexpr int shownTag = 9999;

    // On hall or lobby, whichever is shown.
    static void show(Node& on);
    static void closeWithThanks(const Node& on);  // the server took a name

    void init();

private:
    void send();

    std::shared_ptr<EditBox> name_;
};
