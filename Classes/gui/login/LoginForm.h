/*
 * Declares the login panel, which offers what was typed and reports presses through callbacks, so
 * it needs to know nothing of how a login works.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/scene/NineSlice.h"
#include "engine/widgets/EditBox.h"

// The panel of the login screen: name and password, and a second password for those who are new.
class LoginForm : public NineSlice {
public:
    // One callback for each button; init hands them on to the buttons.
    struct Commands {
        std::function<void()> login, registers, social;
    };
    void init(Size size, const Commands& commands);

    // The fields are created in init, so these readers can't be used before it.
    std::string userName() const { return userName_->text(); }
    std::string password() const { return password_->text(); }
    std::string rePassword() const { return rePassword_->text(); }
    void fill(const std::string& userName, const std::string& password);

    // No separate flag is kept: the visible second password is itself the mark of the register
    // view.
    bool isRegistering() const { return rePassword_->visible(); }
    void showRegisterView() { showRePassword(true); }
    void showLoginView() { showRePassword(false); }

private:
    std::shared_ptr<EditBox> addField(const char* placeholder, float height, bool masked);
    std::shared_ptr<Node> addButton(const char* picture, float width, Vec2 place,
                                    std::function<void()> command);
    void showRePassword(bool shown);

    std::shared_ptr<Sprite> title_;
    std::shared_ptr<EditBox> userName_, password_, rePassword_;
};
