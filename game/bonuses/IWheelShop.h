#pragma once
#include "app/api/records/AnalyticsData.h"
#include "app/api/records/Resources.h"
#include "core/operations/Operation.h"

namespace pyxa {

// What bonuses need of the store: spins of the super wheel, and coins for those who have none. Where nothing is sold,
// nobody offers it.
class IWheelShop {
public:
    virtual ~IWheelShop() = default;

    virtual std::string priceOf(const std::string& package) const = 0;  // as the player reads it; empty: not for sale

    // Done when the spin is the player's. Whoever can't buy it has been told why.
    virtual std::shared_ptr<Operation<>> buy(std::string package) = 0;
    virtual bool purchasingIsCanceled() const = 0;  // the player has thought better of the last one

    virtual bool canBuyCoins() const = 0;  // with the play money that the player has

    virtual void reportOffer(const std::string& package, MonetizationOfferStates state) = 0;
    virtual void reportPlay(const std::vector<Resource>& won) = 0;  // of one that was bought, if it was
};

}  // namespace pyxa
