/*
 * Asks the server for its time, keeps the last good answer and dispatches it. updateTime stops a
 * request of its own that still runs, and resume asks again only if updateTime was called before.
 */
#include "app/session/ServerTimeSubsystem.h"

#include "app/api/IServerAPI.h"
#include "core/logging/LogMan.h"

namespace pyxa {

void ServerTimeSubsystem::updateTime() {
    _updateTime.stop();
    _isStarted = true;
    _updateTime = start(updateTime_co());
}

void ServerTimeSubsystem::resume() {
    if (_isStarted) updateTime();
}

Routine ServerTimeSubsystem::updateTime_co() {
    const auto time = _api->ask(calls::getTime);
    co_await time;
    if (time->isError() || !time->result().Data) {
        LogMan::getClassLogger<ServerTimeSubsystem>().e("The server's time is unknown: {0}", {time->error()});
        co_return;
    }
    // Stored before the dispatch, so that listeners who look here find the new time.
    LastFetchedServerTime = time->result().Data;
    _serverTimeUpdatedSignal->dispatch(*LastFetchedServerTime);
}

}  // namespace pyxa
