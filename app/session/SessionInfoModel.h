#pragma once
#include <optional>
#include <string>

#include "core/injection/Inject.h"

namespace pyxa {

struct EnvironmentVariableModel;
struct RebootSignal;

// Who plays in this run, and the token that lets them.
class SessionInfoModel : public Injectable {
public:
    std::string PID;
    std::string UID;              // of the installation
    bool FirstSession = false;    // of the player's life
    bool IsBeingDeleted = false;  // the account, or it is gone: a new login would make another

    // The player's usual day, where the server knows it.
    std::optional<double> AverageDailyBet;
    std::optional<double> AverageDailySpins;
    std::optional<double> DailyBetAmount;

    const std::string& sessionToken() const { return _sessionToken; }
    const std::string& sessionId() const { return _sessionId; }  // for reports; it opens nothing
    void setSessionToken(std::string token);                     // all calls carry it from now on

private:
    Inject<EnvironmentVariableModel> _environment{this};
    Inject<RebootSignal> _rebootSignal{this};

    std::string _sessionToken;
    std::string _sessionId;
};

}  // namespace pyxa
