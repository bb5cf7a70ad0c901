#pragma once

#include <array>

#include "gui/table/seat/SeatView.h"

// A third kind of seat: a round picture on a plate. The own one is wide, with name, stars and gold beside the
// picture; the others show no gold. Nobody has a turn there. Its size is the plate's.
class PlayerView_Hilo : public SeatView {
public:
    // The name says which of the two it is.
    static std::shared_ptr<PlayerView_Hilo> create(const std::string& name) {
        return make<PlayerView_Hilo>(name);
    }
    void init(const std::string& name);

    void setName(const std::string& name) override;
    void setStar(int vipLevel) override;
    static bool checkVip(std::int64_t gold, int vipLevel);  // by the operator's list of borders

private:
    std::shared_ptr<Label> addName(Sprite& frame) const;
    void addStars(Sprite& frame, const Label& name);

    bool own_ = false;
    std::array<std::shared_ptr<Sprite>, 5> stars_;
};
