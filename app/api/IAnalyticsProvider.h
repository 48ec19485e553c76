#pragma once
#include <optional>

#include "app/api/records/AnalyticsData.h"
#include "core/signals/ErrorAnalyticsData.h"

namespace pyxa {

using namespace engine;

struct MiniGameCurrentResponseData;
struct WorldOpeningResponseData;

// A step of the player's way through the game.
struct FlowAnalyticsData {
    std::string SlotId;
    std::string Source;
    std::string Step;
    std::optional<std::int32_t> PageNumber;
    std::string LocationName;
};

// A win that the player's schedule has granted.
struct ScriptedWinsData {
    std::string CountryCode;
    std::string LocationName;
    std::string ScriptedWinScheduleId;
    std::int64_t WinAmount = 0;
    std::string SpinId;
    std::uint32_t ScriptedWinConfigId = 0;
    std::int32_t ScriptedWinSpin = 0;
    std::int32_t ScriptedWinAllSpins = 0;
    std::int32_t ScriptedSpinWinCount = 0;
    std::int32_t ScriptedWinCap = 0;
    std::string SlotId;
};

struct LevelUpAnalyticsData {
    std::optional<std::int32_t> VIPPointsGain;
    std::int64_t Credits = 0;
    bool IsBingoActive = false;
};

// A ball of the player's bingo card.
struct BingoGameAnalyticsData {
    bool IsHit = false;  // its number is on the card
    std::int32_t MoveNumber = 0;
    std::string CardMission;
    std::int32_t BingoBallsInCard = 0;  // the least that could complete it
    std::int32_t OptionsToCompleteCard = 0;
    std::int32_t CardLevel = 0;
    bool IsCompleted = false;
    std::optional<std::int32_t> TimeToCompletion;  // in minutes
    std::string CardID;
};

// A challenge that the player begins or has done.
struct MissionAnalyticsData {
    std::string Mission;
    bool Start = false;
    bool Completed = false;
    std::int64_t Score = 0;
};

// The player's favourite machines, once in each visit and after each change.
struct FavoriteSlotsAnalyticsData {
    std::optional<std::int32_t> action;  // 1: one more, -1: one less
    std::string actionSlotId;
};

// A gift box that the player has opened.
struct MiniGameAnalyticsData {
    std::int32_t NumberOfElementsOnMiniGame = 0;
    std::int32_t TotalNumberOfElementsCollected = 0;
    std::string TypeOfElementCollected;
    bool OsprelAverageDailyBet = false;  // the prize has grown with the player's usual bet
};

// Learns what happens in the game, for those who make it. Each kind of report is ignored unless it is overridden.
class IAnalyticsProvider {
public:
    virtual ~IAnalyticsProvider() = default;

    virtual void postErrorEvent(const ErrorAnalyticsData& data) {}
    virtual void postFlowEvent(const FlowAnalyticsData& data) {}
    virtual void postInsufficientFunds() {}
    virtual void postLevelUp(const LevelUpAnalyticsData& data) {}
    virtual void postBonusCollect(const BonusData& bonus, const RewardAmountData& reward) {}
    virtual void postTransaction(const StoreAnalyticsDetails& data, const RewardAmountData& reward) {}
    virtual void postMonetizationEvent(const StoreAnalyticsDetails& data, const PurchaseRewardData& reward) {}
    virtual void postUpliftingDealsEvent(const UpliftingDealsData& data) {}
    virtual void postPopUpEvent(const PopUpAnalyticsData& data) {}
    virtual void postUserDetails(bool isAccountDeleted) {}           // the player has changed who they are
    virtual void postFacebookConnect(const std::string& origin) {}   // the player has an account of their own
    virtual void postClickTrackEvent(const std::string& clickId) {}  // something leads the player elsewhere
    virtual void postOpenWorld(const WorldOpeningResponseData& world) {}
    virtual void postFavoriteSlots(const FavoriteSlotsAnalyticsData& data) {}
    virtual void postTotalsMiniGameEvent(const MiniGameCurrentResponseData& level) {}  // that is over
    virtual void postMissionEvent(const MissionAnalyticsData& data) {}
    virtual void postBingoEvent(const BingoGameAnalyticsData& data) {}
    virtual void postMiniGameEvent(const MiniGameAnalyticsData& data) {}
    virtual void postScriptedWinsEvent(const ScriptedWinsData& data) {}
};

}  // namespace pyxa
