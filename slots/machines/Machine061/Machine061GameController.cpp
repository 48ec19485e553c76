/*
 * Runs the show around Machine061's spins and puts the machine together. build creates the
 * evaluation, hands it to the controller and fills the symbol and prize lists. Activation starts a
 * greeting routine that a spin or leaving cuts short; whether it runs out or is stopped, the music
 * fades in again.
 */
#include "slots/machines/Machine061/Machine061GameController.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/machines/Machine061/Machine061EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine061 {
namespace {

constexpr float musicFade = 0.2F;  // seconds

}

void Machine061GameController::Activate() {
    PickGameController::Activate();
    _intro = start(PlayIntro());
}

void Machine061GameController::Deactivate() {
    SkipIntro();
    PickGameController::Deactivate();
}

Routine Machine061GameController::PlayIntro() {
    // Kept in a member so that SkipIntro can bring the same music back after stopping this routine
    // halfway.
    _music = MusicService->GetPlayMusicBackController();
    _music.FadeOut(musicFade, ActionType::None);
    co_await seconds(2);
    _introSound = SoundService->play(SoundIntro, false);
    forEachIntroSymbol([](OverlayingSymbolAnimator& symbol) { symbol.ShowIntro(); });
    co_await seconds(SoundService->Length(SoundIntro));
    _music.FadeIn(musicFade);
}

// By whoever plays at once, or leaves.
void Machine061GameController::SkipIntro() {
    // Without this check each spin would fade the music in and reset the symbols again, long after
    // the greeting has ended.
    if (!_intro.isRunning()) return;
    _intro.stop();
    _introSound.Stop();
    _music.FadeIn(musicFade);
    forEachIntroSymbol([](OverlayingSymbolAnimator& symbol) { symbol.HideIntro(); });
}

// It takes a plain function pointer, so the lambdas passed in can't capture anything. Symbols are
// matched by address with the first wild and the first scatter, which means both lists must be
// filled before the greeting gets here.
void Machine061GameController::forEachIntroSymbol(void (*call)(OverlayingSymbolAnimator&)) {
    CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed(
        [&](ReelSymbolData& shown) {
            // Symbols with another kind of animator give null here and are passed over.
            if (auto* animator = dynamic_cast<OverlayingSymbolAnimator*>(shown.View().Animator.get()))
                call(*animator);
        },
        [this](const SlotSymbol& symbol) { return &symbol == Wilds[0] || &symbol == Scatters[0]; });
}

Routine Machine061GameController::HandleSpinBegin() {
    SkipIntro();
    // Set anew at each spin, or the stop sound of free games would stay on in ordinary ones.
    SoundReelStop = IsBonusGame() ? SoundReelStopFreeGame : Sound();
    return PickGameController::HandleSpinBegin();
}

// All of them once, one after another.
Routine Machine061GameController::ShakeBonusSymbols() {
    for (const auto& item : BonusSymbols) {
        item->Shake();
        co_await seconds(0.05);
    }
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine061EvaluationController>();
    // Taken before the move below, which leaves evaluation empty. The reference stays good while
    // the controller keeps the object, since only the owner changes and not its place on the heap.
    const Machine061MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine061GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.OuterWild = math.Z;
    controller.TriggerRuleSet = Machine061MathConfig::FIELD_RULE_SET_ID;
    controller.BonusRuleSet = Machine061MathConfig::BONUS_RULE_SET_ID;
    controller.IsWinShownOnBoard = true;
    controller.FeatureCheats = pickCheats(math.BONUS_PRIZES, math.PICKS);
    dressMachine(controller, look);

    const PicturePtr star = drawPicture("symbol", {150, 150}, {{"role", "star"}});
    // Labels follow BONUS_PRIZES, so 25 becomes "25X", and one star picture serves them all.
    for (double prize : math.BONUS_PRIZES.Values) controller.Prizes.push_back({star, numberText(prize) + "X"});
    addPickBoard(controller, look, {.title = "LIFT THREE MASKS", .cover = "mask", .rows = {4, 5}});
}

}  // namespace Kelvra::Pyxa::Slots::Machine061
