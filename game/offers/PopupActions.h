#pragma once
#include "app/api/records/Store.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/offers/Popup.h"
#include "game/ui/OfferTriggers.h"

namespace pyxa {

class ClaimFaults;
struct GlobalBenefitsData;
class IAdsSubsystem;
class IAnalyticsProvider;
class IGiftSubSystem;
class IResourceParameters;
class IServerAPIv2;
class Navigation;
class OutsideAccount;
class PlayerProfile;
class Rewards;
struct ShowAlertSignal;
struct ShowStoreSignal;
struct ShowTargetPopupSignal;
class StoreModel;
class WorldMapSubSystem;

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

    Inject<IServerAPIv2> _api{this};
    Inject<ClaimFaults> _faults{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<IGiftSubSystem> _gifts{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<Navigation> _navigation{this};
    Inject<PlayerProfile> _profile{this};
    Inject<Rewards> _rewards{this};
    Inject<StoreModel> _store{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<ShowTargetPopupSignal> _showTargetPopupSignal{this};
    Inject<IAdsSubsystem> _ads{this, InjectionObligationType::Optional};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<OutsideAccount> _account{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
