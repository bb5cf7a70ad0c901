#pragma once

#include <string>

struct SmsItemVelo;

// The two ways to the text of a message that buys gold. The host sends it. Neither is for the log.
namespace SmsOrder {

// The operator's service knows the text. It is sent when it comes, on whatever screen the player is.
void sendByService(const std::string& number);

// The operator's page for that offer has a link that holds it: "sms:789?body=TOPUP%20ABC".
std::string pageAddress(const SmsItemVelo& offer);
bool sendByLink(const std::string& address);  // false: it is just another page

}  // namespace SmsOrder
