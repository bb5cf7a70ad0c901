#pragma once

#include <memory>

#include "engine/net/Http.h"

class Inbox;

// Carries requests out side by side, on one thread of its own. When it goes, those under way are dropped and
// their callbacks are never called.
class HttpClient : public HttpSender {
public:
    explicit HttpClient(std::shared_ptr<Inbox> inbox);  // where replies are put
    ~HttpClient() override;
    void send(Request request, OnReply onReply) override;

private:
    struct Worker;
    std::unique_ptr<Worker> worker_;
};
