#pragma once

#include <functional>
#include <memory>
#include <string>

// A talk with a server in named events, each with a value in JSON.
class EventChannel {
public:
    struct Calls {  // on the main thread, and none once the channel has gone
        // First comes "connect". The message is a list in JSON: the name and what came with it.
        std::function<void(const std::string& name, const std::string& message)> event;
        std::function<void(const std::string& error)> closed;  // no error: the server wanted it so
    };
    virtual ~EventChannel() = default;

    virtual void emit(const std::string& name, const std::string& json) = 0;  // dropped while not connected
};

// With a Socket.IO server, at an address like "https://host:port/namespace". A channel that has closed stays
// closed; make another one.
class SocketIo : public EventChannel {
public:
    SocketIo(std::string address, Calls calls);
    ~SocketIo() override;
    void emit(const std::string& name, const std::string& json) override;

private:
    class Line;
    std::shared_ptr<Line> line_;
};
