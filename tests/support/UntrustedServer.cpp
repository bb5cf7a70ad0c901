/*
 * Makes a certificate signed with its own key and offers it to one TLS client on a free local
 * port. The port listens before the constructor returns, so url() can be used at once. The
 * handshake runs on another thread, and its error reason reaches refused() through a future.
 */
#include "support/UntrustedServer.h"

#include <openssl/err.h>
#include <openssl/x509.h>

#include <stdexcept>

UntrustedServer::UntrustedServer()
    : server_(SSL_CTX_new(TLS_server_method())), door_(BIO_new_accept("127.0.0.1:0")) {
    const Owned<EVP_PKEY, EVP_PKEY_free> key(EVP_EC_gen("P-256"));
    const Owned<X509, X509_free> paper(X509_new());
    // Valid from an hour ago for two hours, so the dates give no reason to refuse.
    X509_gmtime_adj(X509_getm_notBefore(paper.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(paper.get()), 3600);
    X509_set_pubkey(paper.get(), key.get());
    if (X509_sign(paper.get(), key.get(), EVP_sha256()) <= 0 ||
        SSL_CTX_use_certificate(server_.get(), paper.get()) != 1 ||
        SSL_CTX_use_PrivateKey(server_.get(), key.get()) != 1 ||
        BIO_do_accept(door_.get()) <= 0)  // listens; the next one waits for a client
        throw std::runtime_error("no TLS server for a test");
    complaint_ = std::async(std::launch::async, [this] {
        BIO_do_accept(door_.get());
        BIO* const line = BIO_pop(door_.get());
        const Owned<SSL, SSL_free> talk(SSL_new(server_.get()));
        SSL_set_bio(talk.get(), line, line);
        return SSL_accept(talk.get()) == 1 ? 0 : ERR_GET_REASON(ERR_peek_last_error());
    });
}

std::string UntrustedServer::url() const {
    return std::string("https://127.0.0.1:") + BIO_get_accept_port(door_.get());
}

bool UntrustedServer::refused() {
    // The future gives its value once, so call this once.
    return complaint_.get() == SSL_R_TLSV1_ALERT_UNKNOWN_CA;
}
