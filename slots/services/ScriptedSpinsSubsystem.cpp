/*
 * Matches each game, by its number among the player's wagers, with the spins that the server has
 * scripted. A match at Evaluate makes the machine play a scripted session, which is cleared again
 * at Idle.
 */
#include "slots/services/ScriptedSpinsSubsystem.h"

#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "slots/engine/math/StandardMathConfig.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

WinType winTypeOf(const ScriptedSpinModel& spin) {
    // An unknown win type counts as ignore, and so does scripted_win.
    const WinType type = enumValue<WinType>(spin.WinType).value_or(WinType::ignore);
    return type == WinType::scripted_win ? WinType::ignore : type;
}

}  // namespace

void ScriptedSpinsSubsystem::init() {
    if (_ftueData->ScriptedSpins.empty()) return;
    _gameStateChangedSignal->addListener<&ScriptedSpinsSubsystem::onGameStateChanged>(*this);
}

void ScriptedSpinsSubsystem::onGameStateChanged(const GameStateChangedArgs& args) {
    ISlotGame* game = _slotService->currentSlotGame();
    if (args.CurrentState == SlotGameState::Evaluate) {
        // Returning here leaves _isScripted as it was, so Idle still clears the session.
        if (game && game->isPlayingBonusGame()) return;  // the free spins of a scripted game are luck again
        // With 4 wagers counted, the spin with Index 5 is sought.
        const std::int64_t index = _statsService->getStat(StatsKeys::WAGER_COUNT) + 1;
        const auto& spins = _ftueData->ScriptedSpins;
        const auto spin = std::ranges::find(spins, index, &ScriptedSpinModel::Index);
        _isScripted = spin != spins.end();
        if (_isScripted && game) game->playScriptedSession(winTypeOf(*spin));
    } else if (args.CurrentState == SlotGameState::Idle) {
        if (_isScripted && game) game->clearScriptedSession();
    }
}

}  // namespace pyxa
