#include "slots/services/OverrideBetsDataModel.h"

#include "app/session/BetLevels.h"
#include "app/session/IPlayerResources.h"
#include "app/session/IResourceParameters.h"
#include "core/logging/LogMan.h"
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<OverrideBetsDataModel>();
    return log;
}

constexpr std::string_view SLOT_PREFIX = "s::";

}  // namespace

void OverrideBetsDataModel::Initialize() {
    const auto text = _resourceParameters->getResourceParameters<std::string>("player.default_bet_pct_new_per_slot");
    if (text.empty()) return;
    OrderedMap<std::string, float> percentages;
    const std::string error = fromJson(text, percentages);
    if (error.empty()) {
        _overrideSlotsData = std::move(percentages);
    } else {
        log().e("{0}", {error});
    }
}

const std::vector<std::int64_t>* OverrideBetsDataModel::GetBetsDenominationFor(std::string_view slotID) const {
    for (const SlotBets& bets : _slotsBets) {
        const std::string_view id = bets.SlotID;
        const bool isMeant = id.starts_with(SLOT_PREFIX) && id.substr(SLOT_PREFIX.size()) == slotID;
        if (isMeant && !bets.BetLevels.empty()) return &bets.BetLevels;
    }
    return nullptr;
}

void OverrideBetsDataModel::CheckSlotBets() {
    const float* percentage = _overrideSlotsData.find(_slotServiceCommon->getCurrentSlotID());
    if (percentage && *percentage > 0) _slotServiceCommon->setCurrentWager(betFor(*percentage));
}

std::int64_t OverrideBetsDataModel::betFor(float percentage) const {
    percentage = std::clamp(percentage, 0.0F, 100.0F);
    const auto wanted =
        static_cast<std::int64_t>(percentage * static_cast<float>(_playerResources->GetCredits()) / 100.0F);
    const auto steps = _slotServiceCommon->getBetsSteps(_slotServiceCommon->getCurrentSlotID());
    if (steps.empty()) {
        log().e("BetLevels are not set yet !");
        return wanted;
    }
    return steps[static_cast<std::size_t>(GetClosestBetLevelIndexGreaterOrEqual(wanted, steps))];
}

}  // namespace Kelvra::Pyxa
