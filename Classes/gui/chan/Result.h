#pragma once

#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "engine/scene/Node.h"

// The nearly clear board in the middle that says how a hand ends. Its lines stand above and below the
// winner's cards; one that would reach the declarations gets smaller.
class ChanResultBoard : public Node {
public:
    void init();  // hidden

    void show(const std::string& title, const std::string& declared = {}, const std::string& points = {});
    void showDeclared(const std::string& declared);  // only this line changes

private:
    std::shared_ptr<Label> title_, declared_, points_;
};
