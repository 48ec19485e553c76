/*
 * Draws the ladder of multipliers and keeps its lit step in line with the evaluation controller.
 * The build function makes one plate for each entry of MULTIPLIERS, and ShowMultiplier lights one
 * of them. The evaluation owns the index, while _shownMultiplier records what is on the screen, so
 * the two may differ until the win animation is over.
 */
#include "slots/machines/Machine161/Machine161GameController.h"

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"

namespace Kelvra::Pyxa::Slots::Machine161 {

void Machine161GameController::ShowMultiplier(int index) {
    _shownMultiplier = index;
    // Every step is set anew, so the one lit before goes dark without a call of its own.
    for (std::size_t i = 0; i < Multipliers.size(); i++) Multipliers[i]->setActive(static_cast<int>(i) == index);
}

void Machine161GameController::RestoreProgress(const Progress& saved) {
    // The one value that CurrentProgress returns. What is lit then comes from the evaluation, not
    // from the saved number.
    evaluation().SetMultiplierIndex(saved[0]);
    ShowMultiplier(evaluation().MultiplierIndex());
}

// Testers may have chosen another one.
Routine Machine161GameController::handleGameBegin() {
    ShowMultiplier(evaluation().MultiplierIndex());
    return ProgressGameController::handleGameBegin();
}

Routine Machine161GameController::handlePostWinAnimation() {
    const int index = static_cast<const Machine161EvaluationData&>(*CurrentEvaluationData()).MultiplierIndex;
    if (index == _shownMultiplier) co_return;
    co_await seconds(0.5);
    ShowMultiplier(index);
    // A change that ends at 0 is a fall to the foot of the ladder, and one that ends elsewhere
    // sounds as a climb.
    SoundService->play(index > 0 ? SoundMultiplierUp : SoundMultiplierReset, false);
    co_await seconds(0.5);
}

void Machine161GameController::HandleGameBrokenOff() {
    ProgressGameController::HandleGameBrokenOff();
    ShowMultiplier(evaluation().MultiplierIndex());
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine161GameController>();
    controller.SoundsWin = {{"win_big", 100, false}, {"win_medium", 50, false}, {"win_small", 0, false}};
    dressMachine(controller, look);

    constexpr Vec2 step{124, 76};
    Vec2 at{-568, -160};
    for (int multiplier : Machine161MathConfig::MULTIPLIERS) {
        const std::string text = "×" + std::to_string(multiplier);
        SceneObject& plate = Skin::addObject(machine, text, at, step);
        addPicture(plate, "meter", {{"main", look.Main}});
        Skin::addText(plate, text, {0, 2}, step, Skin::plain(34)).color.a = 0.5F;
        SceneObject& lit = Skin::addObject(plate, "Lit", {}, step + Vec2{6, 6});
        addPicture(lit, "button", {{"main", look.BackgroundMain}});
        Skin::addText(lit, text, {0, 4}, step, Skin::golden(46));
        lit.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle: glow 1.6 loop");
        // Pushed in the order of MULTIPLIERS, so that a place in this list is also the
        // evaluation's index.
        controller.Multipliers.push_back(lit);
        controller.FeatureCheats.push_back(std::to_string(multiplier));
        // 76 high and 4 apart makes steps of 80: the five plates lie at -160, -80, 0, 80 and 160.
        at.y += step.y + 4;
    }
}

}  // namespace Kelvra::Pyxa::Slots::Machine161
