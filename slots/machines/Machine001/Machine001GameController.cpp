/*
 * Shows the wilds that cover a whole reel. The build function sets up the evaluation, the
 * controllers and one overlay for each reel that can spread. After a spin, HandleSpinWin switches
 * on the overlays of the reels where a wild landed and waits for them before the wins are shown.
 * They go again when the next round begins or gaffing starts.
 */
#include "slots/machines/Machine001/Machine001GameController.h"

#include "core/audio/ISoundService.h"
#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine001/Machine001EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

void Machine001GameController::hideExpandedWilds() {
    for (const auto& [reel, wild] : expandedWilds()) wild->object().setActive(false);
}

void Machine001GameController::OnGaffingStart() {
    FreeSpinsGameController::OnGaffingStart();
    hideExpandedWilds();
}

// No coroutine itself: the overlays are hidden as soon as it is called, before the routine it
// returns goes on.
Routine Machine001GameController::HandleRoundBegin() {
    hideExpandedWilds();
    return FreeSpinsGameController::HandleRoundBegin();
}

bool Machine001GameController::expandWilds() {
    bool hasExpanded = false;
    for (const auto& [reel, wild] : expandedWilds()) {
        // The evaluation has taken its replacements back, so this finds only wilds that really
        // landed.
        if (!CurrentEvaluationData()->ReelsData()[static_cast<std::size_t>(reel)]->shows(Wilds[0])) continue;
        SoundService->play(SoundExpandingWild, false);
        wild->object().setActive(true);  // its animation begins with the spreading
        hasExpanded = true;
    }
    return hasExpanded;
}

Routine Machine001GameController::HandleSpinWin(std::int64_t previouslyAccumulatedWin) {
    // Without a spreading wild there is no wait. With nothing won it lasts 1.5 seconds instead of
    // 1, as no win follows to fill the time.
    if (expandWilds()) co_await seconds(CurrentEvaluationData()->TotalWin() < 1 ? 1.5 : 1.0);
    co_await FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine001EvaluationController>();
    // Still valid after the move below, because moving the pointer leaves the evaluation where it
    // is.
    const Machine001MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine001GameController>(std::move(evaluation));
    auto& wins = machine.add<Machine001WinController>();
    // expandedWilds casts to this very type, so no other win controller may be put here.
    controller.WinController = wins;
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine001MathConfig::BonusTrigger;
    dressMachine(controller, look);
    // These must be the reels that the evaluation expands, or a spread wild would pay without
    // being seen.
    for (int reel : {1, 3}) {
        wins.ExpandedWilds[reel] =
            addExpandedWild(machine, *controller.ReelsGroupDefault, reel, SymbolLook(*math.Z, look.Symbols), "#1838b0");
    }
}

}  // namespace Kelvra::Pyxa::Slots::Machine001
