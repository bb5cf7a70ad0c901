#pragma once

#include <memory>

#include "gui/table/dialogs/TableDialog.h"

class Button;
class Slider;

// Where a player chooses stake, seats and options of a new table of the current game; or, as its host, new
// ones for the table he sits at.
class CreateTableNew : public TableDialog {
public:
    static std::shared_ptr<CreateTableNew> create() { return make<CreateTableNew>(); }
    void init();
    void loadViewChange();  // before it is shown: for the open table, whose seats stay as they are

private:
    Vec2 at(float x, float y) const;
    void addStakeRow();
    void addSeatRow();
    void addSwitches();
    void addPoints();

    const TableOffer::Stake& chosenStake() const;
    void onConfirm();
    void choose(TableOptions& options) const override;
    void addOptions(json::Object& setting, const TableOptions& options) const override;

    std::shared_ptr<Node> stakeGroup_, playerGroup_;
    std::shared_ptr<Slider> stakeSlider_, playerSlider_;
    std::shared_ptr<Label> titleLabel_, okLabel_;
    std::shared_ptr<Button> confirmButton_;
    std::shared_ptr<CheckBox> typeBox_, guideBox_, failBox_;
    Boxes pointBoxes_;
};
