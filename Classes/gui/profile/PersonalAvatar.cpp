#include "gui/profile/PersonalAvatar.h"

#include "config/Avatars.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/ListView.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/ProgressUtil.h"

namespace {

constexpr int columns = 15;
constexpr Size columnSize{220, 450};
constexpr float heights[]{340, 120};  // in a column
constexpr auto standIn = "img/default_avatar.png";

void choose(int avatar) {
    ProgressUtil::show(Wait::Avatar);
    GameManager::getInstance().pendingAvatar = avatar;
    SocketZq::getInstance().sendService({{"evt", "changea"}, {"A", avatar}});
}

WantedPicture addAvatar(Node& column, int avatar, float y) {
    const auto picture = WebPicture::create(standIn);
    const auto button = Button::create(picture);
    button->onClick([avatar] { choose(avatar); });
    button->setPosition(columnSize.width / 2, y);
    column.add(button);
    return {picture, Util::buildAvatar(avatar)};
}

}  // namespace

void PersonalAvatar::init() {
    const auto list =
        ListView::create({Stage::current().size().width, columnSize.height}, Scroll::Horizontal);
    list->setPosition(0, 50);
    list->setBar(Color::white);
    add(list);

    std::vector<WantedPicture> pictures;
    for (int i = 0; i < columns; ++i) {
        const auto column = Node::create();
        column->setSize(columnSize);
        // The count of pictures so far is the avatar's number, so column i holds 2i at height 340
        // and 2i + 1 at height 120; fifteen columns give 0 to 29. Reordering or adding heights
        // changes which avatar a button asks for.
        for (const float y : heights)
            pictures.push_back(addAvatar(*column, static_cast<int>(pictures.size()), y));
        list->addRow(column);
    }
    loadInTurn(std::move(pictures));
}
