#pragma once

#include <cstdint>
#include <memory>

#include "gui/velo/football/Football_Velo_JSONParser.h"
#include "util/OnTopObjectUtil.h"

class EditBox;
class Label;

// Asks how much gold goes on one side of a match, and sends the bet. Whether he has it is for the server to
// say. A tap beside it closes it.
class BetDialog : public OnTopObjectUtil {
public:
    void init(const structLive& match, int outcome);

private:
    void addMatch(Node& board) const;
    void addAmount(Node& board);
    double odds() const;
    std::int64_t amount() const;
    void showWinnings();
    void confirm();

    structLive match_;  // a copy: the list may be replaced meanwhile
    int outcome_ = 0;
    std::shared_ptr<EditBox> amount_;
    std::shared_ptr<Label> winnings_;
};
