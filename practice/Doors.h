#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace practice {

// Somebody at the other end of a connection. Deleted once the connection is over.
class Visitor {
public:
    virtual ~Visitor() = default;
    virtual void heard(std::string_view bytes) = 0;
    virtual void pass(double /*seconds*/) {}
    virtual double patience() const = 0;  // seconds without a word until the connection is cut

    void say(std::string_view bytes) {
        if (!leaving_) unsaid_ += bytes;
    }
    void hangUp() { leaving_ = true; }  // when all is said

private:
    friend class Doors;
    std::string unsaid_;
    double silence_ = 0;
    bool leaving_ = false;
};

bool isLoopback(const std::string& host);

// Where the portal can be reached, and everybody who came in. One thread serves them all.
class Doors {
public:
    using Welcome = std::function<std::unique_ptr<Visitor>()>;

    Doors() = default;
    ~Doors();
    Doors(const Doors&) = delete;

    // Loopback addresses only: nobody but this machine's own players may come in. Throws for any other, and
    // for one that is taken.
    void open(const std::string& host, int port, Welcome welcome);

    void serve(int milliseconds);  // waits at most so long for something to do, and does it
    void pass(double seconds);

private:
    struct Door {
        int socket;
        Welcome welcome;
    };
    struct Talk {
        int socket;
        std::unique_ptr<Visitor> visitor;
        bool over = false;
    };

    void admit(const Door& door);
    static void listen(Talk& talk);
    static void speak(Talk& talk);
    void speakToAll();
    void seeOff();

    std::vector<Door> doors_;
    std::vector<Talk> talks_;
};

}  // namespace practice
