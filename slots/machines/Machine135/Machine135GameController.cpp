/*
 * Sets up the game's controller and adds the landing effects of stars and wilds to the common free
 * spins game. The function build creates the evaluation, hands it to the controller and tells it
 * which symbols are scatters and wilds. The overrides consult these lists as reels stop, so they
 * must be filled before play.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"
#include "slots/machines/Machine135/Machine135MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine135 {

// Wilds land with a show as stars do, above all a whole reel of them. Every star is heard.
class Machine135GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    // One entry for each of the five reels. A single star is enough to set its entry, without
    // waiting for three.
    std::vector<bool> GetFGLandingSoundMask() const override {
        std::vector<bool> mask(5);
        for (std::size_t reel = 0; reel < 5; reel++) mask[reel] = showsScatter(reel);
        return mask;
    }
    bool isLandingWaitedFor() const override { return hasAnyLanded() || showsWild(); }
    void onReelSpinStop(SlotReelController& reel) override {
        FreeSpinsGameController::onReelSpinStop(reel);
        // After a forced stop the wilds skip their show, but the inherited handling above has
        // already run.
        if (CurrentReelsGroupController->IsForceStop()) return;
        for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols()) {
            if (std::ranges::find(Wilds, shown->Symbol) == Wilds.end()) continue;
            // The cast gives null for a symbol with another kind of animator, which then simply
            // has no show.
            if (auto* animator = dynamic_cast<OverlayingSymbolAnimator*>(shown->View().Animator.get()))
                animator->ShowStopping();
        }
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine135EvaluationController>();
    // The reference stays valid after the move below, because moving a unique_ptr hands over the
    // pointer and leaves the object where it is.
    const Machine135MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine135GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine135MathConfig::FIELD_RULE_SET_ID;
    controller.PopUpDuration = 1.5F;
    controller.SoundsWin = {{"win_big", 10, false}, {"win_medium", 5, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine135
