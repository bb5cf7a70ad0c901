/*
 * Plays many hands at one table and compares what the client shows with what the portal holds. A
 * Trial sets the mood of each hand, drives the client until the portal has counted the hand and he
 * sits at the table, and then checks the seats, gold, marks and cards. Between frames it is asked
 * for one act at a time: a coming or going, the second half of a double click, a press on ready,
 * or the game's own move. The random numbers start from the default seed, so their sequence is the
 * same in each run.
 */
#include "support/portal/Evening.h"

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <random>

#include "practice/Games.h"
#include "practice/House.h"
#include "support/trials/Census.h"

namespace {

constexpr std::int64_t stake = 100;
constexpr std::int64_t purse = 200'000;
constexpr double rest = 15;  // s until the last plate has faded

int handsToPlay() {
    const char* asked = std::getenv("FENDRIX_HANDS");
    // Text that isn't a number counts as 0 and so becomes 2, the least that has both a first and a
    // last hand to compare.
    return asked ? std::max(2, std::atoi(asked)) : 200;
}

class Trial {
public:
    explicit Trial(const Evening& row)
        : row_(row), client_(row.game, row.options), game_(*practice::game(row.game)) {}

    void run() {
        client_.logIn();
        // Notes where and when he last pressed, for finishesDoubleClick(). Returning false leaves
        // the press to whoever it was meant for.
        client_.stage.scene()->onTouch({.began =
                                            [this](const Touch& touch) {
                                                touched_ = {touch.point, client_.stage.clock().now()};
                                                return false;
                                            },
                                        .overhears = true});
        seatRegulars();
        const int hands = handsToPlay();
        std::map<std::string, int> nodes;
        for (int hand = 1; hand <= hands && !testing::Test::HasFailure(); ++hand) {
            SCOPED_TRACE("hand " + std::to_string(hand));
            // The first and the last are counted, among the same people. He stays for the second half, for
            // what a table gathers would go with it.
            const bool counted = hand == 1 || hand == hands;
            restless_ = !counted;
            // Of 200 hands, 1 and 200 are counted, he wanders in 2 to 100, and in 101 to 199 only
            // the people of the house come and go.
            heWanders_ = !counted && hand <= hands / 2;
            doubleClicks_ = row_.doubleClicks && hand % 2 == 0;
            // Hands 11, 31, 51 and so on. They are odd, so a quick hand is never one with double
            // clicks, whose extra presses would upset the count of unheard ones.
            isQuick_ = hand % 20 == 11;
            if (hand == hands) seatRegulars();
            playHand();
            // A server that starts by itself doesn't wait for the client; every other time this one does.
            client_.portalWaits = counted || hand % 2 == 0;
            checkSettled();
            // The portal waits meanwhile, so no new hand begins before the nodes are counted.
            if (counted) client_.pass(rest);
            if (hand == 1) nodes = census();
            client_.portalWaits = false;
        }
        if (testing::Test::HasFailure()) return;
        // What remains is first minus last: 40 labels that became 43 leave -3, reported as 3 too
        // many. Fewer than at first fails as well.
        for (const auto& [kind, count] : census()) nodes[kind] -= count;
        for (const auto& [kind, gone] : nodes)
            EXPECT_EQ(-gone, 0) << kind << ", beyond those after the first hand";
        EXPECT_GT(moves_, 0) << "he has never moved";
        // Fails too when double clicks were wanted but none was ever completed.
        EXPECT_EQ(doubleClicksMade_ > 0, row_.doubleClicks);
    }

private:
    bool oneIn(unsigned times) { return random_() % times == 0; }
    int seatsFree() const { return table_.terms.seats - static_cast<int>(table_.players.size()); }
    // Client and portal must agree: he is at a table on the screen, and the portal has him at this
    // one.
    bool heSits() { return client_.atTable() && client_.guest()->player->table == &table_; }

    // Without the hall below the table: it keeps its top bar when he comes back to a seat, past the lobby.
    std::map<std::string, int> census() const {
        auto kinds = Census(*client_.stage.scene()).kinds;
        if (const auto& hall = client_.screens.hallView)
            for (const auto& [kind, count] : Census(*hall).kinds) kinds[kind] -= count;
        return kinds;
    }

