#pragma once

#include <openssl/ssl.h>

#include <future>
#include <memory>
#include <string>

// A server with a certificate that nobody vouches for. A client must break off, and say that this is why.
class UntrustedServer {
public:
    UntrustedServer();
    std::string url() const;  // https
    bool refused();           // what its one client did; waits for it

private:
    template <class Thing, void (*destroy)(Thing*)>
    struct Owned : std::unique_ptr<Thing, decltype(destroy)> {
        explicit Owned(Thing* thing) : std::unique_ptr<Thing, decltype(destroy)>(thing, destroy) {}
    };
    Owned<SSL_CTX, SSL_CTX_free> server_;
    Owned<BIO, BIO_free_all> door_;
    std::future<int> complaint_;
};
