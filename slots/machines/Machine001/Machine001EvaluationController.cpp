/*
 * Finds the pays of a spin with wilds spread over the second and fourth reels, then takes the
 * replaced symbols back. From the scatter rules that were met it derives the suspense on the third
 * reel and the course of the free spins.
 */
#include "slots/machines/Machine001/Machine001EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

void Machine001EvaluationController::evaluate(Machine001EvaluationData& data) {
    // The stops must be drawn first, since spreading depends on the symbols they show.
    DetermineReelsStops(data);
    // The reels stop as they were drawn; only the pays are found on expanded wilds.
    for (std::size_t reel : {1, 3}) ExpandWildsOnReel(*data.ReelsData()[reel]);
    evaluationImpl(data);
    for (const auto& reelData : data.ReelsData()) reelData->revertReplacedSymbols();
}

void Machine001EvaluationController::ExpandWildsOnReel(ReelEvaluationData& reelData) {
    if (!reelData.shows(MathConfig.Z)) return;
    for (int index : reelData.VisibleStopsIndexes()) reelData.replaceSymbol(index, MathConfig.Z);
}

void Machine001EvaluationController::postEvaluate(Machine001EvaluationData& data) {
    // Two neighbouring scatters from the first reel on meet this rule set, so the third reel is
    // the one worth waiting for.
    data.ReelsData()[2]->Anticipation = data.hasRules(Machine001MathConfig::Anticipation);
    _freeSpins.advance(data, data.hasRules(Machine001MathConfig::BonusTrigger));
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine001EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine001
