#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/offers/Popup.h"

namespace pyxa {

class Timer;

// The faces of the button.
struct OfferButtonLook {
    std::string_view Key, Title, Picture, Role, Color;

    static const OfferButtonLook* find(std::string_view key);  // none: the casino asks for an unknown one
};

// A button of the lobby behind which an offer waits as long as its time runs. Then the next one takes its place.
class OfferButton : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onConfigured() { start(choose()); }
    Routine choose();
    Routine chooseLater();
    DynamicPopupTriggersData* triggerOf(DynamicPopupModel& popup) const;
    void show(DynamicPopupModel& popup, const DynamicPopupTriggersData& trigger);
    void build(const OfferButtonLook& look);
    void onElapsed(std::int32_t seconds);
    void onFinished();
    void onMoved(const WorldNavigationMoveArgs& place);
    void onClicked(Button&);

    Inject<class IServerAPI> _api{this};
    Inject<class DynamicPopupSubsystem> _popups{this};
    Inject<class PopupFilter> _filter{this};
    Inject<class StoreModel> _store{this};
    Inject<class TimersManager> _timersManager{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};

    Ref<SceneObject> _button, _medal;
    Ref<Label> _time;
    std::shared_ptr<Timer> _timer;
    DynamicPopupModel* _owner = nullptr;
    std::int64_t _askedAt = 0;  // whether one has rested
    bool _isInLobby = false;
};

}  // namespace pyxa
