#include "engine/net/Http.h"

#include <gtest/gtest.h>

#include <atomic>
#include <future>
#include <optional>

#include "engine/base/Log.h"
#include "engine/net/Address.h"
#include "support/TestStage.h"
#include "support/UntrustedServer.h"
#include "support/WebServer.h"

namespace {

struct OnlineStage : TestStage {
    OnlineStage() { http_ = nullptr; }  // the stage makes the real one

    Reply ask(Request request) {
        std::optional<Reply> reply;
        Http::send(std::move(request), [&](const Reply& got) { reply = got; });
        EXPECT_TRUE(until([&] { return reply.has_value(); }));
        return reply.value_or(Reply{.status = -1});
    }
};

std::string answer(const WebServer::Asked& asked) {
    const std::string path = asked.path();
    if (path == "/hello") return WebServer::page("hello");
    if (path == "/echo") return WebServer::page(asked.line + "|" + asked.headers + "|" + asked.body);
    if (path == "/packed")  // the same, by gzip
        return WebServer::page(
            std::string("\037\213\010\0\0\0\0\0\002\003\313\110\315\311\311\007\0\206\246\020\066\005\0\0\0",
                        25),
            "200 OK", "Content-Encoding: gzip\r\n");
    if (path == "/moved") return WebServer::page("", "302 Found", "Location: /hello\r\n");
    if (path == "/to-file") return WebServer::page("", "302 Found", "Location: file:///etc/passwd\r\n");
    if (path == "/circle") return WebServer::page("", "302 Found", "Location: /circle\r\n");
    if (path == "/cut") return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
    if (path == "/huge") return WebServer::page("more than twenty letters");
    return WebServer::page("nothing here", "404 Not Found");
}

TEST(Http, SaysWhatBecameOfARequest) {
    const struct {
        std::string url;
        bool ok;
        int status;
        std::string body;
    } cases[] = {
        {"/hello", true, 200, "hello"},
        {"/packed", true, 200, "hello"},
        {"/moved", true, 200, "hello"},
        {"/none", false, 404, "nothing here"},
        {"/cut", false, 200, ""},
        {"/huge", false, 200, ""},
        {"/to-file", false, 302, ""},
        {"/circle", false, 302, ""},
        {"file:///etc/passwd", false, 0, ""},
        {"", false, 0, ""},
        {"http://127.0.0.1:1/", false, 0, ""},
    };
    const WebServer server(answer);
    OnlineStage stage;
    for (const auto& [url, ok, status, body] : cases) {
        const std::string whole = url[0] == '/' ? server.url(url) : url;
        const Reply reply = stage.ask({.url = whole, .largest = 20});
        EXPECT_EQ(reply.ok, ok) << url;
        EXPECT_EQ(reply.status, status) << url;
        EXPECT_EQ(reply.body, body) << url;
        EXPECT_EQ(reply.url, whole);
    }
    EXPECT_EQ(stage.ask({.url = server.url("/moved")}).from, server.url("/hello"));
}

TEST(Http, PostsABodyWithHeaders) {
    const WebServer server(answer);
    OnlineStage stage;
    const std::string body("a=1\0b", 5);
    const Reply reply = stage.ask(
        {.url = server.url("/echo"), .post = true, .body = body, .headers = {"Content-Type: text/odd"}});
    EXPECT_EQ(reply.body.find("POST /echo"), 0u);
    EXPECT_NE(reply.body.find("Content-Type: text/odd\r\n"), std::string::npos);
    EXPECT_EQ(reply.body.substr(reply.body.rfind('|') + 1), body);
}

TEST(Http, RequestsRunSideBySide) {
    std::promise<void> second;
    const WebServer server([&](const WebServer::Asked& asked) {
        if (asked.path() == "/first")
            second.get_future().wait();
        else
            second.set_value();
        return WebServer::page("");
    });
    OnlineStage stage;
    int replies = 0;
    for (const char* path : {"/first", "/second"})
        Http::get(server.url(path), [&](const Reply& reply) { replies += reply.ok; });
    EXPECT_TRUE(stage.until([&] { return replies == 2; }));
}

TEST(Http, GivesUpInTimeAndKeepsSecretsOutOfTheLog) {
    const WebServer silent(nullptr);
    std::string log;
    logs::setSink([&](LogLevel, const std::string& line) { log += line; });
    OnlineStage stage;
    const Reply reply = stage.ask({.url = silent.url("/card/hunter2?pass=hunter2"), .timeout = 0.05});
    logs::setSink(nullptr);
    EXPECT_FALSE(reply.ok);
    EXPECT_NE(log.find("127.0.0.1: "), std::string::npos) << log;
    EXPECT_EQ(log.find("hunter2"), std::string::npos) << log;
}

// A card would be used twice, and the player told of the second time.
TEST(Http, WhatCostsSomethingGoesOutOnce) {
    std::atomic<int> payments = 0;
    const WebServer server([&](const WebServer::Asked& asked) -> std::string {
        if (asked.path() == "/first")
            return "HTTP/1.1 200 OK\r\nConnection: keep-alive\r\nContent-Length: 0\r\n\r\n";
        ++payments;
        return "";  // and hangs up
    });
    OnlineStage stage;
    EXPECT_TRUE(stage.ask({.url = server.url("/first")}).ok);
    EXPECT_FALSE(stage.ask({.url = server.url("/pay"), .headers = {"Connection: close"}}).ok);
    EXPECT_EQ(payments, 1);
}

TEST(Http, AStageMayEndWithRequestsUnderWay) {
    const WebServer silent(nullptr);
    const auto held = std::make_shared<int>();
    {
        OnlineStage stage;
        Http::get(silent.url(), [held](const Reply&) { FAIL() << "nobody is there any more"; });
        stage.step(0);
    }
    EXPECT_EQ(held.use_count(), 1);
}

TEST(Http, EncodesWhatIsPutIntoAnAddress) {
    EXPECT_EQ(Http::encoded("a b&c=%pin%/Nguyễn-1_.~"), "a%20b%26c%3D%25pin%25%2FNguy%E1%BB%85n-1_.~");
    EXPECT_EQ(Http::encoded(""), "");
    EXPECT_EQ(Http::decoded("a%20b%00Nguy%E1%BB%85n+%zz%"), std::string("a b\0Nguyễn+%zz%", 17));
    EXPECT_EQ(Http::decoded(""), "");
}

TEST(Http, OnlyTheHostOfAnAddressIsFitForTheLog) {
    for (const char* url : {"http://pay.example/1234/5678", "https://ann:1234@pay.example:8443/?pin=1234",
                            "pay.example/1234", "ws://pay.example#1234"})
        EXPECT_EQ(hostForLog(url), "pay.example") << url;
    for (const char* url : {"", "http://", "http://1234 5678/"})
        EXPECT_EQ(hostForLog(url), "an address without a host") << url;
}

TEST(Http, ChecksCertificates) {
    UntrustedServer server;
    OnlineStage stage;
    EXPECT_EQ(stage.ask({.url = server.url()}).status, 0);
    EXPECT_TRUE(server.refused());
}

}  // namespace
