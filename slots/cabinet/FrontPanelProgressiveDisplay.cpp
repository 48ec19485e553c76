#include "slots/cabinet/FrontPanelProgressiveDisplay.h"

namespace Pyxa::Slot {

void FrontPanelProgressiveDisplay::UpdateWager(std::int64_t wager) {
    int active = -1;  // the last one that fits
    for (std::size_t i = 0; i < _progressiveInfos.size(); i++) {
        if (_progressiveInfos[i].includes(wager)) active = static_cast<int>(i);
    }
    SetActiveProgressive(active);
}

void FrontPanelProgressiveDisplay::SetActiveProgressive(int progId) {
    for (int i = 0; i < static_cast<int>(tiers.size()); i++) {
        if (tiers[static_cast<std::size_t>(i)]) tiers[static_cast<std::size_t>(i)]->setActive(i == progId);
    }
}

}  // namespace Pyxa::Slot
