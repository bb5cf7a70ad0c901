/*
 * Shows one dialog at a time over the screens, with up to three buttons or a picture. Requests go
 * through ask(), which refuses while a dialog is on show and otherwise posts build() to the
 * stage's inbox; meanwhile the caller sets kind_, owner_ and the cross on what it got back.
 * build() checks again and lays out the box, and open() puts the dialog into the scene under
 * shownTag, from when it counts as shown. Outcomes wait in a queue for each account.
 */
#include "util/DialogUtil.h"

#include <algorithm>
#include <utility>

#include "engine/base/Settings.h"
#include "engine/scene/NineSlice.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/LabelUtil.h"
#include "util/LoadingBarUtil.h"
#include "util/Screens.h"

namespace {

constexpr Size textBox{630, 320};
constexpr Size pictureBox{700, 600};

// Where buttons stand in the text's box, by how many there are.
constexpr struct {
    float gap, y;
    Vec2 anchor;
    bool rises;  // into the room that a short text leaves
} rows[]{{0, 40, {0.5f, 0}, true}, {30, 60, {0.5f, 0.5f}, true}, {15, 60, {0.5f, 0.5f}, false}};

DialogUtil::Call owned(Node* owner, DialogUtil::Call call) {
    // Without an owner the call is dropped; press() skips an empty one, so the button then just
    // closes the dialog.
    if (!owner || !call) return {};
    return whileAlive(owner, std::move(call));
}

// In the place of a dialog that has been asked for, until whoever holds this lets go.
std::shared_ptr<void> coverScreens() {
    const auto& scene = Stage::current().scene();
    if (!scene) return nullptr;
    const auto cover = OnTopObjectUtil::create();
    scene->add(cover, DialogUtil::shownZ);
    // The pointer is null, but its deleter still runs when the last copy goes, and takes the cover
    // away. The call posted in ask() holds a copy, so the cover stays until build() is over.
    return {nullptr, [cover](void*) { cover->remove(); }};
}

}  // namespace

// --- Requests

void DialogUtil::showMessageDialog(const std::string& text, Call onOk) {
    ask(text, {{CFS("ok"), std::move(onOk)}});
}

void DialogUtil::showMessageDialog(const std::string& text, Node* owner, Call onOk,
                                   const std::string& caption) {
    const auto dialog = ask(text, {{caption.empty() ? CFS("ok") : caption, owned(owner, std::move(onOk))}});
    if (dialog && owner) dialog->owner_ = owner->weak_from_this();
}

void DialogUtil::showConfirmDialog(const std::string& text, Node* owner, Call onOk, Call onCancel) {
    ask(text, {{CFS("ok"), owned(owner, std::move(onOk))},
               {CFS("label_cancel"), owned(owner, std::move(onCancel))}});
}

void DialogUtil::showSelectionDialog(const std::string& text, std::vector<Choice> choices) {
    select(text, std::move(choices));
}

void DialogUtil::showSelectionDialog(const std::string& text, Node* owner, std::vector<Choice> choices) {
    for (Choice& choice : choices) choice.pressed = owned(owner, std::move(choice.pressed));
    const auto dialog = select(text, std::move(choices));
    if (dialog && owner) dialog->owner_ = owner->weak_from_this();
}

std::shared_ptr<DialogUtil> DialogUtil::select(const std::string& text, std::vector<Choice> choices) {
    const bool refusable = choices.size() < 3;
    auto dialog = ask(text, std::move(choices));
    if (dialog) dialog->hasCross_ = refusable;
    return dialog;
}

void DialogUtil::showReconnectDialog(const std::string& text, Call onReconnect) {
    if (const auto dialog = ask(text, {{CFS("re_connect"), std::move(onReconnect)}}))
        dialog->kind_ = Kind::Reconnect;
}

void DialogUtil::showOutcome(const std::string& text) {
    const auto other = screen<DialogUtil>(shownTag);
    // A plain question gives way without its calls being run; a forced or reconnect dialog stays,
    // and the outcome waits.
    if (other && other->kind_ == Kind::Question) other->Node::remove();
    Outcomes::getInstance().add(text);
}

void DialogUtil::Outcomes::add(const std::string& text) {
    // An empty text is replaced here just as ask() does it, since isNext() compares the queue's
    // front with the dialog's final text.
    unread_[reader_].push_back(text.empty() ? CFS("loi_xay_ra") : text);
    show();
    if (!next_.running()) next_ = Stage::current().every(0, [this] { show(); });
}

