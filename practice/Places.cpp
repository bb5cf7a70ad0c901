/*
 * Takes web addresses apart and reads from the deployment file where the portal's services are.
 * Url::read() splits by searching and checks nothing, so parts that are absent keep their
 * defaults. The second game server is not in the file: its address is worked out from the first.
 */
#include "practice/Places.h"

#include <arpa/inet.h>
#include <netinet/in.h>

#include <cstdlib>

#include "util/Json.h"

namespace practice {

Url Url::read(const std::string& text) {
    Url url;
    const std::size_t scheme = text.find("://");
    const std::size_t start = scheme == std::string::npos ? 0 : scheme + 3;
    // The search begins after the scheme, whose own slashes would otherwise count as the path.
    // Without a slash, min turns npos into the end of the text. So "host:8080/a?b=1" gives host,
    // 8080 and "/a?b=1".
    const std::size_t path = std::min(text.find('/', start), text.size());
    url.host = text.substr(start, path - start);
    if (path < text.size()) url.path = text.substr(path);
    if (const std::size_t port = url.host.find(':'); port != std::string::npos) {
        url.port = std::atoi(url.host.c_str() + port + 1);
        url.host.resize(port);
    }
    return url;
}

Places Places::read(const std::string& deployment) {
    const json::Document values = json::parse(deployment);
    const auto text = [&values](const char* key) { return json::text(values, key); };
    const std::string gameServer = text("gameServer");
    // Only the part before the first semicolon counts; without one, npos keeps the whole text.
    return {.gameServer = gameServer.substr(0, gameServer.find(';')),
            .configLinks = text("configLinks"),
            .registration = text("registration"),
            .updateInfo = text("updateInfo"),
            .configuration = text("configuration"),
            .serverList = text("serverList"),
            .cardPayment = text("cardPayment"),
            .exchangeRates = text("exchangeRates"),
            .pagesHost = text("pagesHost"),
            .avatars = text("avatars"),
            .socialNetwork = text("socialNetwork"),
            .hotline = text("hotline")};
}

std::string Places::otherGameServer() const {
    in_addr address{};
    inet_pton(AF_INET, gameServer.c_str(), &address);
    // Added in host byte order, so that the last number grows and a 255 carries into the one
    // before it. gameServer has to be a dotted IPv4 address, not a name.
    address.s_addr = htonl(ntohl(address.s_addr) + 1);
    return inet_ntoa(address);
}

}  // namespace practice
