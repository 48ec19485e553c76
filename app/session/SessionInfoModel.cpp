#include "app/session/SessionInfoModel.h"

#include <openssl/evp.h>

#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "engine/base/Json.h"
#include "platform/network/IComm.h"

namespace Kelvra::Pyxa {
namespace {

struct SessionInfo {
    std::string SID;
    void members(Members& m) { m("SID", SID); }
};

std::string fromBase64(const std::string& text) {
    std::string bytes(text.size(), 0);
    const int size =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                        reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    bytes.resize(static_cast<std::size_t>(std::max(size, 0)));
    return bytes.substr(0, bytes.find('\0'));  // what only fills the last block up
}

}  // namespace

void SessionInfoModel::SetSessionToken(std::string token) {
    if (token.empty()) return _rebootSignal->dispatch();
    _sessionToken = std::move(token);
    _environment->Variables["STOKEN"] = _sessionToken;

    SessionInfo info;
    const std::string error = fromJson(fromBase64(_sessionToken), info);
    if (!error.empty()) {
        LogMan::getClassLogger<SessionInfoModel>().e("Can't parse session token to session id with error: {0}",
                                                     {error});
    }
    _sessionId = info.SID;
}

}  // namespace Kelvra::Pyxa
