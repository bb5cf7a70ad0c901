#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr int goldOfAPurchase = 50'000;

// Any receipt is good, each time that it comes: no order is remembered here.
void purchase(Guest& guest, const json::Value& message) {
    const bool isSigned = !json::text(message, "signature").empty();
    if (isSigned) guest.account().gold += goldOfAPurchase;
    guest.tell(
        {{"evt", "iapResult"},
         {"goldPlus", isSigned ? goldOfAPurchase : 0},
         {"msg", isSigned ? guest.lobby.say({"Cảm ơn bạn! Gold đã mua: ", "Thank you! Gold you bought: "})
                          : guest.lobby.say({"Hóa đơn không hợp lệ.", "That is no valid receipt."})}});
}

}  // namespace

void enterStoreAnswers(Answers& answers) {
    answers["iap"] = purchase;
}

}  // namespace practice
