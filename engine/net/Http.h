#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

struct Reply {
    bool ok = false;  // the transfer worked and the status is 2xx
    int status = 0;   // 0: no answer at all
    std::string body;
    std::string url;   // as it was asked for
    std::string from;  // where the answer came from, after all redirects
};

struct Request {
    std::string url;
    bool post = false;
    std::string body;
    std::vector<std::string> headers;  // "Content-Type: application/json"
    double timeout = 30;               // seconds for the whole transfer
    std::size_t largest = 64 << 20;    // bytes of a reply: above any picture or list, below what would hurt
};

using OnReply = std::function<void(const Reply&)>;

// Web requests. The reply always comes on the main thread, in a later frame, also for an empty address. Wrap
// the callback in whileAlive() when a node waits for it.
class Http {
public:
    static void get(const std::string& url, OnReply onReply);
    static void post(const std::string& url, const std::string& body, OnReply onReply);
    static void send(Request request, OnReply onReply);
    static std::string encoded(const std::string& value);  // for a value put into an address
    static std::string decoded(const std::string& value);
};

// Who carries requests out: the network, or a test.
class HttpSender {
public:
    virtual ~HttpSender() = default;
    virtual void send(Request request, OnReply onReply) = 0;
};
