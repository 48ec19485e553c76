/*
 * Puts the controller of the game together and changes the picture behind the reels with each
 * spin. The evaluation sets a context, HandleSpinBegin reads its number from the current data, and
 * that number picks the picture. So the order of the pictures has to be that of the contexts.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine173/Machine173EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine173 {

// Behind the reels shines the medal that each free spin is played for.
class Machine173GameController : public FreeSpinsGameController {
public:
    std::vector<PicturePtr> ReelBackgrounds;  // by game mode

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinBegin() override {
        // at() throws for a context that has no picture.
        SetReelBackground(ReelBackgrounds.at(static_cast<std::size_t>(CurrentEvaluationData()->ContextId)));
        return FreeSpinsGameController::HandleSpinBegin();
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine173EvaluationController>();
    // Still valid after the move below: the evaluation changes its owner, not its place in memory.
    const Machine173MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine173GameController>(std::move(evaluation));
    controller.Scatters = {math.FG};
    controller.TriggerRuleSet = Machine173MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 10, false}, {"win_medium", 5, false}, {"win_small", 0, false}};
    controller.FeatureCheats = {"rnd"};
    // These names go to activateCheat, which looks them up in the same array.
    for (const char* medal : Machine173MathConfig::MEDALS) controller.FeatureCheats.emplace_back(medal);
    dressMachine(controller, look);
    controller.ReelBackgroundFreeSpins = nullptr;  // each free spin has its own
    // In the order of ContextId: base, gold, silver, bronze. Context 2 thus gets the third,
    // #e0e8f4.
    for (const std::string& paper : {look.Paper, look.FreeGamePaper, std::string("#e0e8f4"), std::string("#f4d0b0")})
        controller.ReelBackgrounds.push_back(drawReelBackground(*controller.ReelsGroupDefault, paper));
}

}  // namespace Kelvra::Pyxa::Slots::Machine173
