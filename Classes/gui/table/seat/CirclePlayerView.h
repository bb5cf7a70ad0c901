#pragma once

#include "gui/table/seat/SeatView.h"

// How a game's round seats look.
struct RoundLook {
    bool showsAllGold = true;  // else only the own seat shows its gold, and without a coin
    bool showsRank = true;     // level and golden frame
    bool ringBed = false;      // a dark circle under the turn ring
    MenuLook menu = MenuLook::round();
};

// The round seat: a picture in a circle over two plates, for name and gold. A spark runs ahead of its turn
// ring, which goes from green to red. It has no size and shows no host.
class CirclePlayerView : public SeatView {
public:
    static std::shared_ptr<CirclePlayerView> create(const RoundLook& look = {}) {
        return make<CirclePlayerView>(look);
    }
    void init(const RoundLook& look = {});

    void setName(const std::string& name) override;
    void setMoney(std::int64_t amount) override;
    void setStar(int vipLevel) override;
    void startTurn(double seconds) override;
    void stopTurn() override;

    // What a hand brought rises from the picture. The new gold is only noted: setMoney shows it.
    void showPlusMoneyHilo(std::int64_t result, std::int64_t gold);
    void createSmallStar(Vec2 point);

protected:
    void placeBubble(Node& layer, TipUtil& bubble, float textWidth) const override;

private:
    void placeSpark(float angle);

    std::shared_ptr<Sprite> goldPlate_, vipFrame_, vipIcon_, spark_;
    bool showsAllGold_ = true, showsRank_ = true;
    float turnSeconds_ = 0;
};
