#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"
#include "gui/mail/Mail.h"

class LetterTable;

// One of the store's lists in the mailbox, its first letter on top. Letters are deleted here.
class HopThuList : public Node {
public:
    void init(std::function<void(const MailPtr& letter)> open);

    void show(const Mails& letters);  // a list of the store; another one than before begins at its top
    void refresh();

private:
    void askToDelete(int id);
    void xoathu(int id);

    const Mails* letters_ = nullptr;
    std::shared_ptr<LetterTable> table_;
    std::shared_ptr<Node> emptyLabel_;
};
