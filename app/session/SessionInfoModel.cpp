/*
 * Takes in a new session token, passes it on to the environment's variables and reads the
 * session's id out of it, as Base64 around JSON.
 */
#include "app/session/SessionInfoModel.h"

#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "core/utility/Crypto.h"
#include "engine/base/Json.h"
#include "platform/network/CommSubsystem.h"

namespace pyxa {
namespace {

struct SessionInfo {
    std::string SID;
    void members(Members& m) { m("SID", SID); }
};

}  // namespace

void SessionInfoModel::setSessionToken(std::string token) {
    // An empty token asks for a reboot, and the former token and id stay as they are.
    if (token.empty()) return _rebootSignal->dispatch();
    _sessionToken = std::move(token);
    _environment->Variables["STOKEN"] = _sessionToken;

    SessionInfo info;
    const std::string error = fromJson(fromBase64(_sessionToken).value_or(""), info);
    if (!error.empty()) {
        LogMan::getClassLogger<SessionInfoModel>().e("Can't parse session token to session id with error: {0}",
                                                     {error});
    }
    // Also after a parse error, so that no id of an earlier token remains beside the new one.
    _sessionId = info.SID;
}

}  // namespace pyxa
