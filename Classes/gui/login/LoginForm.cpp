/*
 * Builds the login panel and switches it between its two views. Fields and buttons are placed by
 * fractions of the panel's size, so it can be made in any size. Presses go straight to the
 * commands that the caller passed in; the panel itself checks no input.
 */
#include "gui/login/LoginForm.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"

// Places and widths are parts of the panel.
void LoginForm::init(Size size, const Commands& commands) {
    NineSlice::init(Pictures::get("img/button/border_03.png"), size);
    title_ = Sprite::create("img/ombrel_title_login.png");
    title_->setPosition(size.width * 0.5f, size.height * 0.8f);
    add(title_);

    userName_ = addField("login_name", 0.6f, false);
    password_ = addField("login_pass", 0.5f, true);
    rePassword_ = addField("login_re_pass", 0.4f, true);
    // Comes after the title and the second password exist, because it changes both.
    showLoginView();

    addButton("img/button/1_12.png", 0.36f, {0.31f, 0.32f}, commands.registers);
    addButton("img/button/1_10.png", 0.36f, {0.69f, 0.32f}, commands.login);
    const auto social = addButton("img/button/1_16.png", 0.65f, {0.5f, 0.18f}, commands.social);

    const Animation blink{{Pictures::get("img/add2001.png"), Pictures::get("img/add2002.png")}, 0.4};
    const auto gift = Sprite::create(blink.frames.front());
    gift->setPosition(social->size().width * 0.9f, social->size().height * 0.9f);
    // Two actions run side by side, one changing the picture and one the place. The moves of 10 up
    // and 10 down cancel out, so the gift doesn't drift.
    gift->run(forever(animate(blink)));
    gift->run(forever(sequence(moveBy(0.7, {0, 10}), moveBy(0.7, {0, -10}))));
    social->add(gift);
}

std::shared_ptr<EditBox> LoginForm::addField(const char* placeholder, float height, bool masked) {
    const auto field = EditBox::create({size().width * 0.75f, 55}, "img/edit_box.png");
    // The anchor is the middle of the lower edge, so height says where the field's bottom lies.
    field->setAnchor(0.5f, 0);
    field->setPosition(size().width * 0.5f, size().height * height);
    field->setFontSize(32);
    field->setPlaceholder(CFS(placeholder));
    field->setLongest(50);
    if (masked) field->setKind(EditBox::Kind::Masked);
    add(field);
    return field;
}

std::shared_ptr<Node> LoginForm::addButton(const char* picture, float width, Vec2 place,
                                           std::function<void()> command) {
    const auto button = ButtonUtil::createButtonWithImage(picture, std::move(command));
    // The width is a share of the panel: 0.36 of a panel 400 wide is 144, so a picture 288 wide
    // gets scale 0.5.
    button->setScale(size().width * width / button->size().width);
    button->setPosition(size().width * place.x, size().height * place.y);
    add(button);
    return button;
}

void LoginForm::fill(const std::string& userName, const std::string& password) {
    userName_->setText(userName);
    password_->setText(password);
}

void LoginForm::showRePassword(bool shown) {
    title_->setPicture(Pictures::get(shown ? "img/title_register.png" : "img/ombrel_title_login.png"));
    // Hiding the field leaves its text in place.
    rePassword_->setVisible(shown);
}
