#pragma once
#include <cstdint>

#include "core/signals/Signal.h"

namespace Kelvra::Pyxa {

// The player's level. Bets move it forward here at once; the server says when a new level is reached.
class ILevelConfigSubsystem {
public:
    virtual ~ILevelConfigSubsystem() = default;

    virtual std::int32_t CurrentLevel() const = 0;
    virtual float LevelProgress() const = 0;  // from 0 to 1

    virtual std::int64_t XP() const = 0;
    virtual void SetXP(std::int64_t xp) = 0;
    virtual std::int64_t XPLeft() const = 0;  // to the next level
    virtual void SetXPLeft(std::int64_t xpLeft) = 0;

    virtual void AddXP(std::int64_t xp) = 0;
    virtual void LevelUp(std::int32_t newLevel, std::int64_t xpDelta, std::int64_t xpLeft, std::int64_t credits,
                         std::int32_t vipPoints) = 0;
};

struct LevelNotChangedSignal : Signal<> {};  // the server has booked a game that brought no new level

}  // namespace Kelvra::Pyxa
