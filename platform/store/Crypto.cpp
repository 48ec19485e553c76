/*
 * Fills memory with random bytes from OpenSSL, and gives the SHA-256 digest of a text in
 * lower-case hexadecimal digits.
 */
#include "platform/store/Crypto.h"

#include <openssl/rand.h>
#include <openssl/sha.h>

#include <stdexcept>

namespace Kelvra::Zimbre {

void drawRandom(void* bytes, std::size_t count) {
    // RAND_bytes counts in int, so count has to fit into one.
    if (RAND_bytes(static_cast<unsigned char*>(bytes), static_cast<int>(count)) != 1) {
        throw std::runtime_error("The system offers no random numbers");
    }
}

std::string sha256(std::string_view bytes) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest);
    std::string text;
    for (const unsigned char byte : digest) {
        // The high half goes first: 0x0A gives "0a", with its zero.
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

}  // namespace Kelvra::Zimbre
