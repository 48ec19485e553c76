#pragma once
#include "app/api/records/Player.h"
#include "app/session/VipTierConfig.h"
#include "engine/base/Event.h"

namespace pyxa {

class PlayerResources;

// Who the player is: the server's record, which screens read and sometimes change. Whoever changes it then calls
// setChanging.
class PlayerDataModel : public PlayerResponseData {
public:
    engine::Event<> onChanged;
    engine::Event<std::int32_t> onIconIndexChange;

    void setChanging();

    bool hasPurse() const { return MaxPlayMoney > 0; }  // where the casino sells nothing, nobody has one
    bool isVIPSpent() const { return TotalSpendUSD > VipTierConfig::VIP_SPEND_LEVEL_CENTS; }
    enum VipTier getCurrentTier(const PlayerResources& resources, const VipTierConfig& config) const;

private:
    std::int32_t _announcedIcon = 0;
};

}  // namespace pyxa