void DialogUtil::Outcomes::accountChanged(int userId) {
    reader_ = userId;
    // An outcome's dialog goes without its button being pressed, so the text stays queued for its
    // account. The timer starts before show(), which stops it again if nothing waits.
    const auto dialog = screen<DialogUtil>(shownTag);
    if (dialog && dialog->kind_ == Kind::Outcome) dialog->Node::remove();
    next_ = Stage::current().every(0, [this] { show(); });
    show();
}

// Whenever nothing else is asked: a table that opens or a lost connection takes the dialog away.
void DialogUtil::Outcomes::show() {
    auto& unread = unread_[reader_];
    if (unread.empty()) return next_.stop();
    // The text leaves the queue only when the button is pressed; until then the timer keeps
    // asking. The button holds a reference to the queue, so that entry of unread_ must not be
    // erased meanwhile.
    if (const auto dialog = ask(unread.front(), {{CFS("ok"), [&unread] { unread.pop_front(); }}}))
        dialog->kind_ = Kind::Outcome;
}

bool DialogUtil::Outcomes::isNext(const std::string& text) const {
    const auto unread = unread_.find(reader_);
    return unread != unread_.end() && !unread->second.empty() && unread->second.front() == text;
}

void DialogUtil::forceMessageDialog(const std::string& text, Call onOk) {
    // Clears the way first: ask() gives null while a dialog is on show, and its result is used
    // unchecked.
    remove();
    ask(text, {{CFS("ok"), std::move(onOk)}})->kind_ = Kind::Forced;
}

std::shared_ptr<DialogUtil> DialogUtil::ask(const std::string& text, std::vector<Choice> choices,
                                            const std::string& pictureUrl) {
    if (isShown()) return nullptr;
    auto dialog = std::make_shared<DialogUtil>();
    dialog->text_ = text.empty() ? CFS("loi_xay_ra") : text;
    dialog->choices_ = std::move(choices);
    dialog->pictureUrl_ = pictureUrl;
    // A picture may take long, or never come: until then the screens are the player's.
    const auto cover = pictureUrl.empty() ? coverScreens() : nullptr;
    // Callers set kind_ and the rest after ask() returns, so build() must not run before that. The
    // posted call also keeps the dialog alive until then.
    Stage::current().inbox()->post([dialog, cover] { dialog->build(); });
    return dialog;
}

void DialogUtil::showImageDialog(const std::string& url, Choice choice, Call onClose) {
    if (const auto dialog = ask("", {std::move(choice)}, url)) {
        // buildAround() draws the cross in any case; the flag makes going back run refuse(), and
        // so onClose, instead of pressing the button.
        dialog->hasCross_ = true;
        dialog->refused_ = std::move(onClose);
    }
}

bool DialogUtil::isShown() {
    const auto& scene = Stage::current().scene();
    return scene && scene->child(shownTag);
}

void DialogUtil::remove() {
    if (const auto& scene = Stage::current().scene()) scene->removeTagged(shownTag);
}

void DialogUtil::removeOf(const Node& owner) {
    const auto dialog = screen<DialogUtil>(shownTag);
    if (dialog && dialog->owner_.lock().get() == &owner) dialog->Node::remove();
}

// --- The dialog itself

