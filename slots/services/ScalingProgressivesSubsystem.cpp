/*
 * Polls the server for each followed jackpot, one after another, and stores the answers in the
 * dictionary its followers are bound to. A failed request is logged and the old amount stays.
 */
#include "slots/services/ScalingProgressivesSubsystem.h"

#include "app/api/IServerAPI.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"

namespace pyxa {
namespace {

constexpr double FETCH_INTERVAL_S = 5;

}  // namespace

Routine ScalingProgressivesSubsystem::poll() {
    for (;;) {
        // Cleared and counted before the requests go out, so a force or a new follower during the
        // round ends the wait below at once.
        _isForced = false;
        const std::size_t followers = _jackpots.bindCount();
        for (std::string& key : _jackpots.followedKeys()) co_await fetch(std::move(key));
        co_await WaitUntilWithTimeout([&] { return _isForced || _jackpots.bindCount() != followers; },
                                      FETCH_INTERVAL_S);
    }
}

Routine ScalingProgressivesSubsystem::fetch(std::string key) {
    const auto reply = _api->ask(calls::getScalingProgressive, key);
    co_await reply;
    if (reply->isError()) {
        LogMan::getClassLogger<ScalingProgressivesSubsystem>().e(
            "Could not get scaling progressive {0} info. Error: {1}", {key, reply->error()});
    } else if (reply->result().Data) {
        _jackpots.set(key, *reply->result().Data);
    }
}

}  // namespace pyxa
