#pragma once
#include "app/api/records/Store.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/offers/Popup.h"

namespace Kelvra::Pyxa {

struct GlobalBenefitsData;
struct ShowAlertSignal;
struct ShowStoreSignal;
struct ShowTargetPopupSignal;
class ClaimFaults;
class IAdsSubsystem;
class IAnalyticsProvider;
class IGiftSubSystem;
class IServerAPIv2;
class Navigation;
class PlayerProfile;
class Rewards;
class WorldMapSubSystem;

// Does what a popup's button says, and brings what it gives. The popup may be gone by then.
class PopupActions : public Service {
public:
    bool canDo(const DPActionButtonData& button) const;
    static std::string labelOf(const DPActionButtonData& button);  // as reports call it

    // Done when the casino has heard of it; an error means that the player hasn't got what the button gives.
    std::shared_ptr<Operation<>> press(std::string popup, DPActionButtonData button, Vec2 from);
    void dismiss(const std::string& popup);

private:
    struct Action {
        std::string_view Key;
        const char* CloseReason;
        void (PopupActions::*Begin)(const DPActionButtonData& button) = nullptr;
        const char* Label = nullptr;  // in reports, where it isn't the button's text
    };
    static const Action ACTIONS[];
    static const Action* find(const DPActionButtonData& button);

    std::shared_ptr<Operation<>> claim(std::string popup, DPActionRequestData request, Vec2 from);
    void bring(const std::vector<Resource>& given, Vec2 from);
    void openGamePage(const DPActionButtonData&);
    void openStore(const DPActionButtonData&);
    void showFilm(const DPActionButtonData&);
    void goToMap(const DPActionButtonData&);
    void goToMachine(const DPActionButtonData& button);
    void writeLetter(const DPActionButtonData& button);
    void openPage(const DPActionButtonData& button);

    Inject<IServerAPIv2> _api{this};
    Inject<ClaimFaults> _faults{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<IGiftSubSystem> _gifts{this};
    Inject<Navigation> _navigation{this};
    Inject<PlayerProfile> _profile{this};
    Inject<Rewards> _rewards{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<ShowTargetPopupSignal> _showTargetPopupSignal{this};
    Inject<IAdsSubsystem> _ads{this, InjectionObligationType::Optional};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace Kelvra::Pyxa
