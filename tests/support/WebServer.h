#pragma once

#include <functional>
#include <list>
#include <string>
#include <thread>

// A web server on this machine for one test. Answers each connection once, all of them side by side; again
// after a reply that says "Connection: keep-alive".
class WebServer {
public:
    struct Asked {
        std::string line;     // "GET /path HTTP/1.1"
        std::string headers;  // as they came
        std::string body;
        std::string path() const;
    };
    // The reply as it goes over the wire; page() writes a whole one. Called on the server's threads.
    using Answer = std::function<std::string(const Asked&)>;
    static std::string page(const std::string& body, const std::string& status = "200 OK",
                            const std::string& headers = {});

    explicit WebServer(Answer answer);  // none: takes connections and never says a word
    ~WebServer();
    WebServer(const WebServer&) = delete;

    std::string url(const std::string& path = "/") const;

private:
    void serve(int connection) const;
    bool serveOnce(int connection) const;

    Answer answer_;
    int socket_;
    int port_ = 0;
    std::list<std::thread> talks_;
    std::thread door_;
};
