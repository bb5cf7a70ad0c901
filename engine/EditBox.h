#pragma once

#include <functional>
#include <string>

#include "engine/Input.h"
#include "engine/Label.h"
#include "engine/NineSlice.h"

// A field that the player writes into: a touch gives it the keyboard, a touch elsewhere, the return key or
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
    ~EditBox() override;
    void init(Size size, const std::string& background);

    const std::string& text() const { return text_; }
    void setText(const std::string& text);  // tells nobody; cut to the longest length
    void setPlaceholder(const std::string& text, Color color = Color::grey);
    void setKind(Kind kind);
    void setLongest(int letters);  // 0: any length
    void setFont(const std::string& font, float size);
    void setFontSize(float size);
    void setTextColor(Color color);
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);  // off: shown, but for reading only

    void edit();  // takes the keyboard, as a touch does
    void stopEditing();
    bool editing() const;

    // What the player does, in this order: begins, changes the text, presses return, ends.
    void onBegin(std::function<void()> call) { began_ = std::move(call); }
    void onChange(std::function<void()> call) { changed_ = std::move(call); }
    void onReturn(std::function<void()> call) { returned_ = std::move(call); }
    void onEnd(std::function<void()> call) { ended_ = std::move(call); }

    void typed(const std::string& utf8) override;
    void pressed(Key key) override;
    void focusLost() override;

private:
    std::string text_;
    bool enabled_ = true;
    std::function<void()> began_, changed_, returned_, ended_;
};
