#pragma once

#include <memory>
#include <string>

#include "gui/OfferStrip.h"

// The pages of the top-up screen that have no form.

// The offers of the player's telephone company, as far as the host has named it by now.
std::shared_ptr<Node> createSmsPage();
// The Lao edition's: a column of companies, and beside it the offers of the one that was touched.
void initSmsLao(Node& page);
void sendSms(const std::string& content, const std::string& number);  // "%user%" is the player's name

// The products of the host's store. What comes of a purchase is between host, Purchases and server.
class StorePage : public Node {
public:
    void init();  // asks the host to set the store up
    void showProducts();

private:
    std::shared_ptr<OfferStrip> strip_;
    std::shared_ptr<Node> note_;
};

// The operator's web page of what buys how much gold. The width is meant for a window 1280 wide.
std::shared_ptr<Node> createRatesPage(Size size, float y);

// A line across a page that tells when the gold comes.
std::shared_ptr<Node> addTopUpNote(Node& page, const std::string& text, float y);
