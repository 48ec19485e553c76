/*
 * Runs a prize wheel as a reel group of its own beside the machine's reels, and builds the scene
 * for both. build() creates the controller with its evaluation, dresses the machine, then has
 * addWheelReel fill the controller's fields for the wheel's group, lights and win controller. The
 * overrides other than SpinWheel wrap the base's step and add what the wheel needs before or after
 * it. SpinWheel turns to an index that the spin already holds, so the prize is settled before
 * anything moves.
 */
#include "slots/machines/Machine230/Machine230GameController.h"

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/MachineDress.h"

namespace Kelvra::Pyxa::Slots::Machine230 {

// Testers step the wheel like any reel.
Routine Machine230GameController::HandleInitialization() {
    WheelReels->initialize(*evaluation().MathConfig.BONUS_REELS_SET);
    // Done before the base's initialization, which thereby starts with the wheel among the reel
    // groups.
    AddReelGroupController(*WheelReels);
    WheelReels->onGaffingUpdated.add<&Machine230GameController::updateGaffingDataBonus>(*this);
    co_await WheelGameController::HandleInitialization();
}

void Machine230GameController::updateGaffingDataBonus() {
    // The wheel is the only reel of its group, hence index 0.
    evaluation().setGaffingStopBonus(WheelReels->getReelByIndex(0).View->CurrentSymbol()->Stop);
}

Routine Machine230GameController::handleGameBegin() {
    // Off before the game starts, so that nobody steps the wheel during a round. HandleRoundEnd
    // and HandleGameBrokenOff turn it on again.
    WheelReels->GaffingEnabled = false;
    co_await WheelGameController::handleGameBegin();
}

Routine Machine230GameController::HandleSpinBegin() {
    WedgeLight->setActive(false);
    co_await WheelGameController::HandleSpinBegin();
}

Routine Machine230GameController::HandleRoundEnd() {
    co_await WheelGameController::HandleRoundEnd();
    WheelReels->GaffingEnabled = true;
}

Routine Machine230GameController::SpinWheel() {
    constexpr ReelsSpinData timing{.AccelerationDuration = 2,
                                   .StartEasing = Ease::Linear,
                                   .SpinningSpeed = 2000,
                                   .SpinningDuration = 1,
                                   .StoppingDuration = 2,
                                   .StoppingDistance = 1000,
                                   .StopEasing = Ease::OutQuart};
    // The wheel shows five rows counted from 0, so row 2 is the middle one, between the arrows.
    constexpr Cell pointer{0, 2};
    WheelLights->setActive(true);
    SoundService->play(SoundWheelSpin, false);
    const auto spinning =
        WheelReels->processReelSpin(WheelReels->getReelByIndex(0), spin().WheelIndex, timing, SpinDirection::DOWN);
    co_await spinning;
    WedgeLight->setActive(true);
    // The first entry whose factor is reached wins, so the list must run from high to low: 100
    // misses 500 and takes the sound of 50. Below 10 there is no entry and no sound.
    const auto sound =
        std::ranges::find_if(SoundsWheelWin, [&](auto& win) { return spin().WheelFactor >= win.factor; });
    if (sound != SoundsWheelWin.end()) SoundService->play(sound->sound, false);
    const auto winning = WheelWinController->playWinLine({.Hits = {pointer}, .ShowLines = false});
    co_await winning;
    WheelLights->setActive(false);
}

Routine Machine230GameController::ResetWinController() {
    // Called first and awaited last, so the wheel's reset need not hold up the base's, yet both
    // are done when this ends.
    const auto wheel = WheelWinController->reset();
    co_await WheelGameController::ResetWinController();
    co_await wheel;
}

// Puts right what the ends of SpinWheel and HandleRoundEnd would have, for a game that does not
// reach them. The wedge's light may stay on, as the next HandleSpinBegin puts it out.
void Machine230GameController::HandleGameBrokenOff() {
    WheelGameController::HandleGameBrokenOff();
    WheelReels->forceStop();
    WheelReels->GaffingEnabled = true;
    WheelLights->setActive(false);
}

namespace {

// Left of the reels, with arrows at the wedge that wins.
void addWheelReel(Machine230GameController& controller, const SlotThinConfigAsset& look) {
    constexpr Vec2 area{136, 460};
    // 460 / 5 = 92, so the winning wedge below spans -46 to 46 around the middle.
    constexpr float wedge = area.y / 5;
    const SlotReelsSet& reels = *controller.evaluation().MathConfig.BONUS_REELS_SET;
    std::string symbols;
    for (Symbol prize : reels.Reels.front().Strip())
        symbols += prize->Name + " bar name=" + numberText(prize->Factor()) + "X;";

    SceneObject& place = Skin::addObject(controller.object(), "Wheel", {-567, 8}, area);
    auto& group = addReels(place, reels, {.symbols = symbols, .area = area, .paper = look.Paper});
    group.Id = 1;
    controller.WheelReels = group;
    auto& wins = group.object().add<WinControllerDefault>();
    wins.reelsGroupController = group;
    controller.WheelWinController = wins;

    Skin::addImage(place, "reel_border", {}, area, {{"main", look.Main}});
    for (float side : {-1.0F, 1.0F}) {
        Image& arrow =
            Skin::addImage(place, "icon", {side * 54, 0}, {30, 30}, {{"role", "play"}, {"main", look.Accent}});
        // One picture serves both sides: the left arrow at -54 keeps its direction, the right one
        // at 54 is mirrored, so both point inwards.
        arrow.object().place.scale.x = -side;
    }
    controller.WheelLights = addReelLights(place, group, look.Accent).front();
    const Rect winner{-area.x / 2, -wedge / 2, area.x, wedge};
    controller.WedgeLight = ::Pyxa::Slot::addReelLight(place, "WedgeLight", winner, look.Accent);
    controller.WedgeLight->setActive(false);
}

}  // namespace

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine230EvaluationController>();
    // Read before the evaluation is moved into the controller, after which this pointer no longer
    // holds it.
    const Symbol wheel = evaluation->MathConfig.WILD3X_W;
    auto& controller = machine.add<Machine230GameController>(std::move(evaluation));
    controller.Scatters = {wheel};
    controller.TriggerRuleSet = Machine230MathConfig::BONUS_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 25}, {"win_medium", 5}, {"win_small", 1}};
    dressMachine(controller, look);
    addWheelReel(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine230
