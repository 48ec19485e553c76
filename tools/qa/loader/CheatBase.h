#pragma once
#include "core/injection/Inject.h"
#include "core/ui/UISubsystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

// What testers can do with any machine, besides what their console offers: step its reels, and hold its free games,
// each of which then waits to be released.
class CheatBase : public Component, public Injectable {
public:
    explicit CheatBase(ISlotGame& machine) : _machine(machine) {}

    void onCreate() override;
    void onUpdate() override;
    void onDestroy() override { hold(false); }

protected:
    void construct() override;

private:
    void onGameStateChanged(const GameStateChangedArgs& args);
    void onHoldClicked(Button&);
    void onReleaseClicked(Button&) { hold(false); }
    void hold(bool isHeld);

    Inject<SlotGameStateChangedSignal> _gameStateChangedSignal{this};
    Inject<UISubsystem> _uiManager{this};

    ISlotGame& _machine;
    bool _isHoldEnabled = false;
    bool _isSpinHold = false;  // right now
    Ref<Label> _holdTitle;
    Ref<SceneObject> _release;
};

}  // namespace pyxa
