/*
 * Builds one cell for each emoticon, numbered from 1, and reports the code of the one that is
 * touched. The icons are kept so that runEmoActions() can set them moving later.
 */
#include "gui/chat/ChatItemEmoTable.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"
#include "gui/chat/Emoticons.h"
#include "platform/HostBridge.h"

namespace {

constexpr Size plainCell{122, 140};

// The window ends in the middle of a cell, which tells that there is more.
float cellWidth(float window) {
    for (float whole = 5; whole <= emoticons::count; ++whole)
        if (whole * plainCell.width <= window && window <= (whole + 1) * plainCell.width)
            return window / (whole + 0.5f);
    return plainCell.width;
}

}  // namespace

void ChatItemEmoTable::init(std::function<void(const std::string&)> picked) {
    const float window = Stage::current().size().width;
    ListView::init({window, plainCell.height}, Scroll::Horizontal);
    setBar(Color::white);
    // Rows count from 0, emoticons from 1.
    onSelect([picked](int index) { picked(emoticons::code(index + 1)); });
    for (int number = 1; number <= emoticons::count; ++number) {
        const auto cell = Node::create();
        cell->setSize({cellWidth(window), plainCell.height});
        icons_.push_back(Sprite::fromFrame(emoticons::still(number)));
        icons_.back()->setPosition(cell->size().middle());
        cell->add(icons_.back());
        addRow(cell);
    }
}

void ChatItemEmoTable::runEmoActions() {
    // On a weak device the still pictures remain.
    if (!HostBridge::getInstance().checkDeviceCompatibleForFX()) return;
    int number = 0;
    for (const auto& icon : icons_) icon->run(forever(animate(emoticons::code(++number))));
}
