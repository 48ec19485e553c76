#pragma once
#include "app/session/WagerClaimedSignal.h"
#include "core/commands/Command.h"

namespace pyxa {

class IAchievementSubsystem;
class LevelConfigSubsystem;
class PlayerResources;
struct WorldAchievementTrackSignal;

// Gives the player what the server has made of a game: experience, levels and gifts.
class WagerClaimedCmd : public Command {
    void startExecution() override;
    void updateLevelConfig(const WagerResponseData& data);
    void trackAchievements();
    void collectGift(const std::vector<Resource>& resources);

    Argument<WagerClaimedArgs> _args{this};
    Inject<LevelConfigSubsystem> _levelConfig{this};
    Inject<PlayerResources> _resources{this};
    Inject<WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<IAchievementSubsystem> _achievements{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
