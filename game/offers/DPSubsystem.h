#pragma once
#include <deque>

#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/base/Event.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Task.h"
#include "game/offers/Popup.h"
#include "game/ui/OfferTriggers.h"

namespace Kelvra::Zimbre {
class IUIManager;
}

namespace Kelvra::Pyxa {

struct PackageOffer;
struct ShowAlertSignal;
class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class IServerAPIv2;
class ISlotServiceCommon;
class LoadingMonitor;
class Navigation;
class PopupActions;
class PopupFilter;
class PopupPictures;
class PurchasingSubsystem;
class Rewards;
class StoreModel;
class TimeSubsystem;
class Timer;

// Shows the casino's popups, one at a time. What comes by itself waits until the player has a free moment, and only
// what the casino still wants to give is offered.
class DPSubsystem : public Service {
public:
    Event<> Configured;  // the popups are known

    std::vector<DPModel>& PopUps() { return _popups; }
    std::int64_t Now() const;  // on the server's clock

    void Show(DPModel& popup, std::shared_ptr<Timer> timer);  // the player has asked for it; it may end with a timer

protected:
    void Construct() override;

private:
    struct Offer {
        DPModel* PopUp;
        DPTriggeringArgs Moment;
        std::shared_ptr<Timer> EndsWith = nullptr;
        bool IsForLobby = false;  // its moment was there
        std::string LedBy = "";   // another popup
    };

    void onMoved(const WFNavigationMoveArgs& place);
    void onStoreRenewed();
    Routine renewGifts();
    Routine begin();
    Task<bool> load();
    void onTriggered(const DPTriggeringArgs& moment);
    Routine answer(DPTriggeringArgs moment);
    bool isFree() const;
    bool isAtMachine() const { return _place->Destination == NavigationState::Slot; }
    Offer* findNext();
    Routine showWaiting();
    void showAtOnce(Offer offer);
    Routine showNow(Offer offer);
    Task<PicturePtr> prepare(Offer offer);
    void report(const std::string& fault);
    Routine show(Offer offer, PicturePtr picture);
    void reportClosed(const Offer& offer, const DPCloseArgs& left);
    Routine close(Offer offer, DPCloseArgs left);
    static PackageOffer saleOf(const Offer& offer);
    Routine press(DPModel& popup, DPActionButtonData button, Vec2 from);
    DPModel* find(std::string_view id);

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
    Inject<PopupPictures> _pictures{this};
    Inject<PurchasingSubsystem> _purchasing{this};
    Inject<Rewards> _rewards{this};
    Inject<StoreModel> _store{this};
    Inject<TimeSubsystem> _time{this};
    Inject<DPTriggeredSignal> _triggeredSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<DPModel> _popups;  // stays as it is once it is there
    std::deque<Offer> _waiting;
    RoutineHandle _showing, _answering;
    std::optional<WFNavigationMoveArgs> _place;  // where the player has arrived
};

}  // namespace Kelvra::Pyxa
