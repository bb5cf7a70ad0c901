#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Input.h"
#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"

// A field that the player writes into: a touch gives it the keyboard; a touch elsewhere, the return key or
// the back key end that.
class EditBox : public Node, public TextTarget {
public:
    enum class Kind {
        Text,
        Number,
        Masked,
        Lines
    };  // Number: digits only; Lines: the return key breaks lines

    static std::shared_ptr<EditBox> create(Size size, const std::string& background) {
        return make<EditBox>(size, background);
    }
    void init(Size size, const std::string& background);

    std::string text() const;
    void setText(const std::string& text);         // of any length; tells nobody
    void setPlaceholder(const std::string& text);  // shown, in grey, while there is no text
    void setKind(Kind kind);
    void setLongest(int letters) { longest_ = letters; }  // that can be typed; 0: any number
    void setFont(const std::string& font, float size);    // a TrueType font of 32 at first
    void setFontSize(float size) { setFont(font_, size); }
    void setTextColor(Color color) { label_->setColor(color); }
    // After the return key one goes on writing, as in a chat.
    void setGoesOn(bool goesOn) { goesOn_ = goesOn; }
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);  // off: for reading only

    void edit();  // takes the keyboard, as a touch does
    void stopEditing();
    bool editing() const { return editing_; }

    // What the player does, in this order: begins, changes the text, presses return, ends.
    void onBegin(std::function<void()> call) { began_ = std::move(call); }
    void onChange(std::function<void()> call) { textChanged_ = std::move(call); }
    void onReturn(std::function<void()> call) { returned_ = std::move(call); }
    void onEnd(std::function<void()> call) { ended_ = std::move(call); }

    // --- The keyboard's side.
    void typed(const std::string& utf8) override;
    void composing(const std::string& utf8) override;
    void pressed(Key key) override;
    void focusLost() override;
    std::optional<Rect> place() const override;

protected:
    void left() override { stopEditing(); }

private:
    void touched(Vec2 point);
    void replace(std::size_t from, std::size_t length, const std::u32string& by);
    void moveCaret(std::size_t to);
    std::size_t beside(Vec2 way) const;  // the place in the text that lies there from the caret
    void show();

    std::u32string text_;
    std::u32string composing_;  // not yet part of the text, shown at the caret
    std::size_t caret_ = 0;
    Kind kind_ = Kind::Text;
    int longest_ = 0;
    std::string font_ = "fonts/arial.ttf";
    bool enabled_ = true;
    bool goesOn_ = false;
    bool editing_ = false;
    std::function<void()> began_, textChanged_, returned_, ended_;

    std::shared_ptr<Node> pane_, caretMark_;  // the pane shows as much of the text as there is room for
    std::shared_ptr<Label> label_, placeholder_;
    Vec2 scrolled_;
    Running blinking_;
};