    // --- Comings and goings.

    std::vector<practice::PlayerPtr> house() const {
        // A copy, so that people can be sent away while a caller walks through it.
        auto people = table_.players;
        std::erase_if(people, [](const practice::PlayerPtr& one) { return !one->isHouse; });
        return people;
    }

    void seatRegulars() {
        for (const practice::PlayerPtr& one : house()) client_.lobby().leave(one);
        // One seat is left for him: at a table for four three people sit down, at a table for two
        // just one.
        for (int person = 0; person < std::min(3, game_.seats - 1); ++person)
            client_.lobby().seatHouse(person, table_);
    }

    // There are few of them, so that some are back before their seat is cleared.
    void somebodyComes() {
        const int person = static_cast<int>(random_() % static_cast<unsigned>(game_.seats + 1));
        // While he is away from the table its last free seat is kept for him, or he couldn't come
        // back.
        const int keptForHim = table_.seated(client_.name) ? 0 : 1;
        if (seatsFree() > keptForHim && !table_.seated(practice::housePerson(person, stake)->name))
            client_.lobby().seatHouse(person, table_);
    }

    void somebodyGoes() {
        auto people = house();
        std::erase_if(people, [](const practice::PlayerPtr& one) { return one->away; });
        // Somebody who is present has to stay, or he would have nobody to play with.
        if (people.size() < 2) return;
        const practice::PlayerPtr one = people[random_() % people.size()];
        oneIn(2) ? client_.lobby().leave(one) : client_.lobby().lose(one);
    }

    void sitDown() {
        ASSERT_TRUE(client_.until([this] { return !client_.atTable(); }));  // some tables linger
        client_.closeDialog();
        if (!client_.screens.lobbyView) client_.screens.showLobby();
        // Topped up to 2000 stakes before he sits down, and never lowered, so a run of losses
        // doesn't end the evening.
        client_.account().gold = std::max(client_.account().gold, purse);
        client_.socket.sendUAG();
        client_.game.maxPlayers = game_.seats;
        client_.socket.sendJoinTable(table_.terms.id);
        ASSERT_TRUE(client_.until([this] { return heSits(); }));
    }

    // True when he has done something.
    bool stir() {
        // The chances are per call, and until() calls only when the client has caught up with the
        // portal. True makes act() leave out the move, for he may no longer be at the table.
        if (!restless_) return false;
        if (oneIn(60)) somebodyComes();
        if (oneIn(110)) somebodyGoes();
        if (!heWanders_ || !oneIn(300)) return false;
        if (oneIn(2)) {
            client_.stage.back();
        } else {
            client_.loseConnection();
            client_.logIn();
        }
        return true;
    }

    // --- A hand.

    void playHand() {
        if (row_.beforeHand) row_.beforeHand(client_, table_);
        // The count is taken before the hand, so the hand is over once the portal has counted one
        // more, whatever the client shows by then.
        const auto isOver = [this, before = table_.handsPlayed] { return table_.handsPlayed > before; };
        const auto act = [this](PortalClient& client) {
            if (stir() || (doubleClicks_ && finishesDoubleClick())) return true;
            if (!table_.handRuns) return getsReady(client);
            // What he has decided on he presses 0.2 to 0.4 s after the last; then he sees what comes of it.
            TestStage& stage = client.stage;
            // With 5 moves made he takes 0.25 s, with 20 he takes 0.4 s, and with 21 he is back at
            // 0.2 s.
            stage.pace = isQuick_ ? 0.2 + 0.01 * (moves_ % 21) : 0;
            stage.unheard = 0;
            const bool moved = row_.move(client);
            if (isQuick_) {
                EXPECT_EQ(stage.unheard, 0);
            }
            stage.pace = 0;
            if (isQuick_ && moved) stage.run(0.3);
            moves_ += moved;
            return moved;
        };
        // He must also be back in his seat, since the next hand and the checks need him there.
        while (!isOver() || !heSits()) {
            if (!heSits()) sitDown();
            // A failed ASSERT in sitDown() leaves only that method; without this the loop would go
            // on for ever trying to seat him.
            if (testing::Test::HasFailure()) return;
            ASSERT_TRUE(client_.until([&] { return isOver() || !heSits(); }, act));
        }
        client_.stage.sounds.clear();
    }

