/*
 * Builds the machine's scene and keeps a sign in step with the free spins: it gets the multiplier
 * as a round begins, is highlighted on a win and goes to 0 at the end. build() sets the sign last,
 * so no round may begin before it returns.
 */
#include "engine/base/Format.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/machines/Machine004/Machine004EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine004 {

// Shows how many times each free spin pays. Its reels turn silently.
class Machine004GameController : public FreeSpinsGameController {
public:
    Ref<MultiplierSign> Multiplier;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    bool isLandingWaitedFor() const override { return hasAnyLanded(); }
    void PlaySpinSound() override {
        if (!IsBonusGame()) FreeSpinsGameController::PlaySpinSound();
    }
    Routine HandleRoundBegin() override {
        Multiplier->show(freeSpins().WinMultiplier);
        return FreeSpinsGameController::HandleRoundBegin();
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        Multiplier->highlight();
        return FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
    void FinishFreeSpins() override {
        // The base class finishes first; 0 is none of the multipliers that can be drawn.
        FreeSpinsGameController::FinishFreeSpins();
        Multiplier->show(0);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine004EvaluationController>();
    // The move below hands over the pointer and leaves the object where it is, so this reference
    // holds as long as the controller keeps it.
    const Machine004MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine004GameController>(std::move(evaluation));
    controller.Scatters = {math.symbol("FG")};
    controller.PopUpDuration = 1.5F;
    controller.TriggerRuleSet = Machine004MathConfig::FIELD_RULE_SET_ID;
    controller.FeatureCheats = {"rnd"};
    // Written by the same function that activateCheat compares with, so each entry finds its
    // value.
    for (double multiplier : math.FG_MULTIPLIERS.Values) controller.FeatureCheats.push_back(numberText(multiplier));
    dressMachine(controller, look);
    controller.Multiplier = addMultiplierSign(machine, look.Main);
}

}  // namespace Kelvra::Pyxa::Slots::Machine004
