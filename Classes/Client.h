#pragma once

#include "Analytics.h"
#include "ConfigLoader.h"
#include "ConfigManager.h"
#include "Deployment.h"
#include "GameManager.h"
#include "GameViewManager.h"
#include "HostBridge.h"
#include "Mail.h"
#include "Social.h"
#include "SoundManager.h"
#include "network/ConnectSequence.h"
#include "network/HandlerParseJson.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"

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
    GameManager game;
    TableData tables;
    Mail mail;
    GameViewManager screens;
    Social social;
    HandlerParseJson events;
    DialogUtil::Texts dialogTexts;
    ProgressUtil::Login busyAtLogin;
    SocketZq socket;
    ConnectSequence connecting;
};
