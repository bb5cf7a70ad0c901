#pragma once

#include <string>

// Gold for a telephone company's scratch card, through the operator's web service.
namespace CardPayment {

struct Card {
    std::string type;  // the company, as the service names it
    std::string serial;
    std::string pin;
};

// The pattern with the values in the place of "%name%", "%pin%", "%serial%" and "%type%". Not for the log.
std::string address(std::string pattern, const std::string& player, const Card& card);

// Says what is missing, or sends it and says how that went. The card may be used up by then, so the player
// hears the answer on whatever screen he is.
void pay(const Card& card);

}  // namespace CardPayment
