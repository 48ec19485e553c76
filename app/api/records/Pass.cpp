#include "app/api/records/Pass.h"

#include "app/api/records/EncryptedRequest.h"
#include "core/utility/Crypto.h"

namespace Kelvra::Pyxa {

std::string passOf(const SharedSecrets& secrets) {
    return Zimbre::sha256("pass " + secrets.WagerSalt);
}

}  // namespace Kelvra::Pyxa
