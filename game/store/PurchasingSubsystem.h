#pragma once
#include "app/api/records/Store.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Event.h"
#include "game/bonuses/IWheelShop.h"
#include "game/store/PackageOffer.h"
#include "game/ui/Guards.h"
#include "platform/store/KeptRecords.h"

namespace pyxa {

// A purchase that the player has agreed to and the casino has not yet answered.
struct PendingPurchaseData {
    std::string OrderID;
    std::string Package;
    std::string Player;

    void members(Members& m) { m("OrderID", OrderID)("Package", Package)("Player", Player); }
};

// Buys packages at the till, one at a time. The casino makes an order, takes the money and gives the goods in one step,
// and says the same however often it is asked. So a purchase is kept until the answer is there, and whoever loses it
// with their game gets it at the next start.
class PurchasingSubsystem : public Service, public IWheelShop {
public:
    Event<const IAPPackage&> OnBought;  // also when it comes late

    explicit PurchasingSubsystem(const std::string& folder) : _records(folder) {}

    std::string priceOf(const std::string& package) const override;

    bool canBuyCoins() const override;

    // Done when the package is the player's, or with the reason why not, which they have been told.
    std::shared_ptr<Operation<>> buy(std::string package, PackageOffer offer);
    std::shared_ptr<Operation<>> buy(std::string wheel) override {
        return buy(wheel, {.Origin = wheelOrigin, .Packages = {wheel}});
    }
    StoreAnalyticsDetails describe(const PackageOffer& offer, MonetizationOfferStates state) const;  // in reports

    // That the player sees it, or has left it without buying anything.
    void reportOffer(const PackageOffer& offer, MonetizationOfferStates state);
    void reportOffer(const std::string& wheel, MonetizationOfferStates state) override {
        const bool isShown = state == MonetizationOfferStates::shown;  // by itself, while the player leaves by hand
        reportOffer({.Origin = wheelOrigin, .Trigger = isShown ? "AUTO" : "MANUAL", .Packages = {wheel}}, state);
    }

    void reportPlay(const std::vector<Resource>& won) override;
    void reportStore(MonetizationOfferStates state);  // all its shelves, whichever is open

    bool isBuying() const { return _purchase && !_purchase->isDone(); }  // from the till to the goods or a refusal
    bool isTelling() const { return _isTelling; }  // what has been bought, until the player has seen it
    bool purchasingIsCanceled() const override { return _isCanceled; }

    // What an earlier run has left behind. The player's coins must not have been asked for yet.
    std::shared_ptr<Operation<>> finishFormer();
    void tellOfFormer();

private:
    static constexpr const char* wheelOrigin = "BONUS_WHEEL";
    using Goods = TransactionValidationResponseData;

    std::shared_ptr<Operation<std::optional<Goods>>> pay(IAPPackage package,
                                                         PackageOffer offer);  // nothing: the player doesn't want it
    std::shared_ptr<Operation<>> cancel(std::shared_ptr<Operation<OrderInitResponse>> order);
    std::shared_ptr<Operation<TransactionValidationResponse>> send(const PendingPurchaseData& purchase);
    std::shared_ptr<Operation<Goods>> settle(PendingPurchaseData purchase);
    void tell(std::string reason);
    std::shared_ptr<Operation<>> bring(Goods goods, IAPPackage package, PackageOffer offer);
    std::shared_ptr<Operation<>> bringLater(std::shared_ptr<Operation<Goods>> delivery, IAPPackage package,
                                            PackageOffer offer);
    void reportError(int code, std::string message, const char* title = "Purchase Error");
    void report(StoreAnalyticsDetails details, const PackageOffer& offer, const IAPPackage& package,
                const Goods& goods);

    Inject<class IServerAPI> _api{this};
    Inject<class IStatsService> _stats{this};
    Inject<Guards> _guards{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class Rewards> _rewards{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<class StoreModel> _store{this};
    Inject<struct WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    KeptRecords _records;
    std::shared_ptr<Operation<>> _purchase;               // the last one
    bool _isAwaited = false;                              // goods that were paid for, until they are the player's
    std::vector<Goods> _former;                           // that the player hasn't heard of yet
    std::optional<StoreAnalyticsDetails> _unplayedWheel;  // a spin of the super wheel
    bool _isTelling = false;
    bool _isCanceled = false;
};

}  // namespace pyxa
