#pragma once
#include <set>

#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/base/Event.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Task.h"
#include "game/offers/Popup.h"
#include "game/ui/OfferTriggers.h"

namespace pyxa {

class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class IServerAPIv2;
class ISlotServiceCommon;
class IUIManager;
class LoadingMonitor;
class Navigation;
struct PackageOffer;
class PopupActions;
class PopupFilter;
class CasinoPictures;
class PurchasingSubsystem;
class Rewards;
struct ShowAlertSignal;
class StoreModel;
class TimeSubsystem;
class Timer;

// Shows the casino's popups, one at a time. What comes by itself waits until the player has a free moment, and only
// what the casino still wants to give is offered.
class DynamicPopupSubsystem : public Service {
public:
    Event<> Configured;  // the popups are known

    std::vector<DynamicPopupModel>& popUps() { return _popups; }
    std::int64_t now() const;  // on the server's clock

    void show(DynamicPopupModel& popup,
              std::shared_ptr<Timer> timer);  // the player has asked for it; it may end with a timer

protected:
    void construct() override;

private:
    struct Offer {
        DynamicPopupModel* PopUp;
        DynamicPopupTriggeringArgs Moment;
        std::shared_ptr<Timer> EndsWith = nullptr;
        std::string LedBy = "";  // another popup
    };

    void onMoved(const WorldNavigationMoveArgs& place);
    void onStoreRenewed();
    Routine renewGifts();
    Routine begin();
    Task<bool> load();
    void onTriggered(const DynamicPopupTriggeringArgs& moment);
    Routine answer(DynamicPopupTriggeringArgs moment);
    bool isFree() const;
    bool isAtMachine() const { return _place->Destination == NavigationState::Slot; }
    bool isOutdated(const Offer& offer) const;
    Routine showInTurn(Offer offer);
    void showAtOnce(Offer offer);
    Routine showNow(Offer offer);
    Task<PicturePtr> prepare(Offer offer);
    void rest(DynamicPopupModel& popup) const;
    void report(int code, const char* title, const std::string& fault);
    Routine show(Offer offer, PicturePtr picture);
    void reportClosed(const Offer& offer, const DynamicPopupCloseArgs& left);
    Routine close(Offer offer, DynamicPopupCloseArgs left);
    static PackageOffer saleOf(const Offer& offer);
    Routine sell(Offer offer, std::string package);
    Routine press(Offer offer, DynamicPopupActionButtonData button, Vec2 from);
    DynamicPopupModel* find(std::string_view id);

    Inject<IServerAPIv2> _api{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IUIManager> _layers{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<Navigation> _navigation{this};
    Inject<PopupActions> _actions{this};
    Inject<PopupFilter> _filter{this};
    Inject<CasinoPictures> _pictures{this};
    Inject<PurchasingSubsystem> _purchasing{this};
    Inject<Rewards> _rewards{this};
    Inject<StoreModel> _store{this};
    Inject<TimeSubsystem> _time{this};
    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<DynamicPopupModel> _popups;    // stays as it is once it is there
    std::vector<DynamicPopupModel*> _waiting;  // for their turn
    RoutineHandle _answering;
    std::optional<WorldNavigationMoveArgs> _place;  // where the player has arrived
    std::set<std::string> _visited;                 // machines, since the game began
};

}  // namespace pyxa