void DialogUtil::build() {
    // Another dialog may have opened since ask(): a forced one takes its place, any other gives
    // up.
    if (kind_ == Kind::Forced) remove();
    if (!Stage::current().scene() || isShown()) return;
    if (kind_ == Kind::Outcome && !Outcomes::getInstance().isNext(text_)) return;  // another account's
    if (kind_ == Kind::Forced || kind_ == Kind::Reconnect)
        LoadingBarUtil::close();  // it would hide the only way on
    if (!pictureUrl_.empty()) {
        const auto self = std::static_pointer_cast<DialogUtil>(shared_from_this());  // nobody else holds it
        return ImageUrlLoaderUtil::createAsyncWithUrl(
            pictureUrl_, this, [self](const PicturePtr& picture) { self->buildAround(picture); });
    }
    init();
    const auto box = NineSlice::create("img/dialog.png", textBox);
    const auto label = Texts::getInstance().label(text_);
    label->setPosition(textBox.middle() + Vec2{0, 50});
    box->add(label);

    // Needs one to three choices: with none the index would wrap round, with four it would pass
    // the end.
    const auto& row = rows[choices_.size() - 1];
    // An eighth of the height the text leaves: a label 160 high gives 20, so two buttons stand at
    // 80, while three stay at 60.
    const float room = std::max(0.f, textBox.height - label->size().height) / 8;
    for (std::size_t i = 0; i < choices_.size(); ++i) {
        const auto button = addButton(*box, i);
        // Counted from the middle: -0.5 and 0.5 for two, -1, 0 and 1 for three. Two buttons 200
        // wide, with their gap of 30, stand at 200 and 430.
        const float place = static_cast<float>(i) - static_cast<float>(choices_.size() - 1) / 2;
        button->setAnchor(row.anchor);
        button->setPosition(textBox.width / 2 + place * (button->size().width + row.gap),
                            row.y + (row.rises ? room : 0));
    }
    if (hasCross_) addCross(*box);
    if (kind_ == Kind::Reconnect) Stage::current().settings().set("clickReconnectVelo", true);
    open(box, 1.1f);
}

void DialogUtil::buildAround(const PicturePtr& picture) {
    init();
    const auto box = NineSlice::create("img/dialog.png", pictureBox);
    const auto shown = Sprite::create(picture);
    const Size natural = shown->size();
    // Shrinks but never enlarges: 1400 by 600 gives the least of 1, 0.5 and 0.9, so it is shown
    // 700 by 300.
    shown->setScale(std::min({1.f, pictureBox.width / natural.width, 540 / natural.height}));
    shown->setPosition(pictureBox.width / 2, pictureBox.height * 0.55f);
    box->add(shown);
    const auto button = addButton(*box, 0);
    button->setAnchor(0.5f, 0);
    button->setPosition(pictureBox.width / 2, 20);
    addCross(*box);
    open(box, 1.2f);
}

std::shared_ptr<Button> DialogUtil::addButton(Node& box, std::size_t choice) {
    auto button = ButtonUtil::createButtonWithImage("img/button/btn1.png", [this, choice] { press(choice); });
    addCaption(*button, choices_[choice].caption);
    box.add(button);
    return button;
}

void DialogUtil::addCross(Node& box) {
    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { refuse(); });
    cross->setScale(0.8f);
    cross->setPosition(box.size().width - 5, box.size().height - 5);
    box.add(cross);
}

void DialogUtil::open(const std::shared_ptr<Node>& box, float top) {
    dim(120, 0.3);
    openBoard(box, 0.5f, top);
    onBack({.released = [this] { takeWayOut(); }});
    Stage::current().scene()->add(shared_from_this(), shownZ, shownTag);
}

void DialogUtil::press(std::size_t choice) {
    // The call may take the dialog off the scene; keep stops it from being destroyed while this
    // still runs. Until it is removed it counts as shown, so an ask() within the call is refused.
    const auto keep = shared_from_this();
    if (choices_[choice].pressed) choices_[choice].pressed();
    Node::remove();
}

void DialogUtil::refuse() {
    const auto keep = shared_from_this();
    if (refused_) refused_();
    Node::remove();
}

void DialogUtil::takeWayOut() {
    // Three choices without a cross match neither branch, so going back does nothing and the
    // player must press a button.
    if (hasCross_)
        refuse();
    else if (choices_.size() < std::size(rows))  // the only one, or the cancelling one
        press(choices_.size() - 1);
}

std::shared_ptr<Label> DialogUtil::Texts::label(const std::string& text) {
    constexpr std::size_t most = 32;
    const auto known =
        std::find_if(last_.begin(), last_.end(), [&](auto& label) { return label->text() == text; });
    if (known != last_.end()) {
        // The list runs from the latest used to the oldest. The label may still hang in an earlier
        // dialog, so it is taken out before a new box gets it.
        last_.splice(last_.begin(), last_, known);
        last_.front()->remove();
        return last_.front();
    }
    auto label = smallLabel(text);
    label->setWrapWidth(860);
    label->setAlign(Align::Center);
    // Measured after the wrap width is set, since that decides the height: a label 352 high gets a
    // scale of at most 0.5.
    label->setScale(std::min(label->scale(), 176 / label->size().height));  // above the buttons
    last_.push_front(label);
    if (last_.size() > most) last_.pop_back();
    return label;
}
