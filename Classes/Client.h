#pragma once

#include "config/ConfigManager.h"
#include "config/Deployment.h"
#include "gui/mail/Mail.h"
#include "gui/prizes/Prizes.h"
#include "navigator/ConnectSequence.h"
#include "navigator/GameViewManager.h"
#include "network/HandlerParseJson.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "network/Spending.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/SoundManager.h"

// Everything that lives as long as the program. The program makes one, every test its own; it needs a Stage
// and goes before it. Each getInstance() is the running client's.
class Client {
public:
    Client(Host& host, Analytics& analytics, ScreenMakers makers, Deployment deployment = {});
    ~Client();
    Client(const Client&) = delete;

    static Client& current();

    const Deployment deployment;
    Analytics& analytics;
    HostBridge bridge;
    ConfigLoader texts;
    ConfigManager config;
    SoundManager sound;
    Session session;
    GameManager game;
    ServerChoice servers;
    TableData tables;
    Mail mail;
    Prizes prizes;
    GameViewManager screens;
    Social social;
    HandlerParseJson events;
    DialogUtil::Texts dialogTexts;
    DialogUtil::Outcomes outcomes;
    ProgressUtil::Report busy;
    SocketZq socket;
    Spending spending;
    ConnectSequence connecting;

private:
    void reportUpwards();
};
