#pragma once

#include <string>
#include <variant>
#include <vector>

#include "util/Json.h"

// One value that the operator sets, in a file or from afar. Its target says which kind it is, and holds what
// counts until then. Each document has a table of these.
struct ConfigRow {
    std::string path;  // members from the outside in: "bank.vipmin"
    std::variant<bool*, int*, std::string*, std::vector<int>*, std::vector<std::string>*> target;
    std::string key =
        {};  // kept under it for the next start. "fee%d": a list of fixed length, number by number
    bool required = false;
    bool fixedLength = false;  // of a list that is not kept
};
using ConfigRows = std::vector<ConfigRow>;

// What was kept; comes before the first document.
void loadConfig(const ConfigRows& rows);

// What the document lacks, or has in another kind, stays as it was. Returns the paths of the required ones
// among them.
std::vector<std::string> readConfig(const ConfigRows& rows, const json::Value& document);
