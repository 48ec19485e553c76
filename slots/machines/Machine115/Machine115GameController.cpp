/*
 * Shows the prizes on the chilis of free spins and plays out their payment, then puts the machine
 * together. The evaluation has already added up the prizes, so the controller only presents them:
 * the base class shows the line wins first, and the chilis follow with their flight, the pot, the
 * sound and the meter. A skip shortens the waits but leaves out none of these steps.
 */
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/PrizeLabels.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"
#include "slots/machines/Machine115/Machine115EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine115 {
namespace {

// Chilis leave room for small letters only.
std::string prizeText(std::int64_t coins) {
    std::string text = StringUtil::GetUSFormat4Symbols(coins);
    // The cast is needed because tolower is undefined for negative values, which a plain char may
    // hold.
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

}  // namespace

// The chilis of free spins show their prizes, and fly into a pot beside the reels when they are paid.
class Machine115GameController : public FreeSpinsGameController {
public:
    // Set by build(). PayChilis() uses it unchecked, so it must be there before the first chilis
    // are paid.
    Ref<AnimationMachine> Pot;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleRoundBegin() override {
        co_await FreeSpinsGameController::HandleRoundBegin();
        writePrizes(*CurrentReelsGroupController, FrontPanelBet(), prizeText);
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        co_await FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
        // The evaluation adds a feature combo only when prized chilis are in view, so other spins
        // end here.
        if (CurrentEvaluationData()->FeaturesCombos().empty()) co_return;
        // The meter has counted the line wins by now. With 100 won before, 20 on lines and 60 from
        // chilis, it runs on from 120 to 180.
        co_await PayChilis(previouslyAccumulatedWin + CurrentEvaluationData()->getReelsCombosTotalWin());
    }

private:
    // Asked anew before each wait, so a skip in the middle still cuts the waits that remain.
    bool isSkipped() const { return State() == GamePhase::WinSkipping; }

    Routine PayChilis(std::int64_t accumulatedWin) {
        SlotEvaluationData& spin = *CurrentEvaluationData();
        CurrentReelsGroupController->darkenReelsBackground();
        co_await playWinAnimations(createWinDataList(spin.FeaturesCombos()));
        if (!isSkipped()) co_await seconds(0.5);
        CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed(
            [](ReelSymbolData& chili) {
                static_cast<OverlayingSymbolAnimator&>(*chili.View().Animator).ShowStopping();
            },
            &SlotSymbol::IsBonus);
        // Starts even after a skip; only the waiting for it is left out.
        const Tween flight = flyPrizes(object(), *CurrentReelsGroupController, Pot->object());
        if (!isSkipped()) co_await flight;
        Pot->trigger("Fill");
        SlotGameController::PlayWinSound(spin.getFeaturesCombosTotalFactor());
        bangFrontPanelMeter(accumulatedWin, accumulatedWin + spin.getFeaturesCombosTotalWin());
        if (!isSkipped()) co_await seconds(1);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine115EvaluationController>();
    const Machine115MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine115GameController>(std::move(evaluation));
    // The prized chilis are listed too, because in free spins they have replaced CH.
    controller.Scatters = math.symbols("CH CH2 CH3 CH4");
    controller.TriggerRuleSet = Machine115MathConfig::FIELD_RULE_SET_ID;
    controller.PopUpDuration = 1.5F;
    controller.SoundsWin = {
        {"win_mega", 30, false}, {"win_big", 15, false}, {"win_medium", 5, false}, {"win_small", 0, false}};
    controller.FeatureCheats = {"rnd"};
    // These texts come back to activateCheat(), which puts CH before them. A chili's name must
    // therefore end in its factor, as CH4 does with 4.
    for (Symbol chili : math.SCAT_SYMBOLS.Values) controller.FeatureCheats.push_back(numberText(chili->Factor()));
    dressMachine(controller, look, {.adorn = addPrizeLabel});
    SceneObject& pot = Skin::addObject(machine, "Pot", {-568, -165}, {140, 140});
    addPicture(pot, "symbol", {{"role", "pot"}, {"main", look.BackgroundMain}});
    controller.Pot = pot.add<AnimationMachine>("Idle loop; Fill: jelly 0.8 then Idle");
}

}  // namespace Kelvra::Pyxa::Slots::Machine115
