/*
 * Adds light, sound and animation for wilds around the game flow of FreeSpinsGameController, to
 * which each override hands on. The lights go on with the win animations and off again after a
 * reset or a broken-off game.
 */
#include "slots/v2/engine/game/LineWildsGameController.h"

#include "core/audio/ISoundService.h"
#include "slots/v2/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// A factor above 0 is what makes a symbol a wild here.
bool LineWildsGameController::isOnWild(const SlotReelControllerV2& reel) {
    return reel.ReelView->CurrentSymbol()->Symbol->Factor() > 0;
}

Routine LineWildsGameController::HandleSpinBegin() {
    const auto& reels = CurrentEvaluationData()->ReelsData();
    // Read from the evaluation data, so it is known before the reels stop. Factors 2 and 3 on the
    // first two reels set it, 2 and 0 clear what an earlier spin left. At least three reels must
    // exist.
    reels[2]->Anticipation = reels[0]->getCurrentSymbol()->Factor() > 0 && reels[1]->getCurrentSymbol()->Factor() > 0;
    return FreeSpinsGameController::HandleSpinBegin();
}

void LineWildsGameController::onReelSpinStop(SlotReelControllerV2& reel) {
    // The cast is unchecked: every symbol with a factor above 0 must have an
    // OverlayingSymbolAnimator. A forced stop skips the show.
    if (isOnWild(reel) && !CurrentReelsGroupController->IsForceStop())
        static_cast<OverlayingSymbolAnimator&>(*reel.ReelView->CurrentSymbol()->SymbolView().Animator).ShowStopping();
    FreeSpinsGameController::onReelSpinStop(reel);
}

void LineWildsGameController::PlayReelStopSound(SlotReelControllerV2& reel) {
    if (isOnWild(reel)) {
        // Sound names count from 1, so the reel with index 0 plays scatter_landing_1.
        SoundService->play("scatter_landing_" + std::to_string(reel.Reel().Index + 1), false);
    } else {
        FreeSpinsGameController::PlayReelStopSound(reel);
    }
}

Routine LineWildsGameController::playWinAnimations(std::vector<WinDataV2> wins) {
    lightReels(true);
    return FreeSpinsGameController::playWinAnimations(std::move(wins));
}

Routine LineWildsGameController::ResetWinController() {
    // The lights stay on until the inherited reset has run to its end.
    co_await FreeSpinsGameController::ResetWinController();
    lightReels(false);
}

void LineWildsGameController::HandleGameBrokenOff() {
    FreeSpinsGameController::HandleGameBrokenOff();
    lightReels(false);
}

void LineWildsGameController::lightReels(bool isLit) {
    for (const auto& light : WinLights) light->setActive(isLit);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
