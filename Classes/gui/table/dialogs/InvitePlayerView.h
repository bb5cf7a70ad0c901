#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "util/Json.h"
#include "util/OnTopObjectUtil.h"

class TableView;

// The list of players who are idle in the lobby, each with a button that invites him to the open table.
class InvitePlayerView : public OnTopObjectUtil {
public:
    static void askForPlayers();  // under the busy overlay; the answer goes to the table

    static std::shared_ptr<InvitePlayerView> create() { return make<InvitePlayerView>(); }
    void init();
    void refreshData(const json::Value& players);  // nobody of them is invited yet

private:
    struct InviteData {
        std::string name;
        std::int64_t id = 0;
        std::int64_t gold = 0;
        int vipLevel = 0;
        bool invited = false;
    };

    void addList(Node& board);
    std::shared_ptr<Node> row(int index);
    void onInvite(int index);
    void onClose();

    std::vector<InviteData> players_;
    std::shared_ptr<TableView> list_;
};
