#pragma once

#include <memory>

#include "gui/table/dialogs/TableDialog.h"
#include "gui/unopened/NumberStrip.h"

// The older dialog for a table's terms, with strips in place of sliders. It knows only the game's own stakes,
// and one stake is gold enough for it. Nothing opens it.
class CreateTableView : public TableDialog {
public:
    static std::shared_ptr<CreateTableView> create() { return make<CreateTableView>(); }
    void init();
    void loadViewChange();  // for the open table: its seats show, but stay as they are

    std::shared_ptr<NumberStrip> betList, playerList;
    std::int64_t getBet() const { return offer_.stakes.at(betList->chosen()).amount; }
    int getNum() const { return playerList->chosen() + TableOffer::fewestSeats; }

private:
    void onTouchItem();

    std::shared_ptr<Label> titleLabel_;
};
