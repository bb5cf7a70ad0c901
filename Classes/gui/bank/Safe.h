#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Node.h"

class Label;

// Gold that the player has sent to himself, as notes: those on the left he takes out, those on the right he
// puts in.
class Safe : public Node {
public:
    using ShowPopup = std::function<void(const std::shared_ptr<Node>& popup)>;

    void init(ShowPopup showPopup);
    void reloadSaveGold();

private:
    void addNote(Node& frame, std::size_t kind);
    void askHowMany(std::size_t kind);
    void withdraw(std::size_t kind, std::size_t count);

    ShowPopup showPopup_;
    std::vector<std::shared_ptr<Label>> counts_;  // by kind of note
    std::shared_ptr<Label> total_;
};
