#pragma once
#include <cstdint>

#include "core/signals/Signal.h"
#include "engine/scene/Task.h"

namespace pyxa {

// The player's level. Bets move it forward here at once; the server says when a new level is reached.
class ILevelConfigSubsystem {
public:
    virtual ~ILevelConfigSubsystem() = default;

    virtual std::int32_t currentLevel() const = 0;
    virtual float levelProgress() const = 0;  // from 0 to 1

    virtual std::int64_t xp() const = 0;
    virtual void setXP(std::int64_t xp) = 0;
    virtual std::int64_t xpLeft() const = 0;  // to the next level
    virtual void setXPLeft(std::int64_t xpLeft) = 0;

    virtual engine::Task<> initConfig() = 0;  // asks the server
    virtual void addXP(std::int64_t xp) = 0;
    virtual void levelUp(std::int32_t newLevel, std::int64_t xpDelta, std::int64_t xpLeft, std::int64_t credits,
                         std::int32_t vipPoints) = 0;
};

// While this goes out the service still tells the previous level.
struct LevelChangedArgs {
    std::int32_t PreviousLevel = 0;
    std::int32_t NewLevel = 0;
    float LevelProgress = 0;
    std::int64_t CreditsBonus = 0;
    std::int32_t VIPBonus = 0;
};
struct LevelChangedSignal : Signal<LevelChangedArgs> {};

// Shows the dialog for a new level.
struct ShowLevelUpArgs {
    std::int32_t Level = 0;
    std::int64_t Credits = 0;
    std::int32_t Vip = 0;
};
struct ShowLevelUpSignal : Signal<ShowLevelUpArgs> {};

}  // namespace pyxa
