#pragma once

#include <functional>
#include <memory>

#include "util/OnTopObjectUtil.h"

class Button;
class Label;
class Slider;
struct Note;

// Asks how many notes of one kind are to come out of the safe. It hangs in the bank.
class BankViewPopup : public OnTopObjectUtil {
public:
    void init(const Note& note, int held, std::function<void(int count)> chosen);  // never told 0

private:
    void addCounter(Node& board, int held);
    void setCount(int count);

    std::shared_ptr<Slider> slider_;
    std::shared_ptr<Label> count_;
    std::shared_ptr<Button> minus_, plus_;
};
