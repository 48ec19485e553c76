/*
 * Declares the signal that carries progress on an achievement, and the interface that remembers
 * which machines have been played and how many.
 */
#pragma once
#include <string>

#include "app/api/records/Progression.h"
#include "core/signals/Signal.h"

namespace pyxa {

struct AchievementTrackData {
    enum class ValueChangeType : std::int32_t { Absolute, Relative };

    // A record left at its defaults names no achievement, and its value counts as Absolute unless
    // the sender says Relative.
    AchievementID ID = AchievementID::None;
    std::int64_t Value = 0;
    ValueChangeType ChangeType = ValueChangeType::Absolute;
};
struct WorldAchievementTrackSignal : Signal<AchievementTrackData> {};

// The goals of the current world, as the games report to them.
class IAchievementSubsystem {
public:
    virtual ~IAchievementSubsystem() = default;
    virtual bool isSlotFirstTimePlayed(const std::string& slotId) const = 0;
    virtual void addPlayedSlots(const std::string& slotID) = 0;
    virtual std::int32_t playedSlots() const = 0;
};

}  // namespace pyxa
