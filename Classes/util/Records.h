#pragma once

#include <vector>

#include "util/Json.h"

// Record::read() of each object in a list, in its order. What is no list is an empty one.
template <class Record>
std::vector<Record> readRecords(const json::Value& list) {
    std::vector<Record> records;
    for (const json::Value& entry : json::array(list))
        if (entry.IsObject()) records.push_back(Record::read(entry));
    return records;
}
