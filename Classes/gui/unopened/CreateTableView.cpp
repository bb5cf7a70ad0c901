/*
 * Lays out the dialog from the terms in offer_ and hands the chosen stake and seat count to
 * confirm. The two strips hold only indices, which getBet and getNum turn back into an amount and
 * a number of seats. Each touch on the stakes decides anew which seat counts are allowed.
 */
#include "gui/unopened/CreateTableView.h"

#include "config/ConfigManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {
constexpr Size panel{950, 500};
}

void CreateTableView::init() {
    TableDialog::init({});
    dim(100);
    sheet_ = NineSlice::create("img/dialog.png", panel);
    // A game with several modes needs a row at the bottom, so the title moves up by 25 and the
    // strips by 30.
    const bool hasModes = offer_.terms.modes != TableTerms::OneMode;
    titleLabel_ = addLabel(*sheet_, CFS("label_create_table"), {panel.width / 2, hasModes ? 475.f : 450.f},
                           {.scale = 0.8f, .anchor = {0.5f, 1}});

    const auto addStrip = [&](const std::string& caption, float scale, float y,
                              std::vector<std::string> labels, int chosen) {
        const Vec2 at{20, hasModes ? y + 30 : y};
        addLabel(*sheet_, caption, at, {.scale = scale, .width = 180, .anchor = {}});
        return put(*sheet_, make<NumberStrip>(std::move(labels), chosen), at + Vec2{185, -25});
    };
    std::vector<std::string> stakes, seats;
    for (const TableOffer::Stake& stake : offer_.stakes) stakes.push_back(stake.text);
    // Index 0 stands for fewestSeats: if that were 2 and maxPlayers 4, the strip would show 2, 3,
    // 4 and begin at index 2, the full table.
    for (int count = TableOffer::fewestSeats; count <= offer_.maxPlayers; ++count)
        seats.push_back(std::to_string(count));
    betList = addStrip(CFS("label_bet"), 0.75f, 300, stakes, 0);
    playerList =
        addStrip(CFS("label_number_player"), 0.7f, 190, seats, offer_.maxPlayers - TableOffer::fewestSeats);
    betList->onTouchItem = [this] { onTouchItem(); };
    // Applies the limit of the first stake before anyone touches the strip. It needs both strips,
    // and at least one stake in the offer.
    onTouchItem();

    if (hasModes) {
        addLabel(*sheet_, CFS("mode_game"), {20, 140}, {.scale = 0.7f, .anchor = {}});
        addModes({0, 140}, 0.45f, 0.6f);
    }

    const auto addButton = [this](const std::string& caption, float side, std::function<void()> pressed) {
        const auto button = ButtonUtil::createButtonWithImage("img/button/btn1.png", std::move(pressed));
        addCaption(*button, caption, 0.75f);
        // Side is 1 or -1; each button keeps 35 from the middle, which leaves a gap of 70 between
        // them.
        put(*sheet_, button, {panel.width / 2 + side * (button->size().width / 2 + 35), 30})
            ->setAnchor(0.5f, 0);
    };
    addButton(CFS("ok"), 1, [this] { confirm(offer_.stakes.at(betList->chosen()), getNum(), 1); });
    addButton(CFS("label_cancel"), -1, [this] { onCancel(); });
    openBoard(sheet_);
}

// Call it after init, which makes the title and the strip it changes.
void CreateTableView::loadViewChange() {
    changeMode_ = true;
    titleLabel_->setText(CFS("setting_change"));
    playerList->setTouchable(false);
}

void CreateTableView::onTouchItem() {
    // Below the limit only the last entry, the full table, can be chosen. A higher stake later
    // frees the others but leaves the choice where it was moved.
    playerList->dimBelow(getBet() < offer_.terms.fullTablesBelow ? offer_.maxPlayers - TableOffer::fewestSeats
                                                                 : 0);
}
