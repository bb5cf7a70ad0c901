/*
 * Shows one letter on top of a screen: the sender, the text in a scrolling page, a button with the
 * caller's action and a cross. The letter is read while init() runs and no reference to it is
 * kept, so act must itself hold what it needs. Back and the cross close the popup without calling
 * act.
 */
#include "gui/mail/ThuPopup.h"

#include "engine/widgets/ScrollView.h"
#include "gui/FormParts.h"
#include "gui/mail/LetterSheet.h"
#include "gui/mail/Mail.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

namespace {

std::string wholeText(const MailData& letter) {
    if (letter.gold <= 0) return letter.text;
    const std::string gold = StringUtil::formatNumber(static_cast<double>(letter.gold));
    return StringUtil::fill(CFS("bank_transfer_gold"), {gold}) + letter.text;
}

// Counts bytes, not letters, so in UTF-8 an accented text shrinks sooner. The limits are
// exclusive: 300 bytes still give 35, 301 give 32 and 401 give 26.
float fontSize(std::size_t bytes) {
    return bytes > 400 ? 26 : bytes > 340 ? 29 : bytes > 300 ? 32 : 35;
}

// Looks like the field that it was written in, but scrolls.
std::shared_ptr<Node> page(const std::string& text, Size size) {
    constexpr Vec2 rim{14, 6};
    const auto view = ScrollView::create({size.width, size.height - 2 * rim.y});
    const auto label = Label::create(text, "fonts/arial.ttf", fontSize(text.size()));
    label->setWrapWidth(size.width - 2 * rim.x);
    label->setAnchor(0, 0);
    label->setPosition(rim.x, 0);
    view->container()->add(label);
    // The height depends on the wrapping above, and the offset below on this size; the order lets
    // a long letter open at its first line.
    view->setContentSize({size.width, label->size().height});
    view->setOffset(view->lowestOffset());
    view->setBar(Color::white);
    view->setPosition(0, rim.y);

    const auto plate = NineSlice::create("img/edit_box.png", size);
    plate->add(view);
    return plate;
}

}  // namespace

void ThuPopup::init(const MailData& letter, const std::string& caption, std::function<void()> act) {
    OnTopObjectUtil::init();
    onBack({.released = [this] { remove(); }});
    dim(220);

    const LetterSheet sheet;
    const Vec2 middle = size().middle();
    const auto sender =
        FormParts::addField(*this, {.at = middle + sheet.nameAt, .size = sheet.name, .anchor = {0.5f, 0.5f}});
    sender->setText(StringUtil::oneLine(letter.from));
    sender->setEnabled(false);
    const auto text = page(wholeText(letter), sheet.text);
    text->setPosition(middle + sheet.textAt);
    add(text);
    FormParts::addButton(*this, caption, middle + sheet.buttonAt, [this, act = std::move(act)] {
        // The action runs while the popup still hangs there; removing comes last, so nothing after
        // it relies on the popup.
        act();
        remove();
    });

    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { remove(); });
    cross->setAnchor(1, 1);
    cross->setPosition(size().width - 10, size().height - 10);
    add(cross);
}
