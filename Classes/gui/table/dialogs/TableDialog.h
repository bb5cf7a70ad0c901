#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/table/dialogs/TableOffer.h"
#include "util/Json.h"
#include "util/OnTopObjectUtil.h"

class CheckBox;
class Label;
class Settings;

// What the two dialogs for a table's terms share: the row of modes, and all that follows a choice.
class TableDialog : public OnTopObjectUtil {
protected:
    using Boxes = std::vector<std::shared_ptr<CheckBox>>;
    static constexpr int stakesToSitDown = 10;

    void init(const std::vector<CreateTableStruct>& serverList);

    // --- Parts, on the sheet. `line` is the left end of a row that is 1280 wide.
    void addModes(Vec2 line, const TableOffer::Modes& modes);
    std::shared_ptr<CheckBox> addBox(Vec2 place, bool ticksWhilePressed = false);
    std::shared_ptr<Label> addText(const std::string& text, Vec2 place, float anchor);
    static void makeRadio(const Boxes& boxes);  // exactly one is selected, at first the first
    static std::size_t selectedOf(const Boxes& boxes);

    // Asks for a new table, or for new terms of the open one, if he has so many stakes.
    void confirm(const TableOffer::Stake& stake, int seats, int stakesNeeded);
    void onCancel();
    virtual void storeOptions(Settings&) const {}    // the request for a new table takes them from there
    virtual void addOptions(json::Object&) const {}  // to a "setting"

    TableOffer offer_;
    bool changeMode_ = false;
    std::shared_ptr<Node> sheet_;  // what springs open; all the rest is on it

private:
    void refuse();

    Boxes modeBoxes_;
};
