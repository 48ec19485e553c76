#pragma once
#include <string>

#include "core/signals/Signal.h"
#include "engine/base/Enum.h"

namespace pyxa {

PYXA_ENUM(ChallengeType, std::int32_t, None, Spin_above_count, Bet_amount, Win_amount, Win_count, Consecutive_win,
          Single_win, Big_win_count, Level_up_count, Tournament_wins_count, Super_win_count, Mega_win_count = 12,
          Spin_count, Hourly_bonus_count);

// Something that the current mini challenge may count.
struct MiniChallengeTrackData {
    ChallengeType Type = ChallengeType::None;
    std::int64_t Value = 0;
};
struct MiniChallengeTrackSignal : Signal<MiniChallengeTrackData> {};

// The mini challenges, as machines see them and report to them.
class IMiniChallengeSubsystem {
public:
    virtual ~IMiniChallengeSubsystem() = default;
    virtual bool isMiniChallengeActive() const = 0;
    virtual std::int64_t askedBet() const = 0;  // at least, at the player's machine, if it leads there; 0: any
    virtual std::string miniChallengeType()
        const = 0;  // of the challenge that the current game counts toward, else empty
};

}  // namespace pyxa
