#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/base/InputEvent.h"

namespace pyxa {

// Turns the space bar into a signal, for machines that spin and dialogs that close. Held down, it repeats.
class KeyboardInputSubsystem : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onInput(const InputEvent& event);

    static constexpr float SPACE_DELTA = 0.3F;  // seconds before it repeats

    Inject<SpaceBarSignal> _spaceBarSignal{this};
    bool _isSpaceBarDown = false;
    float _spaceTime = 0;
};

}  // namespace pyxa
