#pragma once
#include <map>

#include "app/session/ShellSignals.h"
#include "core/audio/IMusicService.h"
#include "core/injection/Injector.h"
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "game/navigation/Screen.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/Guards.h"
#include "game/ui/LoadingScreen.h"

namespace pyxa {

// What has led the player on: a place that they chose themselves, the list of machines, an offer, a challenge.
enum class NavigationTrigger { DirectSelect, WorldsNavigation, DynamicPopUp, MiniChallenge };

struct NavigationMoveStartedSignal : Signal<WorldNavigationMoveArgs> {};  // to a place that has to be built
struct PlayerArrivedSignal : Signal<> {};  // for the first time since the game began: whatever is theirs may come

// Where the player is, and their way from the map into a world, from there to a machine, and back. One screen is seen
// at a time; those that the player came through wait behind it as they were left. Whoever can't be let in stays where
// they were and is told so.
//
//   navigation.add<WorldScreen>(NavigationState::World);
//   navigation.goTo(NavigationState::World, "downtown");
class Navigation : public Service {
public:
    template <class TScreen>
    void add(NavigationState kind) {
        _screens[kind] = [](SceneObject& object) -> Screen& { return object.add<TScreen>(); };
    }

    // Done when the player is there, or with the reason why not.
    std::shared_ptr<Operation<>> goTo(NavigationState kind, std::string id = "",
                                      NavigationTrigger trigger = NavigationTrigger::DirectSelect);
    // Into a world and at once to one of its machines: whoever leaves it later finds themselves there.
    std::shared_ptr<Operation<>> visit(std::string worldId, std::string slotId,
                                       NavigationTrigger trigger = NavigationTrigger::DirectSelect);
    std::shared_ptr<Operation<>> goBack();  // to where they came from; whoever came by no way goes to the map

    void onUpdate() override;
    void leaveAll();  // at the end of a run: what the player has begun is finished now

    Screen* current() const { return _path.empty() ? nullptr : _path.back().screen.get(); }
    WorldNavigationMoveArgs place() const;                  // where the player is, or is about to be
    NavigationTrigger trigger() const { return _trigger; }  // of the latest move

private:
    struct Stop {
        WorldNavigationMoveArgs place;
        Ref<Screen> screen;
    };

    std::shared_ptr<Operation<>> travel(WorldNavigationMoveArgs to);
    static std::shared_ptr<Operation<>> load(Screen& screen);
    Guard showLoading(const Screen& screen);
    Routine showLoading(LoadingScreenData data);
    Screen& build(const WorldNavigationMoveArgs& place);
    static void fit(Screen& screen);
    void closeFrom(std::size_t first);
    void hide();
    void arrive();

    std::map<NavigationState, Screen& (*)(SceneObject&)> _screens;
    std::vector<Stop> _path;  // from the map to where the player is
    int _moves = 0;
    NavigationTrigger _trigger = NavigationTrigger::DirectSelect;
    bool _isThere = false;  // not on the way
    bool _hasArrived = false;
    Vec2 _fitted;  // to the shape of the window

    Inject<Injector> _injector{this};
    Inject<Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class UISubsystem> _layers{this};
    Inject<IMusicService> _music{this};
    Inject<NavigationMoveStartedSignal> _navigationMoveStartedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<RebootSignal> _rebootSignal{this, InjectionObligationType::Optional};
    Inject<ShowAlertSignal> _showAlertSignal{this};
};

}  // namespace pyxa
