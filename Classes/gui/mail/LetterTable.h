#pragma once

#include <functional>
#include <string>

#include "engine/widgets/TableView.h"
#include "gui/mail/Mail.h"

// Letters as rows, in mailbox and bank: who wrote what and when, and one button. Sizes are meant for a window
// 1280 wide and grow with it.
class LetterTable : public TableView {
public:
    struct Spot {
        Vec2 at;
        Vec2 anchor{0.5f, 0.5f};
    };
    struct Layout {
        float height;  // of what is in sight
        Size row;
        Size plate;  // in the middle of the row; all other places are on it
        Spot sender, text, date;
        std::size_t longestSender;
        std::string (*shownText)(const std::string& text);
        Color unreadDate;
        const char* caption;  // of the button, in the text table
        float captionScale;
        Vec2 buttonAt;
        Size button;
    };
    using Call = std::function<void(const MailPtr& letter)>;

    // The layout must outlive the table.
    void init(const Layout& layout, Call rowTouched, Call buttonPressed);
    void show(Mails letters);  // keeps the place

private:
    class Row;

    Mails letters_;
    Call buttonPressed_;
};
