/*
 * Seals and opens texts with libsodium's secret-key box. Both directions call key() first, which
 * loads or creates the key on first use and then keeps it in memory. A sealed text is the nonce,
 * followed by the authentication tag and the encrypted bytes.
 */
#include "engine/base/Secret.h"

#include <sodium.h>

#include "engine/base/Files.h"

namespace {

unsigned char* bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* bytes(const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string random(std::size_t size) {
    std::string out(size, 0);
    randombytes_buf(out.data(), size);
    return out;
}

}  // namespace

const std::string& Secret::key() {
    if (!key_.empty() || sodium_init() < 0) return key_;
    if (auto kept = Files::load(file_)) {
        if (kept->size() == crypto_secretbox_KEYBYTES) return key_ = std::move(*kept);
        Files::setAside(file_);
    }
    std::string fresh = random(crypto_secretbox_KEYBYTES);
    // The key counts only once it is on the disk; otherwise nothing sealed with it could be opened
    // after a restart. On failure key_ stays empty and the next call tries again.
    if (Files::replace(file_, fresh)) key_ = std::move(fresh);
    return key_;
}

std::string Secret::sealed(const std::string& plain) {
    if (key().empty()) return {};
    // A fresh nonce for each text, since one must not repeat under the same key.
    std::string out = random(crypto_secretbox_NONCEBYTES);
    out.resize(out.size() + crypto_secretbox_MACBYTES + plain.size());
    crypto_secretbox_easy(bytes(out) + crypto_secretbox_NONCEBYTES, bytes(plain), plain.size(), bytes(out),
                          bytes(key_));
    return out;
}

std::optional<std::string> Secret::opened(const std::string& sealed) {
    constexpr std::size_t frame = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
    // Checked before the subtraction below, which would wrap around for a shorter text.
    if (sealed.size() < frame || key().empty()) return std::nullopt;
    std::string plain(sealed.size() - frame, 0);
    if (crypto_secretbox_open_easy(bytes(plain), bytes(sealed) + crypto_secretbox_NONCEBYTES,
                                   sealed.size() - crypto_secretbox_NONCEBYTES, bytes(sealed),
                                   bytes(key_)) != 0)
        return std::nullopt;
    return plain;
}
