#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"

// What the forms of the screens above the lobby are made of. All places are in the form.
//     phone_ = FormParts::addField(*this, {.at = {620, 410}, .kind = EditBox::Kind::Number, .longest = 20},
//                                  {.text = CFS("phone_number"), .at = {166, 425}});
//     FormParts::addButton(*this, CFS("update"), {905, 400}, [this] { onUpdate(); });
namespace FormParts {

struct Field {
    Vec2 at;
    Size size{350, 60};
    Vec2 anchor{0.5f, 0};  // the middle of its lower edge
    EditBox::Kind kind = EditBox::Kind::Text;
    int longest = 50;  // letters
    std::string placeholder = {};
};

struct Caption {
    std::string text = {};
    Vec2 at = {};
    Vec2 anchor = {};  // its lower left corner
    float scale = 0.67f;
};

// The caption hangs in the field, and is shown and hidden with it.
std::shared_ptr<EditBox> addField(Node& form, const Field& field, const Caption& caption = {});

// The button that sends a form off. It makes no sound of its own.
std::shared_ptr<Button> addButton(Node& form, const std::string& caption, Vec2 centre,
                                  std::function<void()> onClick);

}  // namespace FormParts
