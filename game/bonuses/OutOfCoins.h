#pragma once
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class ClaimBonus;

// Whoever lacks the coins for their bet goes on with one press: with a bonus that is ready, at a bet that they can pay,
// or with the casino's second chance. Who has had that lately is told when the next coins come, and of the store if
// they can buy any there.
class OutOfCoins : public Service {
protected:
    void construct() override;

private:
    void onOutOfCoins();
    std::shared_ptr<Operation<>> help();
    bool canPlay() const;
    ClaimBonus* findReady() const;
    std::int64_t lowestBet() const;
    std::shared_ptr<Operation<>> tellWhen(std::optional<std::int32_t> secondChance);

    Inject<class DailyBonus> _daily{this};
    Inject<class HourlyBonus> _hourly{this};
    Inject<class NeverEndingBonus> _growing{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class Rewards> _rewards{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<struct OutOfCoinsSignal> _outOfCoinsSignal{this};
    Inject<struct ShowStoreSignal> _showStoreSignal{this};
    Inject<class IWheelShop> _shop{this, InjectionObligationType::Optional};
    std::shared_ptr<Operation<>> _help;
};

}  // namespace pyxa
