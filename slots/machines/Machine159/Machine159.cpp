/*
 * Joins the game controller of this machine to its evaluation and dresses the result with the
 * given look. The controller switches the frame lights and then hands each step on to its base
 * class.
 */
#include "slots/cabinet/CabinetController.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine159/Machine159EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine159 {

// The lights around the reels run from a win to the next spin.
class Machine159GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinBegin() override {
        Cabinet->stopFrameLights();
        return FreeSpinsGameController::HandleSpinBegin();
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        // Asks for wins on the reels alone, so a win from elsewhere does not start the lights.
        if (CurrentEvaluationData()->getReelsCombosTotalWin() > 0) Cabinet->playFrameLights();
        return FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    dressMachine(machine.add<Machine159GameController>(std::make_unique<Machine159EvaluationController>()), look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine159
