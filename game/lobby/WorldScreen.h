#pragma once
#include "core/audio/IMusicService.h"
#include "core/injection/Injector.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"
#include "game/lobby/Scene.h"
#include "game/lobby/WorldLook.h"
#include "game/navigation/Navigation.h"

namespace engine {
class Image;
}

namespace pyxa {

struct PanelDynamicConfigData;
struct SlotData;
struct WorldData;

// The machines of a world on a stage. One stands in front; a drag or the wheel brings the others there, and a click
// does so to open them.
class Arc : public Component, public PointerTarget, public Injectable {
public:
    Event<Button&> chosen;  // it stands in front by then
    float reach = 2.6F;     // how far from it machines are seen

    void add(SceneObject& machine);
    int count() const { return static_cast<int>(_machines.size()); }
    int front() const { return static_cast<int>(std::lround(_target)); }
    float position() const { return _position; }  // of the machine in front, between two of them while they move
    void turnTo(float machine, bool atOnce = false);
    void turnTo(std::string_view machine);

    void onUpdate() override;
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;

private:
    void onMachine(Button& machine);
    void arrange();

    Inject<Guards> _guards{this};

    std::vector<Ref<SceneObject>> _machines;
    Ref<Button> _coming;  // opens in front
    Guard _popups;        // wait until it does
    float _position = 0, _target = 0;
    int _shownFront = -1;
};

// A world from inside: its street, its machines, and the ways to its neighbours and back to the map.
class WorldScreen : public Screen {
public:
    std::shared_ptr<Operation<>> load() override;
    void fit() override;
    void enter() override;
    void leave() override;
    void onUpdate() override;

    Arc& machines() const { return *_arc; }

protected:
    void construct() override;

private:
    const WorldLook& look() const { return WorldLook::of(id()); }
    void buildStreet();
    void buildName();
    void buildMachines(const WorldData& world);
    void buildMachine(const SlotData& slot, std::int64_t leastBet);
    void buildBoard(const PanelDynamicConfigData& panel);
    void buildGates();
    void buildGate(const WorldData& world, float side);
    void buildBackButton();
    Image& addStand(SceneObject& machine, Vec2 at);
    void onMachine(Button& machine);
    void onGate(Button& gate);
    void onPlace(float machine) { _arc->turnTo(std::round(machine)); }
    void onBack(Button&) { _navigation->goTo(NavigationState::Map); }
    void onMoveStarted(const WorldNavigationMoveArgs& to);
    void onMapInitialized() { _areGatesOutdated = true; }
    Failure refuse(int code, std::string reason) const;

    Inject<Injector> _injector{this};
    Inject<Navigation> _navigation{this};
    Inject<class Painter> _painter{this};
    Inject<class CustomSkin> _skin{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<IMusicService> _musicService{this};
    Inject<class ScalingProgressivesSubsystem> _jackpots{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<struct MapInitializedSignal> _mapInitializedSignal{this};
    Inject<NavigationMoveStartedSignal> _navigationMoveStartedSignal{this};
    Inject<class CasinoPictures> _pictures{this};
    Inject<struct ShowTargetPopupSignal> _showTargetPopupSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    AudioHandler _music;
    Ref<Arc> _arc;
    std::vector<Ref<SceneObject>> _gates;
    bool _areGatesOutdated = false;
    Ref<class Ring> _ring;  // around the next world
    Ref<class PlaceStrip> _strip;
    Ref<class Street> _street;
    Scene _scene{};
};

}  // namespace pyxa
