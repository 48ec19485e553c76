#pragma once
#include "app/api/IServerAPI.h"
#include "app/api/records/Lobby.h"
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/DialogsSignals.h"

namespace pyxa {

class Timer;

// A promotion: some machines that everybody may play for a while, whatever worlds they have opened, or everybody of the
// highest VIP tier. A big icon on the map counts the time down and leads to them.
class GameIcon : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onMapInitialized();
    Routine load();
    Reply<GameIconResponseData> ask();
    void addPreviewWorld();
    void build(const GameIconResponseData& promotion);
    bool mayEnter() const;
    void onClicked(Button&);
    void onElapsed(std::int32_t seconds);
    void onFinished();
    Routine close();
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<class IServerAPI> _api{this};
    Inject<class Navigation> _navigation{this};
    Inject<class Painter> _painter{this};
    Inject<class CasinoPictures> _pictures{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class TimersManager> _timersManager{this};
    Inject<class VipTierConfig> _vipTiers{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct MapInitializedSignal> _mapInitializedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    WorldData _world;  // that holds the machines; without an id there is no promotion
    Ref<SceneObject> _icon;
    Ref<Label> _time;
    std::shared_ptr<Timer> _timer;
    bool _isAsked = false;
    bool _isForVips = false;
};

}  // namespace pyxa
