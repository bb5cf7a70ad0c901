#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"
#include "gui/mail/Mail.h"

class LetterTable;

// The gold that waits for the player, under the titles of its columns; the server's last letter on top.
class MessageGoldListView : public Node {
public:
    void init(std::function<void(const MailPtr& letter)> open);
    void reloadData();
    void claim(const MailPtr& letter);

private:
    std::shared_ptr<LetterTable> table_;
};
