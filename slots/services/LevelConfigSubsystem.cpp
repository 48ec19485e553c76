/*
 * Holds the player's level and experience between replies of the server. Loading replaces all
 * numbers and then adds the experience of games that aren't booked yet; later bets only move the
 * experience, and levelUp alone starts a new span.
 */
#include "slots/services/LevelConfigSubsystem.h"

#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/IUnbookedGames.h"
#include "core/logging/LogMan.h"

namespace pyxa {

float LevelConfigSubsystem::levelProgress() const {
    // No span is known before the first reply. Otherwise, with 50 left of 200, the progress is
    // 0.75.
    if (_xpDelta == 0) return 0;
    return static_cast<float>(_xpDelta - _xpLeft) / static_cast<float>(_xpDelta);
}

Task<> LevelConfigSubsystem::initConfig() {
    // Lives until the coroutine ends, so it covers the request as well as the addXP below.
    const auto hold = _games ? _games->holdBack() : nullptr;
    while (_games && _games->isOneUnderWay()) co_await nextFrame();
    const auto config = _api->ask(calls::getLevelConfig);
    co_await config;
    if (config->isError() || !config->result().Data) {
        LogMan::getClassLogger<LevelConfigSubsystem>().e("The player's level is unknown: {0}", {config->error()});
        co_return;
    }
    const LevelConfigResponseData& level = *config->result().Data;
    _currentLevel = level.Level;
    _xp = level.XPTotal;
    _xpLeft = level.XPLeft;
    _xpDelta = level.XPDelta;
    // Must follow the assignments above, which would overwrite it.
    if (_games) addXP(_games->experience());
}

void LevelConfigSubsystem::addXP(std::int64_t xp) {
    _xp += xp;
    // Stops at zero: 50 points with 30 left leave 0, though the total gains all 50.
    setXPLeft(std::max<std::int64_t>(0, _xpLeft - xp));
}

void LevelConfigSubsystem::levelUp(std::int32_t newLevel, std::int64_t xpDelta, std::int64_t xpLeft,
                                   std::int64_t credits, std::int32_t vipPoints) {
    _xpDelta = xpDelta;
    _xpLeft = xpLeft;
    // levelProgress reads the new span, so that is set first; the old level is still needed as the
    // first argument.
    _levelChangedSignal->dispatch({_currentLevel, newLevel, levelProgress(), credits, vipPoints});
    _currentLevel = newLevel;
}

}  // namespace pyxa
