#pragma once

#include <deque>

#include "rules/Cards.h"

namespace practice {

// Cards that lie face down, and are drawn from the top. Nobody draws more than there are.
class Stock {
public:
    Stock() = default;
    explicit Stock(const rules::Codes& topFirst) : cards_(topFirst.begin(), topFirst.end()) {}

    int size() const { return static_cast<int>(cards_.size()); }
    bool empty() const { return cards_.empty(); }

    int draw() {
        const int top = cards_.front();
        cards_.pop_front();
        return top;
    }
    rules::Codes draw(int count) {
        rules::Codes drawn;
        while (std::ssize(drawn) < count) drawn.push_back(draw());
        return drawn;
    }

private:
    std::deque<int> cards_;
};

}  // namespace practice
