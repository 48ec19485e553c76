#pragma once
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace pyxa {

// The way to the chain of deals: a button on the top bar that tells how long it still runs. It is shown to
// whoever comes, once they know their way, unless they have looked at it by themselves.
class DealsDoor : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onClicked(Button&);
    Routine greet();

    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class Navigation> _navigation{this};
    Inject<class TopBar> _topBar{this};
    Inject<class UpliftingDealsSubsystem> _deals{this};

    Ref<SceneObject> _button;
    Ref<Label> _time;
    bool _isKnown = false;
    bool _hasLooked = false;  // the player
};

}  // namespace pyxa
