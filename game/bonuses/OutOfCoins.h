#pragma once
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace Kelvra::Pyxa {

struct OutOfCoinsSignal;
struct ShowStoreSignal;
class DailyBonus;
class HourlyBonus;
class IPyxaUIManager;

// Leads whoever lacks the coins for their bet to the next bonus: one that is ready is collected on the spot.
class OutOfCoins : public Service {
protected:
    void Construct() override;

private:
    void onOutOfCoins();
    std::shared_ptr<Operation<>> help();
    std::string nextBonus() const;

    Inject<DailyBonus> _daily{this};
    Inject<HourlyBonus> _hourly{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<OutOfCoinsSignal> _outOfCoinsSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    std::shared_ptr<Operation<>> _help;
};

}  // namespace Kelvra::Pyxa
