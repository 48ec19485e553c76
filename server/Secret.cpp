/*
 * Draws secrets from 16 random bytes, written as 32 digits, and turns texts into their SHA-256
 * digest.
 */
#include "server/Secret.h"

#include "core/utility/Crypto.h"

namespace server {

std::string drawSecret() {
    std::string bytes(16, 0);
    pyxa::drawRandom(bytes.data(), bytes.size());
    return pyxa::toHex(bytes);
}

std::string digest(std::string_view text) {
    return pyxa::sha256(text);
}

}  // namespace server
