/*
 * Collects a web request piece by piece until it is complete, answers it once and hangs up. The
 * head ends at the first empty line, and its Content-Length tells how much body to wait for. Only
 * the path is used; the method and the body are not looked at.
 */
#include "practice/WebVisitor.h"

#include <strings.h>

#include <charconv>

namespace practice {

namespace {

// Bytes, for head and body together.
constexpr std::size_t longestRequest = 64 * 1024;

std::size_t contentLength(std::string_view head) {
    // The line break is part of the name, so it matches only at the start of a header line, in
    // upper or lower case.
    constexpr std::string_view name = "\r\ncontent-length:";
    for (std::size_t at = head.find("\r\n"); at != std::string_view::npos; at = head.find("\r\n", at + 2)) {
        if (head.size() - at < name.size() || strncasecmp(&head[at], name.data(), name.size()) != 0) continue;
        const std::size_t digits = head.find_first_not_of(' ', at + name.size());
        // Stays 0 when no number can be read, and the request then counts as having no body.
        std::size_t length = 0;
        if (digits != std::string_view::npos)
            std::from_chars(head.data() + digits, head.data() + head.size(), length);
        return length;
    }
    return 0;
}

}  // namespace

void WebVisitor::heard(std::string_view bytes) {
    request_ += bytes;
    if (request_.size() > longestRequest) return answer({"", "text/plain", "413 Content Too Large"});
    const std::size_t end = request_.find("\r\n\r\n");
    if (end == std::string::npos) return;
    // Bytes may arrive in any portions, so this waits for the next call while the body is short.
    if (request_.size() - (end + 4) < contentLength(std::string_view(request_).substr(0, end))) return;

    // "GET /path HTTP/1.1"
    const std::size_t start = request_.find(' ') + 1;
    answer(pages_(request_.substr(start, request_.find_first_of(" \r", start) - start)));
}

void WebVisitor::answer(const WebAnswer& answer) {
    // size() counts bytes, as Content-Length must, also where a letter takes several.
    say("HTTP/1.1 " + std::string(answer.status) + "\r\nConnection: close\r\nContent-Type: " + answer.type +
        "\r\nContent-Length: " + std::to_string(answer.body.size()) + "\r\n\r\n" + answer.body);
    hangUp();
}

}  // namespace practice
