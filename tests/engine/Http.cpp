#include "engine/Http.h"

#include <gtest/gtest.h>
#include <openssl/err.h>
#include <openssl/ssl.h>
#include <openssl/x509.h>

#include <future>
#include <optional>

#include "engine/Log.h"
#include "support/TestStage.h"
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
    const Reply reply = stage.ask({.url = silent.url("/login?pass=hunter2"), .timeout = 0.05});
    logs::setSink(nullptr);
    EXPECT_FALSE(reply.ok);
    EXPECT_NE(log.find(silent.url("/login")), std::string::npos) << log;
    EXPECT_EQ(log.find("hunter2"), std::string::npos) << log;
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
}

// The server has a certificate that nobody vouches for. The client must break off, and say that this is why.
TEST(Http, ChecksCertificates) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> paper(X509_new(), X509_free);
    X509_gmtime_adj(X509_getm_notBefore(paper.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(paper.get()), 3600);
    X509_set_pubkey(paper.get(), key.get());
    ASSERT_GT(X509_sign(paper.get(), key.get(), EVP_sha256()), 0);
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> server(SSL_CTX_new(TLS_server_method()),
                                                                   SSL_CTX_free);
    ASSERT_EQ(SSL_CTX_use_certificate(server.get(), paper.get()), 1);
    ASSERT_EQ(SSL_CTX_use_PrivateKey(server.get(), key.get()), 1);

    const std::unique_ptr<BIO, decltype(&BIO_free_all)> door(BIO_new_accept("127.0.0.1:0"), BIO_free_all);
    ASSERT_GT(BIO_do_accept(door.get()), 0);  // listens; the next one waits for a client
    auto complaint = std::async(std::launch::async, [&] {
        BIO_do_accept(door.get());
        BIO* const line = BIO_pop(door.get());
        const std::unique_ptr<SSL, decltype(&SSL_free)> talk(SSL_new(server.get()), SSL_free);
        SSL_set_bio(talk.get(), line, line);
        return SSL_accept(talk.get()) == 1 ? 0 : ERR_GET_REASON(ERR_peek_last_error());
    });
    OnlineStage stage;
    const std::string url = std::string("https://127.0.0.1:") + BIO_get_accept_port(door.get());
    EXPECT_EQ(stage.ask({.url = url}).status, 0);
    EXPECT_EQ(complaint.get(), SSL_R_TLSV1_ALERT_UNKNOWN_CA);
}

}  // namespace
