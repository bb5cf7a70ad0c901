/*
 * Takes typed text into a field and shows it with a caret, a placeholder and scrolling. typed
 * filters what comes in and pressed handles the keys; they change the text through replace and the
 * caret through moveCaret. All of these end in show, which sets the label, caret and positions
 * from text_, composing_ and caret_. edit asks for the focus, stopEditing gives it up, and
 * editing_ ends in focusLost.
 */
#include "engine/widgets/EditBox.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/base/Utf8.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Stage.h"

namespace {

constexpr float sideMargin = 14, topMargin = 6;
constexpr float caretWidth = 2;
constexpr double blinkTime = 0.5;

// Shows what hangs in it inside its box only.
class Pane : public Node {
    void drawBranch(Canvas& canvas) override {
        canvas.push({look().place, size()});
        Node::drawBranch(canvas);
        canvas.pop();
    }
};

void tell(const std::function<void()>& call) {
    if (const auto kept = call) kept();  // it may put another in its place
}

// Among its siblings, round and round, that can be written in; itself when there is no other.
EditBox& boxAfter(EditBox& box) {
    std::vector<EditBox*> boxes;
    for (const auto& sibling : box.parent()->children())
        if (auto* other = dynamic_cast<EditBox*>(sibling.get());
            other && other->visible() && other->enabled())
            boxes.push_back(other);
    // Of three boxes the last has place 2, and (2 + 1) % 3 = 0 leads back to the first.
    const auto place = static_cast<std::size_t>(std::ranges::find(boxes, &box) - boxes.begin());
    return *boxes[(place + 1) % boxes.size()];
}

}  // namespace

void EditBox::init(Size size, const std::string& background) {
    setSize(size);
    setAnchor(0.5f, 0.5f);
    setQuick();
    const auto face = NineSlice::create(background, size);
    face->setPosition(size.middle());
    add(face);

    pane_ = make<Pane>();
    pane_->setPosition(sideMargin, 0);
    // A field 300 wide leaves 300 - 2 * 14 = 272 for the text.
    pane_->setSize({size.width - 2 * sideMargin, size.height});
    pane_->setName("pane");
    add(pane_);
    placeholder_ = Label::create("", font_, 32);
    placeholder_->setColor(Color::grey);
    label_ = Label::create("", font_, 32);
    caretMark_ = ColorLayer::create(Color::white, {caretWidth, 0});
    caretMark_->setName("caret");
    // All hang by the lower left corner, which is what show reckons with.
    for (const std::shared_ptr<Node>& node :
         {std::shared_ptr<Node>(placeholder_), std::shared_ptr<Node>(label_), caretMark_}) {
        node->setAnchor(0, 0);
        pane_->add(node);
    }
    show();

    // Editing starts when the touch ends on the field, so a finger that slides off changes
    // nothing.
    onTouch({.began = [this](const Touch& touch) { return enabled_ && contains(touch.point); },
             .ended =
                 [this](const Touch& touch) {
                     if (enabled_ && contains(touch.point)) touched(touch.point);
                 }});
}

// --- Settings

std::string EditBox::text() const {
    return utf8::encode(text_);
}

void EditBox::setText(const std::string& text) {
    text_ = utf8::decode(text);
    composing_.clear();
    // show inserts at the caret, and that throws beyond the end of the text, so the caret must
    // follow a shorter one.
    caret_ = text_.size();
    scrolled_ = {};
    show();
}

void EditBox::setPlaceholder(const std::string& text) {
    placeholder_->setText(text);
    show();
}

void EditBox::setKind(Kind kind) {
    kind_ = kind;
    // Only Lines wraps; with 0 a line runs on and is scrolled instead.
    const float width = kind == Kind::Lines ? pane_->size().width : 0;
    label_->setWrapWidth(width);
    placeholder_->setWrapWidth(width);
    show();
}

void EditBox::setFont(const std::string& font, float size) {
    font_ = font;
    label_->setFont(font, size);
    placeholder_->setFont(font, size);
    show();
}

void EditBox::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) stopEditing();
}

// --- Focus

void EditBox::edit() {
    if (editing_ || !enabled_ || !onStage()) return;
    editing_ = true;
    caret_ = text_.size();
    Stage::current().input().focus(std::static_pointer_cast<EditBox>(shared_from_this()));
    // Flips the caret until focusLost stops it. show turns it on again at each change, so it is
    // seen while one types.
    blinking_ = caretMark_->every(blinkTime, [this] { caretMark_->setVisible(!caretMark_->visible()); });
    show();
    tell(began_);
}

void EditBox::touched(Vec2 point) {
    edit();
    // The label also holds the letters being composed; while there are some, its places don't
    // match those in text_.
    if (editing_ && composing_.empty()) moveCaret(label_->layout().codeAt(label_->fromScene(point)));
}

void EditBox::stopEditing() {
    if (editing_) Stage::current().input().focus({});
}

void EditBox::focusLost() {
    editing_ = false;
    composing_.clear();
    scrolled_ = {};
    blinking_.stop();
    show();
    tell(ended_);
}

