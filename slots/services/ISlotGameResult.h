#pragma once
#include "app/api/records/Wager.h"
#include "engine/base/Json.h"

namespace pyxa {

PYXA_ENUM(SlotWinTier, std::int32_t, None, Big, Super, Mega, Grand);

using SlotResultScalingProgressiveData = WagerScalingProgressive;

// The outcome of a whole game, from the bet to the last free spin, as it is paid and reported. The account fills in the
// win's tier and adds what the win collects.
struct ISlotGameResult {
    virtual ~ISlotGameResult() = default;

    std::string Game;  // the machine's id
    std::int64_t Wager = 0;
    std::int64_t Surcharge = 0;  // besides, if the player has bought a feature
    std::int64_t TotalWin = 0;
    std::int64_t GiftBet = 0;  // the average of the bets that have gathered a gift, if the game brought one
    std::int64_t MinWager = 0;
    std::int64_t MaxWager = 0;
    std::vector<std::string> Progressives;                              // shared jackpots that the game feeds
    std::vector<SlotResultScalingProgressiveData> ScalingProgressives;  // the machine's own, fed or won
    engine::JsonText Progress;  // what the machine keeps for the next visit; only what has changed is needed
    std::string ProgressOf;     // another machine, if they share it
    std::vector<std::string> Collectables;
    SlotWinTier TotalWinTier = SlotWinTier::None;
    bool IsCelebrated = false;  // by this machine, whatever its tier
    std::string BonusGameType;
    std::string AdditionalAnalyticsInfo;
    bool IsMiniChallengeActive = false;
    bool IsScriptedSpin = false;
};

}  // namespace pyxa
