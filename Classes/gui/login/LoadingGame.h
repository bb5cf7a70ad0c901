#pragma once

#include <string>

#include "Screens.h"
#include "util/Json.h"

struct Reply;

// The first screen. It asks the operator's web services, one after another: where they are, who this
// installation is, whether there is an update, and what is configured. None of them has to answer: what was
// kept from the last start will do. Then the login screen takes its place, unless the operator says stop.
class LoadingGame : public LoadingScreen {
public:
    static std::shared_ptr<LoadingGame> create() { return make<LoadingGame>(); }
    void init();

    void onReopen() override;
    void checkConfig();  // the first request

private:
    void request(const std::string& url, void (LoadingGame::*onReply)(const Reply&));

    void gotLinks(const Reply& reply);
    void registered(const Reply& reply);
    void gotUpdateInfo(const Reply& reply);
    void gotConfig(const Reply& reply);

    void saveDocConfigDefault(const json::Value& document);
    void offerUpdate(int mode, const json::Value& document);
    void getConfig();
    void finish();

    std::string registration_;
    std::string updateInfo_;  // "…/%dis_id%/%dev_id%"
};
