#pragma once
#include <string>

#include "core/signals/Signal.h"
#include "engine/base/Enum.h"

namespace pyxa {

// What has to be reached to open the next world. The names are also the server's.
PYXA_ENUM(AchievementID, std::int32_t, None, level, vip_level, total_bets, spins, win_amount, tournament_wins,
          challenges, hourly_bonus, daily_bonus, consecutive_wins, fb_connect, total_purchases, playing_slots,
          progressive_jackpots);

struct AchievementTrackData {
    enum class ValueChangeType : std::int32_t { Absolute, Relative };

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
