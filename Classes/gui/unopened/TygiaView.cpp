/*
 * Shows the top-up rates in two independent ways. TygiaView puts in the page made by
 * createRatesPage, while source() offers a list of a single cell that holds a TygiaItem. That item
 * is built from a constant table of rows, each turned into a label or a rule by nodeOf.
 */
#include "gui/unopened/TygiaView.h"

#include "engine/scene/Label.h"
#include "gui/payment/TopUpPages.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"

namespace {

constexpr char heading[] = "fonts/normal_50.fnt", column[] = "fonts/normal_40.fnt",
               figures[] = "fonts/NotoSansLaoUI-Regular.ttf", smallPrint[] = "fonts/normal_30.fnt";
constexpr float figureSize = 24;

struct Row {
    Vec2 at;
    const char* text = nullptr;  // in the text table; none: a rule
    const char* font = nullptr;
    float scale = 1;
};
constexpr Row sheet[]{
    {{250, 1650}, "card", heading, 0.87f},
    {{130, 1600}},
    {{360, 1530}, "menh_gia", column, 0.75f},
    {{700, 1530}, "so_gold", column, 0.75f},
    {{550, 1300}, "menh_gia_the_cao", figures, 1.5f},
    {{250, 1000}, "tin_nhan", heading, 0.8f},
    {{130, 950}},
    {{360, 900}, "tin_nhan", column, 0.75f},
    {{700, 900}, "so_gold", column, 0.75f},
    {{550, 600}, "menh_gia_tin_nhan", figures, 1.5f},
    {{550, 200}, "nguyen_tac", smallPrint, 0.87f},
};

std::shared_ptr<Node> nodeOf(const Row& row) {
    // A row without a text becomes a thin blue bar. Only the TrueType font is given a size. It is
    // recognised by its pointer, so a row must name the constant figures, not repeat its path.
    if (!row.text) return ColorLayer::create({50, 130, 205}, {1100, 4});
    const auto label = Label::create(CFS(row.text), row.font, row.font == figures ? figureSize : 0);
    label->setAlign(Align::Left);
    label->setScale(row.scale);
    return label;
}

}  // namespace

void TygiaItem::init() {
    setSize({1000, 1500});
    for (const Row& row : sheet) put(*this, nodeOf(row), row.at);
}

void TygiaView::init() {
    add(createRatesPage({820, 500}, 250));
}

TableSource TygiaView::source() {
    // The item, 1500 high, is centred in 1900 and so starts at 200. Its top heading at 1650 thus
    // lies at 1850, still inside the cell.
    static constexpr Size cellSize{1000, 1900};
    return {.cellSize = [] { return cellSize; },
            .count = [] { return 1; },
            .cell =
                [](int) {
                    auto cell = TableCell::create();
                    put(*cell, make<TygiaItem>(), cellSize.middle())->setAnchor(0.5f, 0.5f);
                    return cell;
                }};
}
