/*
 * Tells listeners that the player's record has changed and works out the VIP tier, where BDE
 * outranks the points.
 */
#include "app/session/PlayerDataModel.h"

namespace pyxa {

void PlayerDataModel::setChanging() {
    // The new icon is noted before the event fires, so a listener that calls setChanging doesn't
    // set it off again.
    if (std::exchange(_announcedIcon, IconIndex) != IconIndex) onIconIndexChange(IconIndex);
    onChanged();
}

VipTier PlayerDataModel::getCurrentTier(const PlayerResources& resources, const VipTierConfig& config) const {
    if (BDE) return VipTier::BlackDiamondElite;
    return config.isInitialized() ? config.vipTierFromPoints(resources.getVIPPoints()) : VipTier::Sapphire;
}

}  // namespace pyxa
