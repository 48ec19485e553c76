/*
 * After the standard evaluation of a spin, picks the reel worth waiting for and then settles which
 * reels are held for the next one.
 */
#include "slots/machines/Machine143/Machine143EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine143 {

void Machine143EvaluationController::evaluate(SlotEvaluationData& data) {
    StandardEvaluationController::evaluate(data);
    anticipateLastReel(data.ReelsData());
    holdReels(data.ReelsData());
}

void Machine143EvaluationController::anticipateLastReel(const SlotEvaluationData::Reels& reels) {
    // Steps back over held reels to the last one that turns. This ends because holdReels never
    // leaves all reels locked.
    std::size_t last = reels.size() - 1;
    while (reels[last]->IsLocked) last--;
    reels[last]->Anticipation = true;
    for (std::size_t reel = 0; reel < reels.size(); reel++) {
        if (reel != last && !isWild(*reels[reel])) reels[last]->Anticipation = false;
    }
}

void Machine143EvaluationController::holdReels(const SlotEvaluationData::Reels& reels) {
    const std::size_t held = LockedReelsData.size();
    for (const auto& reel : reels) {
        if (isWild(*reel)) lockReel(*reel);
    }
    // A wild on one reel raises the count from 0 to 1 and holds it. If the next spin adds none, 1
    // equals 1 and all are released.
    if (LockedReelsData.size() == held || LockedReelsData.size() == reels.size()) unlockAllReels();
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine143EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine143
