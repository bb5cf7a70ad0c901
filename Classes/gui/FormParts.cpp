/*
 * Creates a text field and a send button with fixed pictures and hangs each in the form it is
 * given, handing it back so that the caller can read or change it later.
 */
#include "gui/FormParts.h"

#include "util/ButtonUtil.h"
#include "util/LabelUtil.h"

std::shared_ptr<EditBox> FormParts::addField(Node& form, const Field& field, const Caption& caption) {
    const auto box = EditBox::create(field.size, "img/edit_box.png");
    box->setAnchor(field.anchor);
    box->setPosition(field.at);
    box->setFontSize(35);
    box->setKind(field.kind);
    box->setLongest(field.longest);
    box->setPlaceholder(field.placeholder);
    form.add(box);
    if (caption.text.empty()) return box;

    const auto label = smallLabel(caption.text);
    const Rect place = box->boundingBox();
    // The caption is the field's child, so its form position is made relative to the field's lower
    // left corner. A field at {620, 410}, 350 wide and anchored at its lower middle, has that
    // corner at {445, 410}; a caption at {166, 425} then goes to {-279, 15}.
    label->setScale(caption.scale);
    label->setAnchor(caption.anchor);
    label->setPosition(caption.at - Vec2{place.x, place.y});
    box->add(label);
    return box;
}

std::shared_ptr<Button> FormParts::addButton(Node& form, const std::string& caption, Vec2 centre,
                                             std::function<void()> onClick) {
    const auto button = ButtonUtil::createButtonWithImage("img/button/btn1.png", std::move(onClick));
    button->setPosition(centre);
    addCaption(*button, caption, 0.7f);
    form.add(button);
    return button;
}
