#pragma once
#include "core/commands/Command.h"
#include "slots/services/ILevelConfigSubsystem.h"

namespace Kelvra::Pyxa {

struct GlobalBenefitsData;
struct MCTrackSignal;
struct WFAchievementTrackSignal;
class IAnalyticsProvider;
class IPlayerResources;
class PlayerDataModel;

// A step of the game's start: which level the player has.
class InitLevelConfigCmd : public AsyncCommand {
    Routine ExecAsync() override;

    Inject<ILevelConfigSubsystem> _levelConfig{this};
};

// All that a new level brings: its reward, which the server has booked already, and a dialog about it.
class LevelChangedCmd : public Command {
    void startExecution() override;
    void postAnalytics();

    Argument<LevelChangedArgs> _level{this};
    Inject<IPlayerResources> _resources{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<WFAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<MCTrackSignal> _miniChallengeTrackSignal{this};
    Inject<ShowLevelUpSignal> _showLevelUpSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace Kelvra::Pyxa
