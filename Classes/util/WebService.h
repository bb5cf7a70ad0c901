#pragma once

#include <functional>
#include <string>

#include "util/Json.h"

class Node;

// Asks a web service for its JSON, behind the busy overlay, which goes with the answer. Then one of the two
// is called, unless the screen has gone meanwhile. Values put into the address have to be encoded:
// Http::encoded().
//     getJson(this, url, [this](const json::Value& list) { fill(list); });
void getJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onOk,
             std::function<void()> onFail = {});

// For a service that may answer anything when it has nothing: what is no JSON arrives as null, and so as an
// empty list. Only a request that failed calls nobody.
void getAnyJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onAnswer);
