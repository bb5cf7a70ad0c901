#include "gui/login/LoadingGame_Velo.h"

#include "config/ConfigManager.h"
#include "config/RemoteConfig.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"

void LoadingGame_Velo::init() {
    LoadingGame::init({veloUpdateInformation, veloConfiguration, patience});
    BankConfig& bank = ConfigManager::getInstance().bank;
    bank.vipmin = bank.vipminsafe = 3;
}

json::Document LoadingGame_Velo::freshOrKept(Step step, const Reply& reply) {
    Settings& settings = Stage::current().settings();
    const std::string key = "config_" + std::to_string(step);
    // A hotel's login page must not take the place of what has worked.
    if (documentOf(step, reply).IsObject()) settings.set(key, reply.body);
    return json::parse(settings.text(key));
}

void LoadingGame_Velo::gotUpdateInfo(const json::Value& document) {
    LoadingGame::gotUpdateInfo(document);
    VeloConfig& velo = ConfigManager::getInstance().velo;
    velo.read(document);
    // They may come when this screen has gone.
    Http::send({.url = velo.url_payment_config, .timeout = patience},
               [&velo](const Reply& reply) { velo.readOffers(freshOrKept(Offers, reply)); });
}
