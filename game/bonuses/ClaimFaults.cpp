#include "game/bonuses/ClaimFaults.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/PlayerCommands.h"
#include "core/commands/CommandsExecutor.h"
#include "core/logging/LogMan.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/Rewards.h"

namespace pyxa {
void ClaimFaults::report(std::string_view claim, const std::string& failure) {
    LogMan::getClassLogger<ClaimFaults>().w("{0} can't be claimed: {1}", {std::string(claim), failure});
    _showAlertSignal->dispatch(
        {.Message = SORRY, .PositiveButtonText = "CLOSE", .Title = "NOT YET", .Symbol = "lantern"});
    sync();
}

void ClaimFaults::post(const CallFault& fault, bool isLost, const std::string& reason) {
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                .ErrorCode = isLost ? fault.LostCode : fault.RefusedCode,
                                .ErrorTitle = fault.Title,
                                .ErrorMessage = (isLost ? fault.Lost : fault.Refused) + reason});
}

// Whoever has refused the claim may be away for longer, so it is asked until it answers. If something else was asked
// for meanwhile, nobody knows whether the answer holds it: then it is asked for again.
Routine ClaimFaults::update() {
    constexpr float betweenTries = 3;  // seconds
    for (int before = -1; before != _rewards->expectedSoFar();) {
        co_await until([this] { return _rewards->areAllThere(); });
        const int expected = _rewards->expectedSoFar();
        const auto resources = _commands->execute<SyncPlayerResourcesCmd>(false);
        co_await resources;
        if (resources->isError()) {
            co_await seconds(betweenTries);
        } else {
            before = expected;
        }
    }
}

}  // namespace pyxa
