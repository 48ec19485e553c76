#pragma once
#include "app/api/records/Offers.h"
#include "app/session/TimersManager.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Geometry.h"

namespace pyxa {

struct GlobalBenefitsData;
struct IAPPackage;
struct PackageOffer;
struct WorldNavigationMoveArgs;

// The chain of deals that runs for the player: packages and gifts, each of which opens the next, and after the last one
// the first again. Only the casino knows which one is open. Whatever becomes of a purchase or a claim, it is asked.
class UpliftingDealsSubsystem : public Service {
public:
    bool isRunning() const { return _timer && !_timer->isExpired(); }
    std::int32_t remainingSeconds() const { return _timer ? _timer->remainingSeconds() : 0; }
    const std::string& uid() const { return _chain.UID; }
    const std::string& background() const { return _chain.Background; }  // the casino's own, if it has one
    const std::vector<Deals>& chain() const { return _chain.Deals; }
    std::int32_t currentDeal() const { return _chain.CurrentDeal; }  // counts on past the end of the chain
    std::size_t convertedDeal() const;                               // the place of the one that is open

    // Both are done when the deal is the player's, or with the reason why not, which they have been told. The next one
    // opens then, or as soon as the casino answers.
    std::shared_ptr<Operation<>> claimFreeDeal(Vec2 from);
    std::shared_ptr<Operation<>> buyDeal(PackageOffer offer);

protected:
    void construct() override;

private:
    void sync();
    Routine update();
    std::shared_ptr<Operation<UpliftingDealsResponseData>> load();
    void set(const UpliftingDealsResponseData& chain);
    std::shared_ptr<Operation<>> claimDeal();
    void moveOn(std::int32_t currentDeal);
    void onBought(const IAPPackage& package);

    Inject<class IServerAPI> _api{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<class PurchasingSubsystem> _purchasing{this};
    Inject<class Rewards> _rewards{this};
    Inject<class StoreModel> _store{this};
    Inject<TimersManager> _timersManager{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<struct PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    UpliftingDealsResponseData _chain;
    std::shared_ptr<Timer> _timer;  // none without a chain
    RoutineHandle _update;
    bool _isBought = false;  // the open one, and the next isn't open yet
};

}  // namespace pyxa
