#include "server/Secret.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <span>
#include <stdexcept>

namespace server {
namespace {

std::string hexadecimal(std::span<const unsigned char> bytes) {
    std::string text;
    for (unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

}  // namespace

std::string drawSecret() {
    unsigned char bytes[16];
    if (RAND_bytes(bytes, sizeof(bytes)) != 1) throw std::runtime_error("The system gives no secure random numbers");
    return hexadecimal(bytes);
}

std::string digest(std::string_view text) {
    unsigned char bytes[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), bytes);
    return hexadecimal(bytes);
}

std::string toBase64(std::string_view text) {
    std::string encoded((text.size() + 2) / 3 * 4 + 1, 0);
    const auto* bytes = reinterpret_cast<const unsigned char*>(text.data());
    int length =
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()), bytes, static_cast<int>(text.size()));
    encoded.resize(static_cast<std::size_t>(length));
    return encoded;
}

}  // namespace server
