#pragma once
#include "slots/engine/dress/PickGameController.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slots::Machine061 {

// Greets the player with dancing wilds, and has a stop sound of its own for free games.
class Machine061GameController : public PickGameController {
public:
    Sound SoundIntro = "machine_intro";
    Sound SoundReelStopFreeGame = "reel_stop_3";

    using PickGameController::PickGameController;

    void Activate() override;
    void Deactivate() override;

protected:
    Routine HandleSpinBegin() override;
    Routine ShakeBonusSymbols() override;

private:
    Routine PlayIntro();
    void SkipIntro();
    void forEachIntroSymbol(void (*call)(OverlayingSymbolAnimator&));

    RoutineHandle _intro;
    AudioHandler _introSound, _music;
};

}  // namespace Kelvra::Pyxa::Slots::Machine061
