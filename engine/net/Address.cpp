/*
 * Lets curl's parser take the host out of an address, and gives a fixed text when there is none to
 * be had.
 */
#include "engine/net/Address.h"

#include <curl/curl.h>

#include <memory>

std::string hostForLog(const std::string& url) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(),
                     CURLU_DEFAULT_SCHEME | CURLU_NON_SUPPORT_SCHEME) == CURLUE_OK)
        curl_url_get(parts.get(), CURLUPART_HOST, &host, 0);
    // curl allocated the host, so curl_free releases it.
    const std::unique_ptr<char, decltype(&curl_free)> kept(host, curl_free);
    return kept ? kept.get() : "an address without a host";
}
