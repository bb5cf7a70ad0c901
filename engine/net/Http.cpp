/*
 * Shapes web requests and hands them to the sender of the current Stage; get and post only fill in
 * a Request for send. The two helpers translate values to and from percent encoding, and give an
 * empty string when curl fails.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <memory>

#include "engine/scene/Stage.h"

void Http::get(const std::string& url, OnReply onReply) {
    send({.url = url}, std::move(onReply));
}

void Http::post(const std::string& url, const std::string& body, OnReply onReply) {
    send({.url = url, .post = true, .body = body}, std::move(onReply));
}

void Http::send(Request request, OnReply onReply) {
    Stage::current().http().send(std::move(request), std::move(onReply));
}

std::string Http::encoded(const std::string& value) {
    if (value.empty()) return {};  // curl would look for its end
    const std::unique_ptr<char, decltype(&curl_free)> out(
        curl_easy_escape(nullptr, value.data(), static_cast<int>(value.size())), curl_free);
    return out ? out.get() : "";
}

std::string Http::decoded(const std::string& value) {
    // The length comes from curl, so that a decoded zero byte doesn't cut the value short.
    int size = 0;
    const std::unique_ptr<char, decltype(&curl_free)> out(
        curl_easy_unescape(nullptr, value.data(), static_cast<int>(value.size()), &size), curl_free);
    return out ? std::string(out.get(), static_cast<std::size_t>(size)) : "";
}
