#pragma once
#include "app/api/records/Bonuses.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/bonuses/WheelDialog.h"
#include "game/ui/Guards.h"

namespace pyxa {

// A second wheel, the last page of the daily one, with larger prizes. Its spins are bought; one that was paid for and
// never turned is still there, and comes first.
class SuperWheel : public Service {
public:
    // Done when the player has taken or left it. Without a wheel for sale only one that they have already is offered.
    std::shared_ptr<Operation<>> offer(std::optional<PurchasableWheelData> forSale);

private:
    using Play = std::shared_ptr<Operation<PlaySuperWheelResponseData>>;

    std::shared_ptr<Operation<std::optional<BonusWheelMetadata>>> findOwned();
    std::shared_ptr<Operation<PlaySuperWheelResponseData>> play(PurchasableWheelData wheel,
                                                                std::shared_ptr<bool> isPaid);
    static std::shared_ptr<Operation<WheelPrize>> prizeOf(Play play);

    Inject<Guards> _guards{this};
    Inject<class IServerAPI> _api{this};
    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<class Rewards> _rewards{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<class IWheelShop> _shop{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