std::optional<Rect> EditBox::place() const {
    if (!onStage() || !shown()) return std::nullopt;
    // In a mirrored node the corners change sides, so the smaller values make the origin.
    const Vec2 a = toScene({0, 0}), b = toScene({size().width, size().height});
    return Rect{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// --- Keyboard

void EditBox::typed(const std::string& utf8) {
    composing_.clear();
    std::u32string fits;
    for (char32_t code : utf8::decode(utf8)) {
        // Counts codes, marks included: with a limit of 10 and 8 in the text, two more go in and
        // the rest is dropped.
        if (longest_ > 0 && text_.size() + fits.size() >= static_cast<std::size_t>(longest_)) break;
        // Comes before the test for control codes, which would drop the line break; for Number the
        // blank still falls to the test for digits.
        if (code == '\n' && kind_ != Kind::Lines) code = ' ';
        if ((code < ' ' && code != '\n') || code == 0x7f) continue;
        if (kind_ == Kind::Number && (code < '0' || code > '9')) continue;
        fits += code;
    }
    // Even with nothing to add, the composed letters must leave the label; the change handler
    // isn't told.
    if (fits.empty())
        show();
    else
        replace(caret_, 0, fits);
}

void EditBox::composing(const std::string& utf8) {
    composing_ = utf8::decode(utf8);
    show();
}

void EditBox::pressed(Key key) {
    const float line = label_->lineHeight();
    switch (key) {
        case Key::Back:
            return stopEditing();
        case Key::Return:
            if (kind_ == Kind::Lines) return Stage::current().input().typed("\n");
            tell(returned_);
            if (!goesOn_) stopEditing();
            return;
        case Key::Tab:
            // A box without another to go to gets itself, and edit returns at once.
            return boxAfter(*this).edit();
        case Key::Erase:  // a tone or a vowel sign goes alone, as it was typed
            if (caret_ > 0) replace(caret_ - 1, 1, {});
            return;
        // Takes the letter together with its marks; left alone, they would join the letter before.
        case Key::Delete:
            if (caret_ < text_.size()) replace(caret_, utf8::letterLength(text_, caret_), {});
            return;
        case Key::Left: {
            std::size_t to = caret_;
            // Steps over marks to the letter that carries them: with a letter and two marks before
            // a caret at 3, to goes 2, 1, 0.
            while (to > 0 && utf8::isMark(text_[--to])) {
            }
            return moveCaret(to);
        }
        case Key::Right:
            return moveCaret(caret_ < text_.size() ? caret_ + utf8::letterLength(text_, caret_) : caret_);
        case Key::Up:
            return moveCaret(beside({0, line}));
        case Key::Down:
            return moveCaret(beside({0, -line}));
        case Key::Home:
            // Aims far past the edge on the same line, where the nearest place is the line's
            // beginning.
            return moveCaret(beside({-size().width * 100, 0}));
        case Key::End:
            return moveCaret(beside({size().width * 100, 0}));
    }
}

// from must lie within the text. The handler is told last, so it finds text and caret already
// changed.
void EditBox::replace(std::size_t from, std::size_t length, const std::u32string& by) {
    text_.replace(from, length, by);
    caret_ = from + by.size();
    show();
    tell(textChanged_);
}

void EditBox::moveCaret(std::size_t to) {
    caret_ = std::min(to, text_.size());
    show();
}

std::size_t EditBox::beside(Vec2 way) const {
    const TextLayout& layout = label_->layout();
    // The pen is at the foot of the line; half a line up aims at its middle, so that one line more
    // or less hits the middle of the next.
    return layout.codeAt(layout.penBefore(caret_) + Vec2{0, label_->lineHeight() / 2} + way);
}

// --- What is seen

void EditBox::show() {
    std::u32string shown = text_;
    shown.insert(caret_, composing_);
    // One dot for each code, so places in the label still match those in the text.
    if (kind_ == Kind::Masked) shown.assign(shown.size(), U'•');
    label_->setText(utf8::encode(shown));
    placeholder_->setVisible(shown.empty());
    caretMark_->setVisible(editing_);
    caretMark_->setColor(label_->color());
    caretMark_->setSize({caretWidth, label_->lineHeight()});

    // One line stands in the middle, several from the top down; the text moves where the caret would leave.
    const Size room = pane_->size();
    // In a room of 60 a line of 40 gets its top at 50, with 10 left on either side.
    const float line = label_->lineHeight(),
                top = kind_ == Kind::Lines ? room.height - topMargin : (room.height + line) / 2;
    placeholder_->setPosition(0, top - placeholder_->size().height);
    const Vec2 corner{0, top - label_->size().height};
    const Vec2 caret = corner + label_->layout().penBefore(caret_ + composing_.size());
    if (editing_) {
        // Moves no further than needed. In a room of 100 a caret at 150 gives 100 - 2 - 150 = -52
        // and is seen at 98; going back to 30 gives -30, and it is seen at 0.
        scrolled_.x = std::max(-caret.x, std::min(scrolled_.x, room.width - caretWidth - caret.x));
        if (kind_ == Kind::Lines)
            scrolled_.y = std::max(-caret.y, std::min(scrolled_.y, room.height - line - caret.y));
    }
    label_->setPosition(corner + scrolled_);
    caretMark_->setPosition(caret + scrolled_);
}
