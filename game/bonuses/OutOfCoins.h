#pragma once
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class ClaimBonus;
struct DynamicPopupTriggeredSignal;
class DailyBonus;
class HourlyBonus;
class IPlayerResources;
class IPyxaUIManager;
class ISlotServiceCommon;
class IWheelShop;
class NeverEndingBonus;
class Rewards;
struct OutOfCoinsSignal;
struct ShowStoreSignal;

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

    Inject<DailyBonus> _daily{this};
    Inject<HourlyBonus> _hourly{this};
    Inject<NeverEndingBonus> _growing{this};
    Inject<IPlayerResources> _resources{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<Rewards> _rewards{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<OutOfCoinsSignal> _outOfCoinsSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<IWheelShop> _shop{this, InjectionObligationType::Optional};
    std::shared_ptr<Operation<>> _help;
};

}  // namespace pyxa
