/*
 * Shows letters as rows that are built once and filled again and again. init hands the table view
 * calls for the size, number and content of its cells. A touch on a row and a press of its button
 * each pass on the letter the row shows at that moment. show replaces the table's own copy of the
 * letters and reloads.
 */
#include "gui/mail/LetterTable.h"

#include "engine/scene/Stage.h"
#include "util/ButtonUtil.h"
#include "util/Cells.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr float tableWidth = 1220;
constexpr float lineWidth = 1200;  // of a letter's text, before its scale

// A window 1600 wide gives 1.25, so a row of 1200 by 190 becomes 1500 by 237.5.
float growth() {
    return Stage::current().size().width / 1280;
}

}  // namespace

class LetterTable::Row : public TableCell {
public:
    void init(LetterTable& table, const Layout& layout) {
        const auto plate = NineSlice::create("img/edit_box.png", layout.plate);
        // Texts and button are children of the plate and grow with it, so their places are given
        // unscaled.
        plate->setScale(growth());
        plate->setPosition(layout.row.middle() * growth());
        add(plate);
        const auto addLine = [&plate](Spot spot) {
            return addLabel(*plate, "", spot.at, {.anchor = spot.anchor});
        };
        sender_ = addLine(layout.sender);
        date_ = addLine(layout.date);
        text_ = addLine(layout.text);
        text_->setWrapWidth(lineWidth);

        const auto button = ButtonUtil::createButtonWithImage("img/button/btn1_33.png", [this, &table] {
            // Keeps a press of the button from also counting as a touch on the row, which would
            // open the letter.
            table.forgetTap();
            table.buttonPressed_(letter());
        });
        button->setStretched(layout.button);
        button->setPosition(layout.buttonAt);
        addCaption(*button, CFS(layout.caption), layout.captionScale);
        plate->add(button);
    }

    // The row may have shown another letter before, so each text and colour is set anew, even to
    // an empty date when the time is 0.
    void show(const MailPtr& letter, const Layout& layout) {
        letter_ = letter;
        sender_->setText(StringUtil::oneLine(StringUtil::cutString(letter->from, layout.longestSender)));
        text_->setText(layout.shownText(StringUtil::oneLine(letter->text)));
        date_->setText(letter->time > 0 ? StringUtil::localDate(letter->time) : "");
        sender_->setColor(letter->isRead ? Color::white : Color::yellow);
        text_->setColor(letter->isRead ? Color::white : Color::grey);
        date_->setColor(letter->isRead ? Color::white : layout.unreadDate);
    }

    MailPtr letter() const { return letter_; }  // a copy: whoever gets it may fill this row anew

private:
    MailPtr letter_;
    std::shared_ptr<Label> sender_, text_, date_;
};

void LetterTable::init(const Layout& layout, Call rowTouched, Call buttonPressed) {
    // The height is taken as given; only the width and the rows grow with the window.
    TableView::init({tableWidth * growth(), layout.height});
    buttonPressed_ = std::move(buttonPressed);
    // Captured by value below, because the call outlives this method. The layout is captured by
    // reference and must live on.
    const Size cell{layout.row.width * growth(), layout.row.height * growth()};
    setSource({.cellSize = [cell] { return cell; },
               .count = [this] { return static_cast<int>(letters_.size()); },
               .cell =
                   [this, &layout](int index) {
                       // Takes a row no longer in use if there is one; otherwise a new one is made
                       // with the table and layout as arguments to its init.
                       const auto row = spareOrNew<Row>(*this, *this, layout);
                       row->show(letters_[index], layout);
                       return row;
                   }});
    // The cast holds because the source above makes no cells but Rows.
    setListener({.touched = [rowTouched](TableCell& row) { rowTouched(static_cast<Row&>(row).letter()); }});
}

void LetterTable::show(Mails letters) {
    letters_ = std::move(letters);
    reload();
}
