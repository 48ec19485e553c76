/*
 * Carries a change of the player's level to the rest of the game. At the start one command waits
 * for the level service to load its numbers. On each new level the other takes all it needs from
 * its argument and passes it on in turn: to analytics where present, to achievements and mini
 * challenges, to the player's coins and VIP points, and last to the dialog.
 */
#include "slots/services/LevelCommands.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "core/logging/LogMan.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/IMiniChallengeSubsystem.h"

namespace pyxa {

Routine InitLevelConfigCmd::execAsync() {
    co_await _levelConfig->initConfig();
}

void LevelChangedCmd::startExecution() {
    LogMan::getClassLogger<LevelChangedCmd>().d("Player level changed from {0} to {1}",
                                                {_level->PreviousLevel, _level->NewLevel});
    if (_analytics) postAnalytics();
    _achievementTrackSignal->dispatch({AchievementID::level, _level->NewLevel});
    // Challenges count levels gained, not the level reached: from 4 to 7 sends 3.
    _miniChallengeTrackSignal->dispatch({ChallengeType::Level_up_count, _level->NewLevel - _level->PreviousLevel});
    _resources->changeCredits(_level->CreditsBonus, ChangeType::RollingSilent);
    _resources->changeVIPPoints(_level->VIPBonus);
    _showLevelUpSignal->dispatch({_level->NewLevel, _level->CreditsBonus, _level->VIPBonus});
}

void LevelChangedCmd::postAnalytics() {
    // Goes by the argument, since the level service still holds the previous level now.
    const bool isBingoActive = _benefits->BingoGame || _level->NewLevel >= _playerData->BingoUnlockLvl;
    _analytics->postLevelUp({_level->VIPBonus, _level->CreditsBonus, isBingoActive});
    _analytics->postBonusCollect({.type = BonusCollectType::LEVEL_UP}, {.coinsAmount = _level->CreditsBonus});
}

}  // namespace pyxa
