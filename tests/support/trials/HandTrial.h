#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "support/TableClient.h"
#include "support/trials/RecordedHand.h"

// A table at which something goes otherwise than in the record, and then the next hand, told right. It must
// look as it does at a table where nothing went wrong: the same seats, cards and buttons whenever the server
// pauses, the same gold at its end.
class HandTrial {
public:
    using Line = RecordedHand::Line;
    using Lines = RecordedHand::Lines;

    struct Row {
        int game = 0;
        std::string hand;  // see RecordedHand.h
        TableClient::Options options = {};
        std::function<void(TableClient&)> check = {};        // what holds after every message, however wrong
        std::function<std::string(TableClient&)> look = {};  // what else of the next hand has to be the same
    };

    explicit HandTrial(const Row& row);

protected:
    void sitDown();  // at a new table, which has heard nothing yet
    void hear(const Lines& lines);
    Texts looksOfNextHand();
    void expectRightLooks();
    std::string look();
    std::multiset<std::string> buttons() const;  // the pictures of those that show

    const Row& row_;
    TableClient client_;
    const RecordedHand recorded_;
    const Lines told_;  // all of it, seating and hand
    Texts expected_;
    std::optional<std::size_t> begins_;  // the message with which a hand begins

private:
    void pass(double seconds);
    void hear(const std::string& message);
    std::string gold() const;

    const User user_ = client_.game.user;
};
