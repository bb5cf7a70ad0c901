/*
 * Builds a table with headings and stripes on top of RowList: init makes the heading band, and
 * showRows wraps the caller's fill to add the stripes. Band and rows share one container, so they
 * move together.
 */
#include "gui/velo/football/StripedList.h"

#include <algorithm>

#include "engine/scene/NineSlice.h"
#include "gui/velo/football/TeamsLine.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

constexpr const char* stripe = "img/football/line11.png";

std::shared_ptr<Node> band(const char* picture) {
    auto band = NineSlice::create(picture, {across(1280), Pictures::get(picture)->size.height});
    band->setAnchor(0, 0);
    return band;
}

}  // namespace

float screenScale() {
    return std::min(0.95f, across(0.95f));
}

void StripedList::init(float height, const std::vector<Heading>& headings, float headingScale) {
    RowList::init({across(1280), height}, Pictures::get(stripe)->size.height);
    header_ = band("img/football/line12.png");
    for (const auto& [text, x, font] : headings)
        addLabel(*header_, CFS(text), {x * size().width, header_->size().height / 2},
                 {.scale = headingScale, .color = markedYellow, .font = font});
    container()->add(header_);
    // Without this margin the band would lie over the first row.
    setMargin(header_->size().height, 0);
    showRows(0, {});
}

void StripedList::showRows(int count, std::function<void(Node& row, int index)> fill) {
    RowList::showRows(count, [fill = std::move(fill)](Node& row, int index) {
        // Added before fill runs, so that the stripe lies behind the row's content.
        if (index % 2 == 1) row.add(band(stripe));
        fill(row, index);
    });
    // The container's height can change with the number of rows, so the band is put back at its
    // top.
    header_->setPosition(0, container()->size().height - header_->size().height);
}
