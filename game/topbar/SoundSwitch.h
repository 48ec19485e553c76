#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/ui/GameOptionsSubsystem.h"

namespace Kelvra::Pyxa {

// A small button of the machines, beside the menu's: from everything to sounds without music, to silence and back.
class SoundSwitch : public Service {
protected:
    void Construct() override;

private:
    void onClicked(Button&);
    void onMoved(const WFNavigationMoveArgs& place);
    void show();

    Inject<GameOptionsSubsystem> _options{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};

    Ref<SceneObject> _button;
    Ref<Image> _icon;
};

}  // namespace Kelvra::Pyxa
