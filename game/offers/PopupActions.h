#pragma once
#include "app/api/records/Store.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/offers/Popup.h"
#include "game/ui/OfferTriggers.h"

namespace pyxa {

// Does what a popup's button says, and brings what it gives. The popup may be gone by then.
class PopupActions : public Service {
public:
    bool canDo(const DynamicPopupActionButtonData& button) const;
    static std::string labelOf(const DynamicPopupActionButtonData& button);  // as reports call it

    // Done when the casino has heard of it; an error means that the player hasn't got what the button gives.
    std::shared_ptr<Operation<>> press(std::string popup, DynamicPopupActionButtonData button, Vec2 from,
                                       const DynamicPopupTriggeringArgs& moment);
    void dismiss(const std::string& popup);

private:
    struct Action {
        std::string_view Key;
        const char* CloseReason;
        void (PopupActions::*Begin)(const DynamicPopupActionButtonData& button) = nullptr;
        const char* Label = nullptr;  // in reports, where it isn't the button's text
    };
    static const Action ACTIONS[];
    static const Action* find(const DynamicPopupActionButtonData& button);

    std::shared_ptr<Operation<>> claim(std::string popup, DynamicPopupActionRequestData request, Vec2 from,
                                       std::optional<std::string> moment);
    void bring(const std::vector<Resource>& given, Vec2 from, std::optional<std::string> moment);
    std::string gamePage() const;  // none: there is none
    void openGamePage(const DynamicPopupActionButtonData&);
    void openStore(const DynamicPopupActionButtonData&);
    void showFilm(const DynamicPopupActionButtonData&);
    void goToMap(const DynamicPopupActionButtonData&);
    void goToMachine(const DynamicPopupActionButtonData& button);
    void writeLetter(const DynamicPopupActionButtonData& button);
    void openCommunity(const DynamicPopupActionButtonData& button);  // where players meet
    void logIn(const DynamicPopupActionButtonData&);
    void openPage(const DynamicPopupActionButtonData& button);

    Inject<class IServerAPI> _api{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class Navigation> _navigation{this};
    Inject<class PlayerProfile> _profile{this};
    Inject<class Rewards> _rewards{this};
    Inject<class StoreModel> _store{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct ShowAlertSignal> _showAlertSignal{this};
    Inject<struct ShowStoreSignal> _showStoreSignal{this};
    Inject<struct ShowTargetPopupSignal> _showTargetPopupSignal{this};
    Inject<class IAdsSubsystem> _ads{this, InjectionObligationType::Optional};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<class OutsideAccount> _account{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
