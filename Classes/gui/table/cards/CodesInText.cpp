/*
 * Turns a bracketed, comma-separated text into a list of codes; two characters or fewer give an
 * empty list.
 */
#include "gui/table/cards/CodesInText.h"

#include "util/StringUtil.h"

rules::Codes codesInText(const std::string& text) {
    rules::Codes codes;
    if (text.size() <= 2) return codes;
    for (const std::string& piece : StringUtil::split(text.substr(1, text.size() - 2), ','))
        codes.push_back(StringUtil::stringToInt(piece));
    return codes;
}
