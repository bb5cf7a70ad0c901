#pragma once

#include <string>
#include <variant>
#include <vector>

// The application that this client is embedded in: it knows the device, the store and the social network.
// HostBridge speaks its language; this is all that a new kind of host has to answer.
class Host {
public:
    using Argument = std::variant<int, std::string>;
    enum class Result { Nothing, Number, Text };

    virtual ~Host() = default;

    // One method of one of its classes. Returns the answer as text, empty when it has no such method. What it
    // has to say later, or during this call, goes to HostBridge::callIn() on the main thread.
    virtual std::string call(const std::string& hostClass, const std::string& method,
                             const std::vector<Argument>& arguments, Result result) = 0;
};
