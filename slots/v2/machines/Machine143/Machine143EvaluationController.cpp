/*
 * After the standard evaluation, decides whether the last free reel is worth waiting for, then
 * locks the reels that show a wild. The locks carry over to the next game.
 */
#include "slots/v2/machines/Machine143/Machine143EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine143 {

void Machine143EvaluationController::evaluate(SlotEvaluationDataV2& data) {
    StandardEvaluationControllerV2::evaluate(data);
    // Goes by the locks this game was played with, so it has to run before holdReels changes them.
    anticipateLastReel(data.ReelsData());
    holdReels(data.ReelsData());
}

void Machine143EvaluationController::anticipateLastReel(const SlotEvaluationDataV2::Reels& reels) {
    // Finds the last reel that is not held. One exists because holdReels lets all go once every
    // reel is locked.
    std::size_t last = reels.size() - 1;
    while (reels[last]->IsLocked) last--;
    reels[last]->Anticipation = true;
    for (std::size_t reel = 0; reel < reels.size(); reel++) {
        if (reel != last && !isWild(*reels[reel])) reels[last]->Anticipation = false;
    }
}

void Machine143EvaluationController::holdReels(const SlotEvaluationDataV2::Reels& reels) {
    const std::size_t held = LockedReelsData.size();
    for (const auto& reel : reels) {
        if (isWild(*reel)) lockReel(*reel);
    }
    // Of three reels, 1 held before and 1 after means no new wild, and 3 held means the run is
    // complete; both free all reels.
    if (LockedReelsData.size() == held || LockedReelsData.size() == reels.size()) unlockAllReels();
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine143EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine143
