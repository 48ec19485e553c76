/*
 * Answers which bets a machine offers and with which it opens. Two tables feed it: percentages
 * read once from the resource parameters, and bet steps that the server's records replace as a
 * whole. A percentage becomes a bet through the player's coins and the steps that the slot service
 * gives at that moment, so the same percentage can yield another bet later.
 */
#include "slots/services/OverrideBetsDataModel.h"

#include "app/session/BetLevels.h"
#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "core/logging/LogMan.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr std::string_view SLOT_PREFIX = "s::";

}  // namespace

void OverrideBetsDataModel::initialize() {
    const auto text = _resourceParameters->getResourceParameters<std::string>("player.default_bet_pct_new_per_slot");
    if (text.empty()) return;
    OrderedMap<std::string, float> percentages;
    // Parsed into a local map, so that a faulty text leaves the present percentages alone.
    const std::string error = fromJson(text, percentages);
    if (error.empty()) {
        _overrideSlotsData = std::move(percentages);
    } else {
        LogMan::getClassLogger<OverrideBetsDataModel>().e("{0}", {error});
    }
}

void OverrideBetsDataModel::updateBetsDenomination(const std::vector<SlotBets>& slotsBets) {
    // A machine that the new list lacks loses its own steps and gets an empty answer from then on.
    _slotsBets.clear();
    for (const SlotBets& bets : slotsBets) {
        if (!bets.SlotID.starts_with(SLOT_PREFIX)) continue;
        // Kept without the prefix: "s::abc" is found as "abc". Of two entries for one machine the
        // later stays.
        _slotsBets[bets.SlotID.substr(SLOT_PREFIX.size())] = SecureBets(bets.BetLevels);
    }
}

std::vector<std::int64_t> OverrideBetsDataModel::getBetsDenominationFor(std::string_view slotID) const {
    const SecureBets* bets = _slotsBets.find(slotID);
    return bets ? bets->values() : std::vector<std::int64_t>();
}

std::optional<std::int64_t> OverrideBetsDataModel::firstBetOf(std::string_view slotID) const {
    const float* percentage = _overrideSlotsData.find(slotID);
    // Zero or less counts as no entry.
    return percentage && *percentage > 0 ? std::optional(betFor(*percentage)) : std::nullopt;
}

std::int64_t OverrideBetsDataModel::betFor(float percentage) const {
    percentage = std::clamp(percentage, 0.0F, 100.0F);
    // 2.5 percent of 10000 coins want a bet of 250; fractions are cut off.
    const auto wanted =
        static_cast<std::int64_t>(percentage * static_cast<float>(_playerResources->getCredits()) / 100.0F);
    const auto steps = _slotServiceCommon->getBetsSteps(_slotServiceCommon->getCurrentSlotID());
    if (steps.empty()) {
        LogMan::getClassLogger<OverrideBetsDataModel>().e("BetLevels are not set yet !");
        // The bare share, which need not be a step of any machine.
        return wanted;
    }
    return steps[static_cast<std::size_t>(getClosestBetLevelIndexGreaterOrEqual(wanted, steps))];
}

}  // namespace pyxa
