#pragma once
#include "app/session/WagerClaimedSignal.h"
#include "core/commands/Command.h"

namespace Kelvra::Pyxa {

struct LevelNotChangedSignal;
struct WFAchievementTrackSignal;
class IAchievementSubsystem;
class ILevelConfigSubsystem;
class IPlayerResources;

// Gives the player what the server has made of a game: experience, levels and gifts.
class WagerClaimedCmd : public Command {
    void startExecution() override;
    void UpdateLevelConfig(const WagerResponseData& data);
    void TrackAchievements();
    void CollectGift(const std::vector<Resource>& resources);

    Argument<WagerClaimedArgs> _args{this};
    Inject<ILevelConfigSubsystem> _levelConfig{this};
    Inject<IPlayerResources> _resources{this};
    Inject<LevelNotChangedSignal> _levelNotChangedSignal{this};
    Inject<WFAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<IAchievementSubsystem> _achievements{this, InjectionObligationType::Optional};
};

}  // namespace Kelvra::Pyxa
