#include "util/MultiRowTableViewUtil.h"

std::shared_ptr<MultiRowTableViewUtil> MultiRowTableViewUtil::create(TableSource source, Size view) {
    auto grid = make<MultiRowTableViewUtil>(view, Scroll::Horizontal);
    grid->setSource(std::move(source));
    grid->setTopDown(true);
    grid->setLines(0);
    grid->setAhead(true);
    grid->setTapReach(90);  // fingers on a telephone stray; the content follows them all the same
    return grid;
}

void MultiRowTableViewUtil::touched(Vec2 inContainer) {
    touchPoint_ = inContainer + offset();
    TableView::touched(inContainer);
}
