#pragma once

#include <memory>
#include <string>

#include "engine/scene/Node.h"

class EditBox;

// A recipient, a text and the button that sends them. It stands on its middle.
class LetterForm : public Node {
public:
    void init();

    void begin(const std::string& recipient = {});  // a new letter
    void beginFeedback();                           // one that can only go to the operator
    void loadTypeFeedback();                        // the same, with the text alone in sight

    bool isFeedback() const;
    bool isWrittenIn() const;
    const std::shared_ptr<EditBox>& textBox() const { return text_; }

private:
    void send();

    std::shared_ptr<EditBox> recipient_, text_;
    std::shared_ptr<Node> button_;
};
