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

struct PackageOffer;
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

    Inject<class IServerAPI> _api{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class Navigation> _navigation{this};
    Inject<class PopupActions> _actions{this};
    Inject<class PopupFilter> _filter{this};
    Inject<class CasinoPictures> _pictures{this};
    Inject<class PurchasingSubsystem> _purchasing{this};
    Inject<class StoreModel> _store{this};
    Inject<class TimeSubsystem> _time{this};
    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<struct ShowAlertSignal> _showAlertSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<DynamicPopupModel> _popups;    // stays as it is once it is there
    std::vector<DynamicPopupModel*> _waiting;  // for their turn
    RoutineHandle _answering;
    std::optional<WorldNavigationMoveArgs> _place;  // where the player has arrived
    std::set<std::string> _visited;                 // machines, since the game began
};

}  // namespace pyxa
