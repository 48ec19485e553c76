/*
 * Builds the controller of a three-reel machine and lets its reel lights follow the play. build
 * makes the evaluation, hands it to the controller, sets scatter, trigger and sounds, dresses the
 * machine and adds the lights last. From then on the overridden steps switch all lights together
 * and leave the play itself to the base class.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine140/Machine140MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine140 {

// The reels are lit after three wilds, and as long as free spins are played.
class Machine140GameController : public FreeSpinsGameController {
public:
    std::vector<Ref<SceneObject>> ReelLights;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        const auto isWildWin = [](const Combo& combo) { return combo.RuleName == "WILD3X_3"; };
        // Set on both outcomes, so a later spin without WILD3X_3 puts the lights out again.
        if (!IsBonusGame()) LightReels(std::ranges::any_of(CurrentEvaluationData()->ReelsCombos(), isWildWin));
        co_await FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
        // While IsFreeSpinsTriggered is set, the half second is left out even in the bonus game.
        const bool isFreeSpin = IsBonusGame() && !freeSpins().IsFreeSpinsTriggered;
        if (isFreeSpin && CurrentEvaluationData()->TotalWin() > 0) co_await seconds(0.5);
    }
    Routine StartFreeSpins() override {
        LightReels(true);
        return FreeSpinsGameController::StartFreeSpins();
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        LightReels(false);
    }

private:
    void LightReels(bool isLit) {
        for (const auto& light : ReelLights) light->setActive(isLit);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine140EvaluationController>();
    // Read before the move below, which leaves evaluation empty.
    const Symbol scatter = evaluation->MathConfig.FG;
    auto& controller = machine.add<Machine140GameController>(std::move(evaluation));
    controller.Scatters = {scatter};
    controller.TriggerRuleSet = Machine140MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 25}, {"win_medium", 10}, {"win_small", 0, false}};
    dressMachine(controller, look);
    controller.ReelLights = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
}

}  // namespace Kelvra::Pyxa::Slots::Machine140
