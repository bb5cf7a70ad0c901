#pragma once

#include <array>
#include <deque>
#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The last forty rounds as dots, column by column, and how many of them were even and odd. It stands on its
// lower left corner.
class TableResult : public Node {
public:
    static std::shared_ptr<TableResult> create() { return make<TableResult>(); }
    void init();

    void setImgResult(const std::string& results);  // "1;2;5;", the newest last, in place of all there were
    void addResult(int result);

private:
    void remember(int result);
    void show();

    std::deque<bool> even_;
    std::array<std::shared_ptr<Sprite>, 40> dots_;
    std::shared_ptr<Label> evenCount_, oddCount_;
};
