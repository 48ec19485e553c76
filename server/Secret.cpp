#include "server/Secret.h"

#include "core/utility/Crypto.h"

namespace server {

std::string drawSecret() {
    std::string bytes(16, 0);
    Kelvra::Zimbre::drawRandom(bytes.data(), bytes.size());
    return Kelvra::Zimbre::toHex(bytes);
}

std::string digest(std::string_view text) {
    return Kelvra::Zimbre::sha256(text);
}

}  // namespace server
