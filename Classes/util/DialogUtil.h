#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Node.h"

// The modal dialog: a text and one, two or three buttons. There is one at a time: what is asked for while one
// is open is dropped.
class DialogUtil : public Layer {
public:
    static constexpr int shownTag = 342034231;  // a panel of another kind that takes it keeps dialogs away
    static constexpr int shownZ = 100000;

    // Without a call the button only closes. Wrap the call in whileAlive() when it belongs to a screen.
    struct Button {
        std::string caption;
        std::function<void()> pressed;
    };

    static void showMessageDialog(const std::string& text, std::function<void()> onOk = {});
    static void showReconnectDialog(const std::string& text, std::function<void()> onReconnect);
    static void showSelectionDialog(const std::string& text, std::vector<Button> buttons);
    static bool isShown();
    static void remove();

    const std::string& text() const { return text_; }
    const std::vector<Button>& buttons() const { return buttons_; }
    void press(std::size_t button);

private:
    static void show(const std::string& text, std::vector<Button> buttons);

    std::string text_;
    std::vector<Button> buttons_;
};
