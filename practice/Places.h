#pragma once

#include <string>

namespace practice {

// An address as the web writes them, taken apart.
struct Url {
    std::string host;
    int port = 80;
    std::string path = "/";  // with what is asked for

    static Url read(const std::string& text);
};

// Where the client looks for its portal. Read from the client's own deployment file, so that both always
// agree.
struct Places {
    static Places read(const std::string& deployment);

    std::string gameServer;
    std::string otherGameServer() const;  // the next address; some games live there

    std::string configLinks;
    std::string registration;
    std::string updateInfo;
    std::string configuration;
    std::string serverList;
    std::string cardPayment;
    std::string exchangeRates;
    std::string pagesHost;
    std::string avatars;
    std::string socialNetwork;
    std::string hotline;
};

}  // namespace practice