    // Whatever the first half has brought up, the second says nothing at the table.
    bool finishesDoubleClick() {
        // Waiting for something that is already true still delivers what he said and has the
        // client handle what came back. Afterwards he may be logged out.
        const auto allIsHeard = [this] { return client_.until([] { return true; }) && client_.guest(); };
        // Taken out at once, so each press is doubled at most once.
        const auto first = std::exchange(touched_, {});
        if (!first || !allIsHeard()) return false;
        // Delivering may have run frames; after 0.45 s the second press is no longer tried as half
        // of a double click.
        if (client_.stage.clock().now() > first->at + toTime(0.45)) return false;
        const std::size_t moves = client_.guest()->movesHeard;
        client_.stage.touchInHaste(first->point);
        // The second press was noted like any other and would otherwise get a second half of its
        // own.
        touched_.reset();
        if (!allIsHeard()) return true;
        EXPECT_EQ(client_.guest()->movesHeard, moves) << "by the second half of a double click";
        ++doubleClicksMade_;
        return true;
    }

    void checkSettled() {
        ASSERT_TRUE(
            client_.until([this] { return table_.handRuns || !heSits() || client_.table().settled(); }));
        // With the next hand under way, or him gone, the two sides can't be compared at rest.
        if (table_.handRuns || !heSits()) return;

        Texts expected, shown;
        const auto line = [](const std::string& name, std::int64_t gold, bool isHost, bool isReady) {
            // Gives lines like "Sam 5000 host"; a host is never called ready, even if the portal
            // has him so.
            return name + ' ' + std::to_string(gold) + (isHost ? " host" : isReady ? " ready" : "");
        };
        // The first player is taken for the host. The order counts in the comparison, so the
        // client's seats must come in the portal's order.
        for (const practice::PlayerPtr& one : table_.players)
            expected.push_back(
                line(one->name(), one->account->gold, one == table_.players.front(), one->ready));
        for (const Seat* seat : client_.table().seats()) {
            const SeatView& view = *seat->view;
            const auto& mark = view.parts().readyMark;
            shown.push_back(line(seat->name(), view.getMoney(), view.getIsHost(),
                                 mark ? mark->visible() : seat->player->isReady));
        }
        if (row_.checksSeats) {
            EXPECT_EQ(shown, expected);
        }
        EXPECT_LE(Census(client_.table()).cards, row_.mostCards);
        if (row_.afterHand) row_.afterHand(client_, table_);
    }

    const Evening& row_;
    PortalClient client_;
    const practice::Game& game_;
    // Opened through client_ and game_, which therefore have to be declared above it.
    practice::PracticeTable& table_ =
        client_.lobby().open({.game = game_.id,
                              .stake = stake,
                              .seats = game_.seats,
                              .points = game_.points.empty() ? 0 : game_.points[0]});
    std::minstd_rand random_;
    bool restless_ = false, heWanders_ = false;
    bool doubleClicks_ = false, isQuick_ = false;
    struct Touched {
        Vec2 point;
        Time at;
    };
    std::optional<Touched> touched_;  // last
    int moves_ = 0, doubleClicksMade_ = 0;
};

}  // namespace

void playEvening(const Evening& row) {
    Trial(row).run();
}

bool getsReady(PortalClient& client) {
    if (DialogUtil::isShown()) client.closeDialog();
    const TableButtons& buttons = client.table().buttons();
    // One press a call. When neither button shows it returns false, and the caller lets another
    // frame pass.
    for (const auto& button : {buttons.ready, buttons.start}) {
        if (!button->shown()) continue;
        client.tap(button);
        return true;
    }
    return false;
}

void accountFollows(PortalClient& client, practice::PracticeTable&) {
    EXPECT_EQ(client.game.user.gold, client.account().gold);
}
