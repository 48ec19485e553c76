/*
 * Wraps OpenSSL's random bytes, SHA-256 and Base64 for strings that may hold any byte, and writes
 * digests as hexadecimal text.
 */
#include "core/utility/Crypto.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <stdexcept>

namespace pyxa {

void drawRandom(void* bytes, std::size_t count) {
    // RAND_bytes takes an int, so count must fit into one.
    if (RAND_bytes(static_cast<unsigned char*>(bytes), static_cast<int>(count)) != 1) {
        throw std::runtime_error("The system offers no random numbers");
    }
}

std::string sha256(std::string_view bytes) {
    char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
           reinterpret_cast<unsigned char*>(digest));
    return toHex({digest, sizeof(digest)});
}

std::string toHex(std::string_view bytes) {
    std::string text;
    for (const char c : bytes) {
        // A plain char may be negative, and its shifted value would then index before the digits.
        const auto byte = static_cast<unsigned char>(c);
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::string toBase64(std::string_view bytes) {
    // Three bytes make four characters, a started group counts in full, and EVP_EncodeBlock adds a
    // zero at the end: 4 bytes need 8 + 1, and resize drops the 1.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, 0);
    text.resize(static_cast<std::size_t>(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                                         reinterpret_cast<const unsigned char*>(bytes.data()),
                                                         static_cast<int>(bytes.size()))));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3 + 3, 0);
    const int size =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                        reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    if (size < 0) return std::nullopt;
    // EVP_DecodeBlock counts padding as zero bytes: "TQ==" yields 3, of which 2 are cut to leave
    // the single "M".
    bytes.resize(static_cast<std::size_t>(size) - (text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0));
    return bytes;
}

}  // namespace pyxa
