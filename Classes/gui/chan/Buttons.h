#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/Button.h"
#include "util/Json.h"

// The buttons with which the player moves. They send what he chose, and change nothing at the table: that
// waits for the server's answer.
class ChanGameBtn : public Node {
public:
    enum class Offer { Nothing, Discard, EatOrDraw, EatOrPass, Chiu, Declare, DeclareOrLeaveIt };

    // Where the choices are made: the code of the picked card, or 0, and the declarations, which are used up.
    void init(std::function<int()> pickedCard, std::function<std::vector<int>()> takeDeclared);

    void show(Offer offer);
    bool wantsCard() const { return eat->visible() || discard->visible(); }
    void keepChiu(const json::Value& offer);  // who takes it says the same to the server
    void mayDeclare(bool may);                // not while the server looks at what he has declared

    std::shared_ptr<Button> draw, pass, discard, eat, chiu, autoDeclare, declare;

private:
    std::shared_ptr<Button> addButton(const char* picture, const std::string& caption,
                                      std::function<void()> pressed);
    std::shared_ptr<Button> addAtEdge(int slot, const std::string& caption, std::function<void()> pressed);

    json::Object chiuOffer_;
};
