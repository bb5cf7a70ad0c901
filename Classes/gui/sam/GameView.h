#pragma once

#include <set>

#include "gui/shed/SheddingTable.h"

// Ten cards each. After the deal everybody may call sam: that he will play them all without being beaten.
// Nobody may keep twos for last.
class Sam_GameView : public SheddingTable {
public:
    void init();

    std::shared_ptr<Button> samButton, noSamButton;

private:
    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void handDealt(const std::string& first) override;
    void handSettled() override;
    bool mayPlay(const rules::Codes& left) override;
    void played(ShedSeat& seat, const json::Value& message) override;
    const char* verdict(const ShedResult& result) const override;

    void baoSamResponse(const std::string& name, int answer);
    void offerCall(bool offered);

    std::set<std::string> answered_;  // the quick ones do while the cards are still dealt
    bool samCalled_ = false;
};
