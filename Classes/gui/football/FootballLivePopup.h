#pragma once

#include <cstdint>
#include <memory>

#include "gui/football/FootballData.h"
#include "util/OnTopObjectUtil.h"

class EditBox;
class Label;

// Asks how much gold goes on one outcome of a match, and sends the bet. Whether he has it is for the server
// to say.
class FootballLivePopup : public OnTopObjectUtil {
public:
    void init(const FootballData& match, int outcome);

private:
    void addTeams(Node& board) const;
    std::int64_t amount() const;
    void showPayout();
    void confirm();
    void cancel();

    FootballData match_;  // a copy: the list may be replaced meanwhile
    int outcome_ = FirstTeam;
    std::shared_ptr<EditBox> amount_;
    std::shared_ptr<Label> payout_;
};
