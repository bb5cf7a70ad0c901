/*
 * Keeps the lines said at the table and draws them through a few reused rows. append() stores the
 * line with the local time and redraws if the list is on the stage; lines that come while it is
 * away appear with the next showNewest().
 */
#include "gui/chat/ChatHistory.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"
#include "gui/chat/Emoticons.h"
#include "state/GameManager.h"
#include "util/Cells.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr float rowHeight = 50;
constexpr std::size_t longestLine = 600;  // bytes: lines don't wrap, and no window is wider than this

std::string written(const ChatHistory::Line& line) {
    if (line.text.empty() && line.emoticon == 0) return "";
    // A stamp takes 22 characters and the closing null, so 64 bytes are ample.
    char stamp[64];
    std::strftime(stamp, sizeof stamp, "[%d/%m/%Y-%H:%M:%S] ", &line.time);
    return StringUtil::oneLine(StringUtil::cutString(stamp + line.name + ": " + line.text, longestLine));
}

class Row : public TableCell {
public:
    void init() {
        label_ = addLabel(*this, "", {10, 0}, {.scale = 0.8f, .anchor = {}, .font = "fonts/normal_30.fnt"});
    }

    void show(const ChatHistory::Line& line) {
        label_->setText(written(line));
        label_->setColor(line.name == GameManager::getInstance().user.name ? Color::yellow : Color::white);
        // A row is used again for other lines, so the old icon must go before the early return.
        removeTagged(iconTag);
        if (line.emoticon == 0) return;
        const auto icon = Sprite::fromFrame(emoticons::still(line.emoticon));
        icon->setScale(0.5f);
        // Placed from the width of the text just set, so it stands at the end of the name.
        icon->setPosition(label_->position() + Vec2{label_->size().width - 30, 20});
        icon->run(forever(animate(emoticons::code(line.emoticon))));
        add(icon, 0, iconTag);
    }

private:
    static constexpr int iconTag = 123;
    std::shared_ptr<Label> label_;
};

}  // namespace

void ChatHistory::init(Size view) {
    TableView::init(view);
    setTopDown(true);
    setBar(Color::white);
    setSource({.cellSize =
                   [view] {
                       return Size{view.width, rowHeight};
                   },
               .count = [this] { return static_cast<int>(lines_.size()); },
               .cell =
                   [this](int index) {
                       const auto row = spareOrNew<Row>(*this);
                       row->show(lines_[index]);
                       return row;
                   }});
}

void ChatHistory::append(const std::string& name, const std::string& text, int emoticon) {
    lines_.push_back({Stage::current().localTime(), name, text, emoticon});
    if (onStage()) showNewest();
}

void ChatHistory::clear() {
    lines_.clear();
    // Needed even off the stage: rows read lines_ by index, and those lines are gone.
    reload();
}

void ChatHistory::showNewest() {
    // The end is known only after the new line has been counted.
    reload();
    scrollToEnd(0.5);
}
