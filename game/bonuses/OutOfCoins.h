#pragma once
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace Kelvra::Pyxa {

struct DPTriggeredSignal;
struct OutOfCoinsSignal;
struct ShowStoreSignal;
class DailyBonus;
class HourlyBonus;
class IPlayerResources;
class IPyxaUIManager;
class ISlotServiceCommon;

// Leads whoever lacks the coins for their bet to the next bonus: one that is ready is collected on the spot. Else the
// casino's second chance comes, whether the player looks into the store or not.
class OutOfCoins : public Service {
protected:
    void Construct() override;

private:
    void onOutOfCoins();
    std::shared_ptr<Operation<>> help();
    std::string nextBonus() const;

    Inject<DailyBonus> _daily{this};
    Inject<HourlyBonus> _hourly{this};
    Inject<IPlayerResources> _resources{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<DPTriggeredSignal> _triggeredSignal{this};
    Inject<OutOfCoinsSignal> _outOfCoinsSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    std::shared_ptr<Operation<>> _help;
};

}  // namespace Kelvra::Pyxa
