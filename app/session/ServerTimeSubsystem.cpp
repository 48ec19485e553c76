#include "app/session/ServerTimeSubsystem.h"

#include "app/api/IServerAPIv2.h"
#include "core/logging/LogMan.h"

namespace Kelvra::Pyxa {

void ServerTimeSubsystem::UpdateTime() {
    _updateTime.stop();
    _isStarted = true;
    _updateTime = start(UpdateTime_co());
}

void ServerTimeSubsystem::resume() {
    if (_isStarted) UpdateTime();
}

Routine ServerTimeSubsystem::UpdateTime_co() {
    const auto time = _api->GetTime();
    co_await time;
    const std::string failure = failureOf(*time);
    if (!failure.empty() || !time->Result().Data) {
        LogMan::getClassLogger<ServerTimeSubsystem>().e("The server's time is unknown: {0}", {failure});
        co_return;
    }
    LastFetchedServerTime = time->Result().Data;
    _serverTimeUpdatedSignal->dispatch(*LastFetchedServerTime);
}

}  // namespace Kelvra::Pyxa
