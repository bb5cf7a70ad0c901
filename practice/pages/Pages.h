#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "practice/Lobby.h"
#include "practice/Places.h"
#include "practice/WebVisitor.h"
#include "util/Json.h"

namespace practice {

struct Page {
    std::string path;  // with whatever follows it
    std::function<WebAnswer(const std::string& rest)> answer;
};

// The web services while they are put together. A feature enters its pages here, from a file of its own, and
// adds to the two documents what clients must know of them. Only the lobby outlives it.
struct Site {
    const Places& places;
    Lobby& lobby;
    json::Object updateInformation;
    json::Object configuration;
    std::vector<Page> pages = {};

    void serve(const std::string& address, WebAnswer always);
};

void enterBetPages(Site& site);
void enterPaymentPages(Site& site);
void enterRankingPages(Site& site);
void enterRulePages(Site& site);
void enterReadingPages(Site& site);  // terms and news
void enterPrizePages(Site& site);
void enterEditionPages(Site& site);  // last: their documents begin with what the others have added

// What every edition is told.
std::vector<int> listedGames();
json::Object bankTerms();
json::Object serverList(const Places& places);

// What stands before the part that each client fills in.
std::string fixedPath(const std::string& address);
// One value of "?a=1&b=2", decoded; empty when it is not there.
std::string parameter(std::string_view query, const std::string& name);
// A page to read. Both are HTML.
WebAnswer article(const std::string& title, const std::string& body);

struct Reading {
    const char* path;
    Words title, body;
};
void publish(Site& site, const Reading& reading);

}  // namespace practice
