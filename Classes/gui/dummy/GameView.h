#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/dummy/Controls.h"
#include "gui/table/SeatedTable.h"

class DummyFelt;
struct DummyResult;

// Dummy, the Thai rummy, and Dummy+, which is played for points. Moves wait in one queue and then change the
// record of the hand; cards and buttons follow the record.
class Dummy_GameView : public SeatedTable {
public:
    enum Edition { Plain, Plus };

    void init(Edition edition);

    const rules::DummyHand& record() const { return record_; }
    DummyCards& cards() const { return *cards_; }
    const DummyControls& controls() const { return *controls_; }

    void settingsChanged(const json::Value& settings) override;
    void changeBetLabel() override;

private:
    struct Move;

    bool play(const std::string& event, const json::Value& message) override;
    void watch(const json::Value& table) override;
    void watchUntold() override;
    void finish(const json::Value& message) override;
    void handSettled() override;
    std::shared_ptr<SeatView> newSeatView() override;

    void dressButtons();
    void seatPlayers(bool dealtIn);
    void startGame(const json::Value& message);

    void enqueue(void (Dummy_GameView::*show)(const Move&), const Move& move);
    void turnUp(const Move& move);
    void drawCard(const Move& move);
    void layDown(const Move& move);
    void layOff(const Move& move);
    void discard(const Move& move);
    void moved(const Move& move);

    int setPoints(const std::string& name, int total);  // returns by how much they change
    void addPoints(const std::string& name, int total);
    void setAnim(int event, const std::string& name);
    void nextTurn(double secondsGone = 0);
    void updateControls();
    void handleBeforeFinish(const std::vector<DummyResult>& results);
    void showResults(const std::vector<DummyResult>& results);

    int indexOf(const std::string& name) const;  // among the players of the hand, or nobody

    DummyLayout layout_;
    std::shared_ptr<DummyFelt> felt_;
    std::shared_ptr<DummyCards> cards_;
    std::shared_ptr<DummyControls> controls_;
    std::shared_ptr<Label> pointsLabel_;  // only in Dummy+

    rules::DummyHand record_;
    std::vector<std::string> players_;  // of the record's seats
    bool mayKnock_ = false;             // whoever is on turn
    bool cameBackOnTurn_ = false;
    int discardsWaiting_ = 0;
};
