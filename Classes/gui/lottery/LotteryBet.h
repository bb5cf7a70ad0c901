#pragma once

#include <memory>

#include "engine/scene/Node.h"
#include "util/Json.h"

class CheckBox;
class EditBox;
class RowList;

// The form for a bet, and beside it the player's bets, a column for each kind.
class LotteryBet : public Node {
public:
    void init();
    void reload(const json::Value& bets);

private:
    void addForm();
    std::shared_ptr<CheckBox> addKind(const char* caption, float x);
    std::shared_ptr<EditBox> addField(const char* caption, float y, int longest);
    void addTable();
    std::shared_ptr<RowList> addColumn(const char* caption, float left, float captionX);
    void confirm();

    std::shared_ptr<CheckBox> checkX35_, checkX75_;
    std::shared_ptr<EditBox> gold_, number_;
    std::shared_ptr<RowList> betsX35_, betsX75_;
};
