/*
 * Adds wilds to the free-spins controller, taking each symbol with a Factor above 0 for one. The
 * spin's data decides before the reels turn whether the third is anticipated; a wild that stops
 * gets its show and sound. The lights go on with the win animations and off on both ways out,
 * reset and break-off.
 */
#include "slots/engine/game/LineWildsGameController.h"

#include "core/audio/ISoundService.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slots {

bool LineWildsGameController::isOnWild(const SlotReelController& reel) {
    return reel.View->CurrentSymbol()->Symbol->Factor() > 0;
}

Routine LineWildsGameController::HandleSpinBegin() {
    const auto& reels = CurrentEvaluationData()->ReelsData();
    // Assigned in each spin, so that false clears what the last spin left.
    reels[2]->Anticipation = reels[0]->getCurrentSymbol()->Factor() > 0 && reels[1]->getCurrentSymbol()->Factor() > 0;
    return FreeSpinsGameController::HandleSpinBegin();
}

void LineWildsGameController::onReelSpinStop(SlotReelController& reel) {
    if (isOnWild(reel) && !CurrentReelsGroupController->IsForceStop())
        static_cast<OverlayingSymbolAnimator&>(*reel.View->CurrentSymbol()->View().Animator).ShowStopping();
    FreeSpinsGameController::onReelSpinStop(reel);
}

void LineWildsGameController::PlayReelStopSound(SlotReelController& reel) {
    if (isOnWild(reel)) {
        // Index counts from 0: reel 2 plays "scatter_landing_3".
        SoundService->play("scatter_landing_" + std::to_string(reel.Reel().Index + 1), false);
    } else {
        FreeSpinsGameController::PlayReelStopSound(reel);
    }
}

Routine LineWildsGameController::playWinAnimations(std::vector<WinData> wins) {
    lightReels(true);
    return FreeSpinsGameController::playWinAnimations(std::move(wins));
}

Routine LineWildsGameController::ResetWinController() {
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

}  // namespace Kelvra::Pyxa::Slots
