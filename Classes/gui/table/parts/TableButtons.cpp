/*
 * Creates a table's common buttons and puts them in the corners, the middle or at the places
 * given. The constructor places settings before chat, because chat is measured from it. The order
 * of the places also numbers the invite buttons for showInvites.
 */
#include "gui/table/parts/TableButtons.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "util/ButtonUtil.h"
#include "util/Layout.h"

namespace {

constexpr float margin = 20;  // between a corner's button and the edges

// Both measures are parts of the button's size. For one of 60 by 60, {2.3, 1.3} gives a plate of
// 138 by 78, and a middle of 1.03 lies at 61.8, so the plate reaches out to the right, under the
// neighbour.
void addPlate(Button& button, Size parts, Vec2 middle) {
    const auto [width, height] = button.size();
    const auto plate =
        NineSlice::create("img/ombrel_bg_popup_setting.png", {parts.width * width, parts.height * height});
    plate->setPosition(middle.x * width, middle.y * height);
    button.add(plate, -1);
}

}  // namespace

TableButtons::TableButtons(Node& table, const Look& look, const std::vector<Vec2>& places) {
    const Size window = Stage::current().size();
    const auto add = [&table](const char* picture, int z) {
        const auto button = ButtonUtil::createButtonWithImage(picture, {});
        table.add(button, z);
        return button;
    };
    // Along the upper edge, from `edge` on to the right (1) or to the left (-1).
    const auto addOnTop = [&](const Face& face, float edge, float way) {
        // Scaled before it is measured, or the margin would be wrong. A button 60 wide that starts
        // at 1260 and goes left gets its middle at 1230.
        const auto button = add(face.picture, look.z);
        button->setScale(across(1));
        const Vec2 half = button->boundingBox().size().middle();
        button->setPosition(face.at.value_or(Vec2{edge + way * half.x, window.height - margin - half.y}));
        return button;
    };
    const auto addInMiddle = [&](const Face& face) {
        const auto button = add(face.picture, look.z);
        button->setPosition(face.at.value_or(window.middle()));
        return button;
    };

    back = addOnTop(look.back, margin, 1);
    settings = addOnTop(look.settings, window.width - margin, -1);
    chat = addOnTop(look.chat, settings->boundingBox().x - 5, -1);
    settings->setZ(look.z + 1);  // it stands on the chat button's plate
    if (look.backPlate) addPlate(*back, {1.3f, 1.3f}, {.5f, .5f});
    if (look.chatPlate) addPlate(*chat, {2.3f, 1.3f}, {1.03f, .5f});
    ready = addInMiddle(look.ready);
    start = addInMiddle(look.start);
    for (const Vec2 place : places) invites.emplace_back(add(look.invite, 0))->setPosition(place);
}

// Each button is visible if its index is in the list; repeated or unknown numbers do no harm.
void TableButtons::showInvites(const std::vector<int>& places) const {
    for (int place = 0; const auto& invite : invites)
        invite->setVisible(std::ranges::count(places, place++) > 0);
}
