/*
 * Builds the profile's forms out of shared helpers for boxes, notes and the update button, and
 * turns what is written into messages for the server. Each form's button first checks that no box
 * is empty. Personal details and gift codes then go straight to the socket, while a new password
 * or name goes through Spending, which may refuse.
 */
#include "gui/profile/PersonalForms.h"

#include <algorithm>

#include "gui/FormParts.h"
#include "network/SocketZq.h"
#include "network/Spending.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

using Kind = EditBox::Kind;
using Boxes = std::initializer_list<EditBox*>;

std::shared_ptr<EditBox> addBox(Node& form, Vec2 at, Kind kind, int longest,
                                const FormParts::Caption& caption = {}) {
    return FormParts::addField(
        form, {.at = {across(at.x), at.y}, .size = {across(350), 60}, .kind = kind, .longest = longest},
        caption);
}

FormParts::Caption caption(const char* key, float partOfWidth, float y) {
    return {CFS(key), {partOfWidth * Stage::current().size().width, y}};
}

void addUpdate(Node& form, const EditBox& beside, float y, std::function<void()> update) {
    const auto button = FormParts::addButton(form, CFS("update"), {}, std::move(update));
    // In a wide window the box reaches further than the button's usual place.
    const float left = std::max(beside.position().x + 200, beside.boundingBox().right() + 25);
    // For a box at 620 whose right edge is at 850, left is the larger of 820 and 875, so 875. Half
    // the button's width is added because the position is its middle.
    button->setPosition(left + button->size().width / 2, y);
}

std::shared_ptr<Label> addNote(Node& form, const char* key, Vec2 at) {
    const auto note = smallLabel(CFS(key));
    note->setPosition(across(at.x), at.y);
    form.add(note);
    return note;
}

// Else the player is told.
bool areFilled(Boxes boxes) {
    const bool filled = std::ranges::none_of(boxes, [](const EditBox* box) { return box->text().empty(); });
    if (!filled) DialogUtil::showMessageDialog(CFS("transfer_gold_note"));
    return filled;
}

void clear(Boxes written) {
    for (EditBox* box : written) box->setText("");
}

// Clears as soon as the message is handed over, without waiting for the server's answer.
void send(const json::Object& message, Boxes written) {
    SocketZq::getInstance().sendService(message);
    clear(written);
}

}  // namespace

void PersonalInfo::init() {
    constexpr float noteScale = 0.65f;
    const auto note = addNote(*this, "personal_infor", {640, 155});
    note->setScale(noteScale);
    // Divided by the scale because the label is drawn smaller: in a window 1280 wide the text
    // wraps at about 1674, which shows as 1088, or 85 percent of the window.
    note->setWrapWidth(0.85f * Stage::current().size().width / noteScale);
    phone_ = addBox(*this, {620, 410}, Kind::Number, 20, caption("phone_number", 0.13f, 425));
    fullName_ = addBox(*this, {620, 320}, Kind::Text, 50, caption("full_name", 0.13f, 335));
    addUpdate(*this, *phone_, 400, [this] { onUpdate(); });
}

// The server wants more than the form asks for.
void PersonalInfo::onUpdate() {
    // An initializer_list only refers to its array, which lives as long as this variable: it may
    // be handed to the helpers but must not be kept beyond this call.
    const Boxes boxes{phone_.get(), fullName_.get()};
    if (!areFilled(boxes)) return;
    send({{"evt", "pf"},
          {"G", 1},
          {"N", fullName_->text()},
          {"Id", ""},
          {"M", phone_->text()},
          {"J", ""},
          {"A", ""},
          {"E", ""},
          {"D", "11/11/1989"}},
         boxes);
}

void PersonalAcc::init() {
    constexpr float x = 704;
    old_ = addBox(*this, {x, 400}, Kind::Masked, 50, caption("old_pw", 0.12f, 415));
    new_ = addBox(*this, {x, 335}, Kind::Masked, 50, caption("new_pw", 0.12f, 350));
    addNote(*this, "6_char_pw", {x, 310});
    repeated_ = addBox(*this, {x, 210}, Kind::Masked, 50, caption("validate_pw", 0.12f, 225));
    addUpdate(*this, *old_, 390, [this] { onOk(); });
}

void PersonalAcc::onOk() {
    const Boxes boxes{old_.get(), new_.get(), repeated_.get()};
    if (!areFilled(boxes)) return;
    if (new_->text() != repeated_->text()) return DialogUtil::showMessageDialog(CFS("error_pass"));
    const json::Object message{{"evt", "changepass"}, {"OP", old_->text()}, {"NP", new_->text()}};
    // A refusal leaves the three boxes and newPassword as they were. Once accepted, the new
    // password has to be stored before clear() empties the box it is read from.
    if (!Spending::getInstance().ask(Wait::Password, message)) return;
    Session::getInstance().newPassword = new_->text();
    clear(boxes);
}

void PersonalChangeName::init() {
    name_ = addBox(*this, {500, 320}, Kind::Text, 50);
    addUpdate(*this, *name_, 350, [this] { onUpdate(); });
}

void PersonalChangeName::onUpdate() {
    // The order of the two tests matters: an empty name is never passed on, and the box keeps its
    // text if ask() refuses.
    if (areFilled({name_.get()}) && Spending::ask({{"evt", "RUF"}, {"U", name_->text()}}))
        clear({name_.get()});
}

void sendGiftCode(EditBox& box) {
    send({{"evt", "GiftCode"}, {"C", box.text()}}, {&box});
}
