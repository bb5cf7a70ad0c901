#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/RowList.h"
#include "util/Json.h"

// A page of the football screen: a board of headings, and below it one of the web service's lists.
class FootballPanel : public Node {
public:
    enum class Kind { Matches, OwnBets, Ranking };

    void init(Kind kind);
    void load(const std::string& query);  // of several that are under way the last one counts
    Node& header() const { return *header_; }

private:
    void show(const json::Value& entries);

    Kind kind_ = Kind::Matches;
    std::shared_ptr<Node> header_;
    std::shared_ptr<RowList> list_;
    int lastRequest_ = 0;
};
