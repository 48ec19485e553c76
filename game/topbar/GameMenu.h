#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/ui/GameOptionsSubsystem.h"
#include "game/ui/Guards.h"

namespace pyxa {

// Inside a machine the bar's board is out of sight. Its buttons are found behind MENU then, with the way out and what
// is heard.
class GameMenu : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onMoved(const WorldNavigationMoveArgs& place);
    void open(Button&);
    void onGround(Button&) { close(); }
    void onSpaceBar(const SpaceBarSignalArgs&) { close(); }  // the game that it plays is seen
    Routine holdMachine();                                   // while it is open
    void close();
    void addTile(SceneObject& panel, int way, Vec2 at);
    void onWay(Button& way);
    void switchSound();
    const char* soundIcon() const;

    Inject<GameOptionsSubsystem> _options{this};
    Inject<Guards> _guards{this};
    Inject<class UISubsystem> _layers{this};
    Inject<class ISlotServiceCommon> _slotService{this, InjectionObligationType::Optional};
    Inject<class Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<SpaceBarSignal> _spaceBarSignal{this, InjectionObligationType::Optional};
    Inject<class TopBar> _topBar{this};

    Ref<SceneObject> _button, _menu;
    Ref<Image> _sound;
};

}  // namespace pyxa
