#pragma once
#include "core/commands/Command.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {

struct GlobalBenefitsData;
class IAnalyticsProvider;
class PlayerResources;
struct MiniChallengeTrackSignal;
class PlayerDataModel;
struct WorldAchievementTrackSignal;

// A step of the game's start: which level the player has.
class InitLevelConfigCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<LevelConfigSubsystem> _levelConfig{this};
};

// All that a new level brings: its reward, which the server has booked already, and a dialog about it.
class LevelChangedCmd : public Command {
    void startExecution() override;
    void postAnalytics();

    Argument<LevelChangedArgs> _level{this};
    Inject<PlayerResources> _resources{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<MiniChallengeTrackSignal> _miniChallengeTrackSignal{this};
    Inject<ShowLevelUpSignal> _showLevelUpSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
