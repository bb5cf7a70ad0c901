#include "practice/pages/Pages.h"

#include <charconv>
#include <utility>

namespace practice {

namespace {

std::string decoded(std::string_view value) {
    std::string text;
    for (std::size_t at = 0; at < value.size(); ++at) {
        auto byte = static_cast<unsigned char>(value[at]);
        if (byte == '%' && at + 2 < value.size()) {
            std::from_chars(value.data() + at + 1, value.data() + at + 3, byte, 16);
            at += 2;
        }
        text += static_cast<char>(byte);
    }
    return text;
}

}  // namespace

void Site::serve(const std::string& address, WebAnswer always) {
    pages.push_back(
        {fixedPath(address), [always = std::move(always)](const std::string&) { return always; }});
}

std::string fixedPath(const std::string& address) {
    const std::string path = Url::read(address).path;
    return path.substr(0, path.find_first_of("%?"));
}

std::string parameter(std::string_view query, const std::string& name) {
    for (const char before : {'?', '&'}) {
        const std::string key = before + name + '=';
        if (const std::size_t at = query.find(key); at != std::string_view::npos) {
            query.remove_prefix(at + key.size());
            return decoded(query.substr(0, query.find('&')));
        }
    }
    return {};
}

WebAnswer article(const std::string& title, const std::string& body) {
    return {"<!doctype html><html lang=\"vi\"><title>" + title +
                "</title><body style=\"font-family: sans-serif; max-width: 40em; margin: 2em auto\"><h1>" +
                title + "</h1>" + body + "</body></html>",
            "text/html; charset=utf-8"};
}

}  // namespace practice
