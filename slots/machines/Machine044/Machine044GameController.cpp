/*
 * Stages the machine: an intro of dancing symbols, lights for line wins, a camera that closes in
 * on the turning wheel, and the saved spin count. The count goes from the loaded progress to the
 * evaluation on activation, and back after a game ends or breaks off. Intro and zoom can be cut
 * short, so each has a method that ends it and puts back what it changed.
 */
#include "slots/machines/Machine044/Machine044GameController.h"

#include "core/audio/ISoundService.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/camera/WorldCameraController.h"
#include "slots/engine/dress/MachineDress.h"

namespace Kelvra::Pyxa::Slots::Machine044 {
namespace {

constexpr float closeFieldOfView = 33;  // the wheel just fits on the screen

void resetSymbols(const SlotReelsGroupController& reels) {
    reels.ForEachSymbolInCurrentDisplayed([](ReelSymbolData& symbol) { symbol.View().Animator->reset(); });
}

}  // namespace

std::shared_ptr<Operation<>> Machine044GameController::LoadInitialData() {
    _progress.emplace(SlotId, *_progressService);
    return _progress->LoadGameProgress();
}

void Machine044GameController::Activate() {
    // Without this the count would start at 0 on each visit, and the fixed twelfth spin would come
    // again.
    evaluation().SpinCount = _progress->GameProgressData()->GeneralParams.SpinCount;
    WheelGameController::Activate();
    _intro = start(PlayIntro());
}

void Machine044GameController::Deactivate() {
    SkipIntro();
    WheelGameController::Deactivate();
}

Routine Machine044GameController::PlayIntro() {
    co_await seconds(1.5);
    _introSound = SoundService->play(SoundIntro, false);
    std::vector<OperationPtr> dances;
    // All dances start here and are awaited afterwards, so they run side by side and the routine
    // goes on when the last has ended.
    CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed(
        [&](ReelSymbolData& symbol) { dances.push_back(symbol.View().Animator->play()); });
    for (const OperationPtr& dance : dances) co_await dance;
    resetSymbols(*CurrentReelsGroupController);
}

// By whoever plays at once, or leaves.
void Machine044GameController::SkipIntro() {
    // Each spin calls this, and when the intro is over the symbols must be left as they are.
    if (!_intro.isRunning()) return;
    _intro.stop();
    _introSound.Stop();
    resetSymbols(*CurrentReelsGroupController);
}

void Machine044GameController::LightWin(bool isOn) {
    for (const auto& light : WinLights) light->setActive(isOn);
}

Routine Machine044GameController::HandleSpinBegin() {
    SkipIntro();
    LightWin(false);
    return WheelGameController::HandleSpinBegin();
}

// A wheel that stops beside the line is heard as well.
void Machine044GameController::PlayReelStopSound(SlotReelController& reel) {
    const auto index = static_cast<std::size_t>(reel.Reel().Index);
    if (!spin().WheelIsTriggered && showsScatter(index)) SoundService->play("scatter_landing_3", false);
    WheelGameController::PlayReelStopSound(reel);
}

Routine Machine044GameController::HandleSpinWin(std::int64_t previouslyAccumulatedWin) {
    // With 100 in total and 100 from the wheel the lights stay off. With 105 they go on, because
    // something besides the wheel has paid.
    LightWin(spin().TotalWin() > spin().WheelTotalWin);
    return WheelGameController::HandleSpinWin(previouslyAccumulatedWin);
}

// The player comes closer to it while it turns.
Routine Machine044GameController::SpinWheel() {
    co_await ResetWinController();
    co_await Place->LookUp();
    _camera = WorldCameraController::forMachine(object());
    // Has to be read before Zoom changes it, as EndZoom goes back to this value.
    _usualFieldOfView = _camera->FieldOfView;
    Zoom(closeFieldOfView, 3);
    co_await Place->Spin(spin().WheelIndex, *SoundService);
    co_await seconds(0.5);
    EndZoom(1);
    // Lets the zoom of one second end before the view goes down.
    co_await seconds(1);
    co_await Place->LookDown();
    SlotGameController::PlayWinSound(spin().WheelFactor);
    co_await WheelPopUp->Tell(spin().WheelTotalWin, *SoundService);
}

void Machine044GameController::Zoom(float fieldOfView, float duration) {
    // Two tweens would pull at the same field of view, so the old one ends first. The new one
    // starts from the present value, so a zoom that is broken off halfway turns back without a
    // jump.
    _zoom.kill();
    _zoom = world().tweens().value<float>(_camera->FieldOfView, fieldOfView, duration,
                                          [camera = _camera](float now) { camera->FieldOfView = now; });
    _zoom.with(*_camera);
}

void Machine044GameController::EndZoom(float duration) {
    // Clearing the camera makes a second call do nothing. The tween keeps its own reference and
    // can still finish.
    if (_camera) Zoom(_usualFieldOfView, duration);
    _camera = {};
}

Routine Machine044GameController::HandleGameEnd(ISlotGameResult& result) {
    SaveProgress();
    return WheelGameController::HandleGameEnd(result);
}

void Machine044GameController::HandleGameBrokenOff() {
    WheelGameController::HandleGameBrokenOff();
    // A game that breaks off inside SpinWheel doesn't reach the EndZoom there.
    EndZoom(0.3F);
    WheelPopUp->object().setActive(false);
    LightWin(false);
    SaveProgress();
}

void Machine044GameController::SaveProgress() {
    _progress->GameProgressData()->GeneralParams.SpinCount = evaluation().SpinCount;
    _progress->PostGameProgress();
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine044GameController>();
    const Machine044MathConfig& math = controller.evaluation().MathConfig;
    controller.Scatters = {math.WHEEL};
    controller.TriggerRuleSet = Machine044MathConfig::BONUS_RULE_SET_ID;
    controller.FeatureCheats = {"rnd"};
    std::vector<std::string> wedges;
    // The wedges are added in the order of the values, because the wedge index of the evaluation
    // counts them that way. The cheat texts are numbers that activateCheat can read back.
    for (double factor : math.WHEEL_VALUES.Values) {
        controller.FeatureCheats.push_back(numberText(factor));
        wedges.push_back("×" + numberText(factor));
    }
    dressMachine(controller, look);
    controller.WinLights = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
    controller.Place = addWheelPlace(machine, std::move(wedges), look);
    controller.WheelPopUp = addWinPopUp(machine, ::Pyxa::Slot::reelsWindow.center(), look.Main);
    controller.WheelPopUp->CountingDuration = 1;
}

}  // namespace Kelvra::Pyxa::Slots::Machine044
