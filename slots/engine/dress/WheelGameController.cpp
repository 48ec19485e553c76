/*
 * Plays the wheel that a round has won. The winning combination is highlighted after the wins, and
 * the round's end looks up to the wheel, turns it and looks down again.
 */
#include "slots/engine/dress/WheelGameController.h"

#include "core/audio/ISoundService.h"

namespace Kelvra::Pyxa::Slots {

// A wheel that wins free spins has been announced as they are.
Routine WheelGameController::handlePostWinAnimation() {
    if (spin().WheelIsTriggered && !spin().IsFreeSpinsTriggered) co_await HighlightFGCombo();
}

Routine WheelGameController::HandleRoundEnd() {
    if (spin().WheelIsTriggered) {
        co_await SpinWheel();
        // The wheel's win goes to the meter before the free spins' own end of the round runs.
        bangFrontPanelMeter(spin().WheelTotalWin);
    }
    co_await FreeSpinsGameController::HandleRoundEnd();
}

Routine WheelGameController::SpinWheel() {
    co_await ResetWinController();
    co_await Place->LookUp();
    co_await Place->Spin(spin().WheelIndex, *SoundService);
    co_await seconds(0.5);
    co_await Place->LookDown();
    if (spin().WheelTotalWin > 0) SlotGameController::PlayWinSound(spin().WheelFactor);
}

void WheelGameController::HandleGameBrokenOff() {
    FreeSpinsGameController::HandleGameBrokenOff();
    // Place may still be unset here.
    if (Place) Place->Leave();
}

}  // namespace Kelvra::Pyxa::Slots
