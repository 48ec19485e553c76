#include "app/session/PlayerDataModel.h"

namespace Kelvra::Pyxa {

void PlayerDataModel::setChanging() {
    if (std::exchange(_announcedIcon, IconIndex) != IconIndex) onIconIndexChange(IconIndex);
    onChanged();
}

VipTier PlayerDataModel::GetCurrentTier(const IPlayerResources& resources, const VipTierConfig& config) const {
    return BDE ? VipTier::BlackDiamondElite : config.VipTierFromPoints(resources.GetVIPPoints());
}

}  // namespace Kelvra::Pyxa
