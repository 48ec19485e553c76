/*
 * Lights up the reels that show a wild. The lights are made once, after the machine is dressed;
 * from then on the controller switches them on when it handles a win and off when a spin begins or
 * the game is broken off.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine172/Machine172EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine172 {

// The reels that show a wild light up, until the next spin.
class Machine172GameController : public FreeSpinsGameController {
public:
    // Indexed by the reel's own Index, so it needs a light for each reel before the first win is
    // handled. It is empty until build fills it.
    std::vector<Ref<SceneObject>> WildLights;  // one for each reel

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinBegin() override {
        WildAnimationDisable();
        return FreeSpinsGameController::HandleSpinBegin();
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        // The test is IsBonus, not the symbol's name: a wild without that mark would stay dark.
        for (const auto& reel : CurrentEvaluationData()->ReelsData()) {
            if (std::ranges::any_of(reel->VisibleStops(), &SlotSymbol::IsBonus))
                WildLights[static_cast<std::size_t>(reel->Reel().Index)]->setActive(true);
        }
        return FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
    void HandleGameBrokenOff() override {
        FreeSpinsGameController::HandleGameBrokenOff();
        WildAnimationDisable();
    }

private:
    void WildAnimationDisable() {
        for (const auto& light : WildLights) light->setActive(false);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine172GameController>(std::make_unique<Machine172EvaluationController>());
    dressMachine(controller, look);
    controller.WildLights = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
}

}  // namespace Kelvra::Pyxa::Slots::Machine172
