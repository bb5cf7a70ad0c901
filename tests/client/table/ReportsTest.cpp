// What the operator hears of a table. It is not the same for every game, and his figures rely on that.
#include "gui/capsasusun/GameView.h"
#include "gui/slave/GameView.h"
#include "gui/unopened/TaLaGameView.h"
#include "support/TableClient.h"

namespace {

// Options for a table class that is built directly instead of being chosen by game id.
template <class Table>
TableClient::Options unlisted() {
    return {.create = [] { return make<Table>(); }};
}

// The player opens a table, hands it over to a guest, gets ready if he is asked to, and a hand is played.
std::string reportsOf(int game, const TableClient::Options& options) {
    TableClient client(game, options);
    // The address is set before tracking is started, and both come before the first message so
    // that the opening of the table can be reported.
    client.config.urlTrackingEvent = "http://track";
    client.analyst.startTrackingEvent();
    client.snapshot("ctable", {"me"});
    const bool creation =
        std::ranges::count(client.analyst.channel, R"(event {"event":"ctable","tid":7,"stake":100})") > 0;

    // The opening is looked for in the channel and the rest in this list. Clearing it here keeps
    // what the opening added out of the result.
    client.analyst.events.clear();
    client.joins("B");
    client.hosts("B");
    // Some tables do not show the button at this point; then there is no click, and none is
    // reported.
    if (const auto& ready = client.table().buttons().ready; ready->shown()) ready->click();
    // Games differ in which message begins a hand, so both "lc" and "startgame" are sent to each
    // of them. They carry no cards, and a table has to bear that.
    for (const char* event : {"lc", "startgame", "finish"}) client.hear({{"evt", event}});

    // The result is one line to compare: first "ctable" or a dash, then the events in the order
    // they were reported. "- PlayFinish" means that the opening was not reported and the end of
    // the hand was.
    std::string reports = creation ? "ctable" : "-";
    for (const std::string& event : client.analyst.events) reports += ' ' + event;
    return reports;
}

}  // namespace

// The rows state what each game reports today, differences included. A change to shared table code
// that makes two games alike will fail here.
TEST(Reports, EachGameTellsTheOperatorWhatHeCountsOfIt) {
    using namespace GameId;
    // Goes with the tables made by a create function.
    constexpr int noId = 9999;
    const struct {
        int game;
        const char* reports;
        TableClient::Options options = {};
    } tables[]{
        {Sam, "ctable PlayReadyClick PlayStart PlayFinish"},
        {TienLen, "ctable PlayReadyClick PlayStart PlayFinish"},
        {MauBinh, "ctable PlayReadyClick PlayStart PlayFinish"},
        {XiTo, "ctable PlayReadyClick PlayStart PlayFinish"},
        {Poker, "ctable PlayStart PlayFinish"},
        {Lieng, "ctable PlayStart PlayFinish"},
        {XocDia, "ctable PlayStart PlayFinish"},
        {Phom, "ctable"},
        {Chan, "ctable"},
        {CuoiKhun, "- PlayReadyClick PlayStart PlayFinish"},
        {Dummy, "- PlayReadyClick PlayStart PlayFinish"},
        {PayPock, "- PlayReadyClick PlayFinish"},
        {Pokdeng, "- PlayStart PlayFinish"},
        {Hilo, "- PlayStart PlayFinish"},
        {Pokerquelm, "- PlayFinish"},
        {noId, "- PlayReadyClick PlayStart PlayFinish", unlisted<Slave_GameView>()},
        {noId, "- PlayReadyClick PlayStart PlayFinish", unlisted<CapsaSusun_GameView>()},
        {noId, "-", unlisted<TaLaGameView>()},
    };
    // The distance from the first element is the row's index, which tells apart the rows that
    // share an id.
    for (const auto& table : tables)
        EXPECT_EQ(reportsOf(table.game, table.options), table.reports) << "row " << &table - tables;
}
