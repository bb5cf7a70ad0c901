#pragma once

#include "gui/login/LoadingGame.h"

// The Lao edition's first screen. Only the links know where its configuration is, and that holds its top-up
// offers.
class LoadingGame_Lao : public LoadingGame {
public:
    static std::shared_ptr<LoadingGame_Lao> create() { return make<LoadingGame_Lao>(); }
    void init();

private:
    void readLinks(ConfigRows links, const json::Value& document) override;
    void readExtras(const json::Value&) override {}
    void getConfig() override;
    void readOffers(const json::Value& configuration) override;

    std::string configInfoUrl_;
};
