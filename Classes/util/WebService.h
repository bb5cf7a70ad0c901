#pragma once

#include <functional>
#include <string>

#include "util/Json.h"

class Node;
struct Reply;

// What a web service has answered. Null when that is of no use, and the log says why: of which service, as
// the operator knows it, but neither address nor answer, which may hold a PIN.
json::Document answerOf(const std::string& service, const Reply& reply);

// Asks a web service for its JSON, behind the busy overlay, which goes with the answer. Then one of the two
// is called, unless the screen has gone meanwhile. Values put into the address have to be encoded:
// Http::encoded().
//     getJson(this, url, [this](const json::Value& list) { fill(list); });
void getJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onOk,
             std::function<void()> onFail = {});

// For a service that may answer anything when it has nothing: what is no JSON arrives as null, and so as an
// empty list. Only a request that failed calls nobody.
void getAnyJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onAnswer);
