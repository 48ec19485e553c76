#include "app/session/PlayerDataModel.h"

namespace pyxa {

void PlayerDataModel::setChanging() {
    if (std::exchange(_announcedIcon, IconIndex) != IconIndex) onIconIndexChange(IconIndex);
    onChanged();
}

VipTier PlayerDataModel::getCurrentTier(const IPlayerResources& resources, const VipTierConfig& config) const {
    return BDE ? VipTier::BlackDiamondElite : config.vipTierFromPoints(resources.getVIPPoints());
}

}  // namespace pyxa
