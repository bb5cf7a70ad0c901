/*
 * Holds the fields for recipient and text and sends them as a letter. One form serves both letters
 * to players and feedback; the difference is kept solely in whether the recipient field is
 * enabled. Each new start goes through begin, which resets both fields.
 */
#include "gui/mail/LetterForm.h"

#include "gui/FormParts.h"
#include "gui/mail/LetterSheet.h"
#include "gui/mail/Mail.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"

void LetterForm::init() {
    const LetterSheet sheet;
    constexpr Vec2 middle{0.5f, 0.5f};
    recipient_ = FormParts::addField(
        *this, {.at = sheet.nameAt, .size = sheet.name, .anchor = middle, .placeholder = CFS("tai_khoan")});
    text_ = FormParts::addField(*this, {.at = sheet.textAt,
                                        .size = sheet.text,
                                        .anchor = middle,
                                        .kind = EditBox::Kind::Lines,
                                        .longest = 500});
    button_ = FormParts::addButton(*this, CFS("send"), sheet.buttonAt, [this] { send(); });
    // Needs both fields, so it comes after they are made.
    begin();
}

void LetterForm::begin(const std::string& recipient) {
    recipient_->setText(recipient);
    recipient_->setEnabled(true);
    text_->setText("");
    text_->setPlaceholder(CFS("noi_dung"));
}

void LetterForm::beginFeedback() {
    begin(Mail::admin);
    // Must follow begin, which enables the field again.
    recipient_->setEnabled(false);
}

void LetterForm::loadTypeFeedback() {
    beginFeedback();
    // The hidden field still holds the operator's name, so send works as usual.
    recipient_->setVisible(false);
    text_->setPosition(0, 0);
    button_->setPosition(0, -250);
}

bool LetterForm::isFeedback() const {
    return !recipient_->enabled();
}

// A recipient alone counts, so a reply just begun is protected too.
bool LetterForm::isWrittenIn() const {
    return !recipient_->text().empty() || !text_->text().empty();
}

void LetterForm::send() {
    if (recipient_->text().empty() || text_->text().empty())
        return DialogUtil::showMessageDialog(CFS("transfer_gold_note"));
    Mail::write(recipient_->text(), text_->text());
    // In feedback the recipient stays, since the player couldn't enter it again in the disabled
    // field.
    if (!isFeedback()) recipient_->setText("");
    text_->setText("");
}
