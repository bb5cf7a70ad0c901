#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/table/dialogs/TableOffer.h"
#include "util/Json.h"
#include "util/OnTopObjectUtil.h"

class CheckBox;
class Label;
struct TableOptions;

// What the two dialogs for a table's terms share: the row of modes, and all that follows a choice.
class TableDialog : public OnTopObjectUtil {
protected:
    using Boxes = std::vector<std::shared_ptr<CheckBox>>;
    static constexpr int stakesToSitDown = 10;

    void init(const std::vector<CreateTableStruct>& serverList);

    // --- Parts, on the sheet. `line` is the left end of a row that is 1280 wide.
    // The first caption ends at that part of the window; its box stands so many boxes before it.
    void addModes(Vec2 line, float captionEnd, float gap);
    std::shared_ptr<CheckBox> addBox(Vec2 place, bool ticksWhilePressed = false);
    std::shared_ptr<Label> addText(const std::string& text, Vec2 place, float anchor);
    static void makeRadio(const Boxes& boxes);  // exactly one is selected, at first the first
    static std::size_t selectedOf(const Boxes& boxes);

    // Asks for a new table, or for new terms of the open one, if he has so many stakes.
    void confirm(const TableOffer::Stake& stake, int seats, int stakesNeeded);
    void onCancel();
    virtual void choose(TableOptions& options) const;  // what isn't asked here stays as it was
    virtual void addOptions(json::Object&, const TableOptions&) const {}  // to a "setting"

    TableOffer offer_;
    bool changeMode_ = false;
    std::shared_ptr<Node> sheet_;  // what springs open; all the rest is on it

private:
    void refuse();

    Boxes modeBoxes_;
};
