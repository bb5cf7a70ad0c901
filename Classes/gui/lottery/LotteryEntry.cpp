/*
 * Checks a bet as typed and turns it into the message for the service. A bet must pass refusal
 * first, because message converts gold and kind without checking them again.
 */
#include "gui/lottery/LotteryEntry.h"

#include "rules/Gold.h"
#include "util/StringUtil.h"

namespace {

constexpr std::int64_t smallestBet = 10;

// Blanks, perhaps a sign, then nothing but digits.
bool isInteger(const std::string& text) {
    std::string digits = StringUtil::trim_left(text, " ");
    if (digits.starts_with('+') || digits.starts_with('-')) digits.erase(0, 1);
    return !digits.empty() && digits.find_first_not_of("0123456789") == std::string::npos;
}

}  // namespace

// The first check that fails names the text. The test for digits stands before the conversion, so
// stringtoLong is never handed letters.
const char* LotteryEntry::refusal(std::int64_t goldOwned) const {
    if (number.empty()) return "input_bet_number";
    if (gold.empty()) return "input_bet_gold";
    if (!isInteger(gold)) return "invalid_bet_gold";
    if (!isInteger(number)) return "invalid_bet_number";
    if (kind == Kind::None) return "choose_bet_tag_first";
    const std::int64_t amount = StringUtil::stringtoLong(gold);
    if (amount > goldOwned) return "too_much_bet_gold";
    if (amount < smallestBet) return "too_little_bet_gold";
    if (amount > rules::largestBet) return "bet_too_large";
    return nullptr;
}

json::Object LotteryEntry::message() const {
    // Whatever isn't X35 goes out as "75", so None must have been refused before. A number of one
    // digit gets a zero in front: "7" becomes "07".
    return {{"evt", "xs"},
            {"T", kind == Kind::X35 ? "35" : "75"},
            {"AG", StringUtil::stringtoLong(gold)},
            {"N", number.size() == 1 ? '0' + number : number}};
}
