#pragma once
#include "app/api/records/Progression.h"

namespace pyxa {

PYXA_ENUM(VipTier, std::int32_t, Sapphire, Ruby, Emerald, Diamond, BlackDiamond, BlackDiamondElite);

// Which VIP points lead to which tier, and how much more each tier gets. It comes from the server.
class VipTierConfig {
public:
    static constexpr std::int32_t VIP_SPEND_LEVEL_CENTS = 1000;  // from here on a player counts as a VIP for support

    void init(const VipTierConfigResponseData& config) { _tiers = config.Items; }
    bool isInitialized() const { return !_tiers.empty(); }

    // All that follows throws until the configuration is there. Black Diamond Elite comes from no amount of points.
    struct Points {
        std::int64_t Start;
        std::int64_t End;  // of the highest tier: its start
    };
    VipTier vipTierFromPoints(std::int64_t vipPoints) const;
    VipTier highest() const { return static_cast<VipTier>(tiers().size() - 1); }
    Points pointsOf(VipTier tier) const;

    // What a package or a bonus is multiplied by.
    float storeMultiplierFromVipTier(VipTier tier) const { return 1 + recordOf(tier).StoreBonus; }
    float dailyMultiplierFromVipTier(VipTier tier) const { return 1 + recordOf(tier).DailyBonus; }
    float hourlyMultiplierFromVipTier(VipTier tier) const { return 1 + recordOf(tier).HourlyBonus; }

private:
    const std::vector<VipTierRecord>& tiers() const;
    const VipTierRecord& recordOf(VipTier tier) const;

    std::vector<VipTierRecord> _tiers;  // from Sapphire up
};

}  // namespace pyxa
