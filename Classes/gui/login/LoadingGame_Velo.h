#pragma once

#include "gui/login/LoadingGame.h"

// The Velo edition's first screen. It keeps each document whole, for starts when its service fails, and asks
// for one more: the top-up offers, which nobody waits for.
class LoadingGame_Velo : public LoadingGame {
public:
    static std::shared_ptr<LoadingGame_Velo> create() { return make<LoadingGame_Velo>(); }
    void init();

private:
    json::Document answer(Step step, const Reply& reply) override { return freshOrKept(step, reply); }
    void gotUpdateInfo(const json::Value& document) override;
    void readExtras(const json::Value& updateInfo) override { readNoticesAndAppId(updateInfo); }
    void readOffers(const json::Value&) override {}  // not in the configuration

    static json::Document freshOrKept(Step step, const Reply& reply);
};
