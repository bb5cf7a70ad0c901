#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/table/dialogs/TableOffer.h"
#include "util/OnTopObjectUtil.h"

class Button;
class CheckBox;
class Label;
class Slider;

// Where a player chooses stake, seats and options of a new table of the current game; or, as its host, new
// ones for the table he sits at.
class CreateTableNew : public OnTopObjectUtil {
public:
    static std::shared_ptr<CreateTableNew> create() { return make<CreateTableNew>(); }
    void init();
    void loadViewChange();  // before it is shown: for the open table, whose seats stay as they are

private:
    using Boxes = std::vector<std::shared_ptr<CheckBox>>;

    Vec2 at(float x, float y) const;
    void addStakeRow();
    void addSeatRow();
    void addSwitches();
    void addModes();
    void addPoints();
    std::shared_ptr<CheckBox> addBox(Vec2 place, const std::string& pressed = {});
    std::shared_ptr<Label> addText(const std::string& text, Vec2 place, float anchor);

    const TableOffer::Stake& chosenStake() const;
    std::int64_t chosenPoints() const;
    void onConfirm();
    void onCancel();
    void storeOptions() const;
    void sendSetting() const;
    void refuse();

    TableOffer offer_;
    bool changeMode_ = false;
    std::shared_ptr<Node> sheet_;  // as large as the window; all the rest is on it
    std::shared_ptr<Node> stakeGroup_, playerGroup_;
    std::shared_ptr<Slider> stakeSlider_, playerSlider_;
    std::shared_ptr<Label> titleLabel_, okLabel_;
    std::shared_ptr<Button> confirmButton_;
    std::shared_ptr<CheckBox> typeBox_, guideBox_, failBox_;
    Boxes modeBoxes_, pointBoxes_;
};
