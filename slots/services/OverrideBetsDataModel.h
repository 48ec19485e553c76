#pragma once
#include "app/api/records/Slots.h"
#include "core/injection/Inject.h"
#include "engine/base/OrderedMap.h"
#include "slots/services/SecureBets.h"

namespace pyxa {

using namespace engine;

class PlayerResources;
class ResourceParametersModel;
class ISlotServiceCommon;

// Which bets a player may make and begins with: steps of a machine's own, and a first bet by what the player has.
class OverrideBetsDataModel : public Injectable {
public:
    void initialize();  // reads which machines have a first bet of their own
    void updateBetsDenomination(const std::vector<SlotBets>& slotsBets);

    std::vector<std::int64_t> getBetsDenominationFor(std::string_view slotID) const;  // none: it has the usual ones
    std::optional<std::int64_t> firstBetOf(std::string_view slotID) const;  // none: it opens with the player's bet

    // The step that comes close to this share of what the player has.
    std::int64_t betFor(float percentage) const;

private:
    Inject<ResourceParametersModel> _resourceParameters{this};
    Inject<PlayerResources> _playerResources{this};
    Inject<ISlotServiceCommon> _slotServiceCommon{this};

    OrderedMap<std::string, float> _overrideSlotsData;  // percentages of the player's coins
    OrderedMap<std::string, SecureBets> _slotsBets;
};

}  // namespace pyxa
