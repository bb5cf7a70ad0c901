#pragma once

#include <string>

#include "config/ConfigRow.h"
#include "util/Screens.h"

struct Reply;
struct Request;

// The first screen. It asks the operator's web services, one after another: where they are, who this
// installation is, whether there is an update, and what is configured. None of them has to answer: what was
// kept from the last start will do. Then the login screen takes its place, unless the operator says stop.
class LoadingGame : public LoadingScreen {
public:
    static std::shared_ptr<LoadingGame> create() { return make<LoadingGame>(); }
    void init();

    void onReopen() override;
    void checkConfig();  // the first request

protected:
    static constexpr double patience = 8;  // seconds for each service; the way to the login leads past four
    enum Step { Links = 1, Registration, UpdateInfo, Offers, Configuration };

    // --- What an edition has its own way.
    struct Edition {
        ConfigRows (*updateInformation)();
        ConfigRows (*configuration)();
        double probePatience;  // for the service that hears what players do
    };
    void init(const Edition& edition);  // without the busy overlay

    virtual json::Document answer(Step step, const Reply& reply);  // null when the step has failed
    virtual void readLinks(ConfigRows links, const json::Value& document);
    virtual void gotUpdateInfo(const json::Value& document);
    virtual void readExtras(const json::Value& updateInfo);  // what no row can say
    virtual void getConfig();
    virtual void readOffers(const json::Value& configuration);
    static void loadDefaultConfigUrl();  // there is no configuration

    static json::Document documentOf(Step step, const Reply& reply);  // null when it failed or says no JSON
    static void readNoticesAndAppId(const json::Value& updateInfo);

private:
    void request(Step step, Request asked, void (LoadingGame::*onAnswer)(const json::Value&));

    void gotLinks(const json::Value& document);
    void registered(const json::Value& document);
    void gotConfig(const json::Value& document);

    void saveDocConfigDefault(const json::Value& document);
    void offerUpdate(int mode, const json::Value& document);
    void finish();

    Edition edition_{};
    std::string registration_;
    std::string updateInfo_;  // "…/%dis_id%/%dev_id%"
    Running offer_;           // of an update, until it is closed
};
