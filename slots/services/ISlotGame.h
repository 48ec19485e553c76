#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"

namespace pyxa {
enum class WinType : std::int32_t;

// What a machine of either engine is doing, as the rest of the game sees it.
PYXA_ENUM(SlotGameState, std::int32_t, Idle, Evaluate, BaseGame, Bonus, Win);

// A progressive jackpot that a machine takes part in, for bets in this range.
struct ProgressiveInfo {
    std::string Key;
    std::int64_t MinWager = 0;
    std::int64_t MaxWager = 0;  // below 1: any bet above the least one

    bool includes(std::int64_t wager) const { return MinWager <= wager && (MaxWager < 1 || wager <= MaxWager); }
};

// A machine of either engine, as lobby, services and testers hold it.
class ISlotGame {
public:
    virtual ~ISlotGame() = default;

    virtual bool isAutoPlay() const = 0;
    virtual bool isIdle() const = 0;
    virtual bool isPlaying() const = 0;
    virtual bool isWin() const = 0;
    virtual bool isPlayingBonusGame() const = 0;
    virtual bool isInteractionLocked() const = 0;
    virtual std::int64_t currentWagerAmount() const = 0;
    virtual std::optional<std::int64_t> gatheredBet() const = 0;  // at which the last games have left something
    virtual const std::string& getSlotID() const = 0;

    virtual void activate() = 0;
    virtual void deactivate() = 0;
    virtual void unload() = 0;

    virtual void setCurrentWager(std::int64_t wager) = 0;
    virtual void updateFrontPanelBets() = 0;
    virtual void play() = 0;
    virtual void stop() = 0;

    // Outcomes that testers or the player's scripted spins ask for.
    virtual std::vector<std::string> getGaffs() const = 0;
    virtual std::vector<std::string> getFeatureGaffs() const = 0;
    virtual void playGaff(std::string_view name) = 0;
    virtual void playGameGaff(std::string_view name) = 0;
    virtual void playScriptedSession(WinType winType) = 0;
    virtual void clearScriptedSession() = 0;
    virtual void playScriptedWin() = 0;

    virtual void setReelGaffingEnabled(bool enabled) {}  // testers step the reels to the next game's stops

    // Other mathematics of the same machine. False: it has none.
    virtual bool setAlternativeMathConfigV1() = 0;
    virtual bool setAlternativeMathConfigV2() = 0;
    virtual bool setAlternativeMathConfigV3() = 0;
};

}  // namespace pyxa
