#pragma once
#include <optional>

#include "engine/base/Members.h"

// Groups of members that many analytics events share. An event that carries one walks it along with
// its own members: if (reward) reward->members(m);
namespace pyxa {

struct PlayerData {
    std::int64_t xp = 0;
    std::int32_t level = 0;
    std::int64_t balance = 0;

    void members(engine::Members& m) { m("xp", xp)("level", level)("balance", balance); }
};

PYXA_ENUM(BonusCollectType, int, UNDEFINED, LEVEL_UP, TOURNAMENT, HOURLY, RATE_GAME, RATE_APP, DAILY, STREAK_BONUS,
          REWARDED_VIDEO, PROGRESSIVE_BONUS, TOURNAMENT_REWARD, FACEBOOK_CONNECT, APPLE_CONNECT, CS_GIFT, REFERAL_BONUS,
          NOTIFICATIONS, MINI_CHALLENGE, DYNAMIC_POPUP, MIGRATION_BONUS, WELCOME_BONUS, IOS_IDFA_BONUS_POPUP);

// Where a bonus came from.
struct BonusData {
    std::string bonusSource;  // the type's name where it is empty
    std::optional<std::string> bonusLink;
    std::optional<std::string> TriggerID;
    BonusCollectType type = BonusCollectType::UNDEFINED;
    std::pair<std::int32_t, std::int32_t> mcData;  // a mini challenge's index, and how many there are

    void members(engine::Members& m);
};

struct RewardAmountData {
    std::int64_t coinsAmount = 0;
    std::int64_t bingoBallsAmount = 0;

    void members(engine::Members& m) {
        if (coinsAmount != 0) m("coins_amount", coinsAmount);
        if (bingoBallsAmount != 0) m("bingo_balls_amount", bingoBallsAmount);
    }
};

struct OfferRewardData {
    std::int64_t offerCoinsAmount = 0;
    std::int64_t offerBingoBallsAmount = 0;

    void members(engine::Members& m) {
        m("offer_coins_amount", offerCoinsAmount)("offer_bingo_balls", offerBingoBallsAmount);
    }
};

struct PurchaseRewardData {
    std::int64_t purchaseCoinsAmount = 0;
    std::int64_t purchaseBingoBallsAmount = 0;

    void members(engine::Members& m) {
        if (purchaseCoinsAmount != 0) m("purchased_coins_amount", purchaseCoinsAmount);
        if (purchaseBingoBallsAmount != 0) m("purchased_bingo_balls_amount", purchaseBingoBallsAmount);
    }
};

// A package that the player could choose.
struct MonetizationEventOfferData {
    OfferRewardData OfferReward;
    float OfferPrice = 0;  // play money
    std::int32_t OfferPricePoint = 1;
    bool OfferMostPopular = false;
    bool OfferBestDeal = false;
    bool OfferWheel = false;
    std::string PackageKey;
};

PYXA_ENUM(MonetizationOfferStates, int, shown, completed, failed, rejected);

// Packages that were offered together, and what became of the offer.
struct StoreAnalyticsDetails {
    std::string offerOrigin;
    std::string triggerId;
    std::string saleId = "null";
    std::vector<MonetizationEventOfferData> offers;
    std::optional<MonetizationEventOfferData> purchased;
    std::int64_t vipPointsGain = 0;
    std::int64_t purchaseCount = 0;  // of the player's life
    MonetizationOfferStates state = MonetizationOfferStates::shown;
    std::string segment;  // of players that it was made for
};

// The chain of deals, and one offer in it.
struct UpliftingDealsData {
    std::string UpliftingDealsDealId;
    std::int32_t UpliftingDealsOfferNumber = 0;  // counted from 1
    std::string DealIdSequence;                  // chain, pass and number
    std::string OfferType;
    std::string OfferTypePackage;  // what it holds
    MonetizationOfferStates OfferState = MonetizationOfferStates::shown;
};

// Something that opened, with its buttons and what was pressed.
struct PopUpAnalyticsData {
    static constexpr int MaxButtonsCount = 3;

    std::string popup_id;
    std::string popup_source;
    std::string trigger_id;
    std::vector<std::string> buttons;
    int pressed = -1;  // of them; none where it was closed
    std::string url;   // that a button leads to
    std::string challenge_type;
};

}  // namespace pyxa
