#pragma once
#include "app/session/VipTierConfig.h"
#include "core/signals/Signal.h"

// What the player has gained or spent, as the screens show it.
namespace pyxa {

// How a change of coins or bingo balls is to be shown.
PYXA_ENUM(ChangeType, std::int32_t, Instant, Rolling, RollingSilent, FirstUpdate);

struct CreditsChangeArgs {
    std::int64_t PrevCreditsValue = 0;
    std::int64_t NewCreditsValue = 0;
    std::int64_t CreditsDelta = 0;
    enum ChangeType ChangeType = {};
};
struct CreditsChangedSignal : Signal<CreditsChangeArgs> {};

struct BingoBallsChangeArgs {
    std::int64_t PreviousBingoBalls = 0;
    std::int64_t NewBingoBalls = 0;
    std::int64_t BingoBallsDelta = 0;
    enum ChangeType ChangeType = {};
};
struct BingoBallsChangedSignal : Signal<BingoBallsChangeArgs> {};

// Goes out before the new points are in the player's resources.
struct VIPTierChangedArgs {
    VipTier PreviousVIPTier = VipTier::Sapphire;
    VipTier NewVIPTier = VipTier::Sapphire;
    bool IsFirstUpdate = false;
};
struct VIPTierChangedSignal : Signal<VIPTierChangedArgs> {};

}  // namespace pyxa
