#pragma once
#include <array>

#include "engine/scene/RefField.h"
#include "slots/services/ISlotGame.h"

namespace Pyxa::Slot {

using namespace engine;
using Kelvra::Pyxa::ProgressiveInfo;

// Lights the one site-wide jackpot that the current bet plays for: ruby, emerald, diamond or black diamond.
class FrontPanelProgressiveDisplay : public Component {
public:
    std::array<Ref<SceneObject>, 4> tiers;

    void Initialize(std::vector<ProgressiveInfo> progressiveInfos) { _progressiveInfos = std::move(progressiveInfos); }
    void UpdateWager(std::int64_t wager);
    void SetActiveProgressive(int progId);

    void members(Members& m) override {
        m("ruby", tiers[0])("emerald", tiers[1])("diamond", tiers[2])("blackDiamond", tiers[3]);
    }

private:
    std::vector<ProgressiveInfo> _progressiveInfos;
};

}  // namespace Pyxa::Slot
