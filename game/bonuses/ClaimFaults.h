#pragma once
#include "core/runtime/Service.h"

namespace pyxa {

// How those who make the game read of a call that fails, on its way or by the answer of the server.
struct CallFault {
    const char* Title;
    int LostCode, RefusedCode;
    const char *Lost, *Refused;  // what the reason follows
};

// For claims that were refused or got lost on the way. The player learns of it; and since only the server knows whether
// it has booked them, it is asked what the player has now.
class ClaimFaults : public Service {
public:
    static constexpr double lateAfter = 5;  // seconds without an answer

    void report(std::string_view claim, const std::string& failure);
    void post(const CallFault& fault, bool isLost, const std::string& reason);  // the player learns nothing
    void sync() { start(update()); }                                            // only asks the server

private:
    Routine update();

    Inject<class CommandsExecutor> _commands{this};
    Inject<class Rewards> _rewards{this};
    Inject<struct ShowAlertSignal> _showAlertSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
