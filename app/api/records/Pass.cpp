/*
 * Hashes a fixed prefix and one secret, so equal salts give equal passes.
 */
#include "app/api/records/Pass.h"

#include "app/api/records/EncryptedRequest.h"
#include "core/utility/Crypto.h"

namespace pyxa {

std::string passOf(const SharedSecrets& secrets) {
    return sha256("pass " + secrets.WagerSalt);
}

}  // namespace pyxa
