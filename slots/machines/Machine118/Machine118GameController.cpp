/*
 * Shows the free spins of the machine and builds its scene. The evaluation has already settled
 * what a spin pays; the controller repeats it in coins on a plate above each reel. HandleSpinWin
 * pays the plates of reels with an upgrade, raises them in the same steps as the evaluation, and
 * then leaves the line wins to the base class. Plates, reels and factors go by the same index, so
 * build has to add the plates in the order of the reels.
 */
#include "core/audio/ISoundService.h"
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"
#include "slots/machines/Machine118/Machine118EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine118 {

// In free spins a plate above each reel shows its prize. First all prizes of a spin are paid, then those that rise do,
// and then the line wins.
class Machine118GameController : public FreeSpinsGameController {
public:
    struct ReelPrize {
        Ref<GameWidget> plate;
        Ref<ProgressiveJackpotCounter> counter;
        std::int64_t coins = 0;

        // Sets coins at once while the counter is still rolling, so that the next doubling starts
        // from the full value.
        void show(std::int64_t value) {
            coins = value;
            counter->RollupTo(value);
        }
    };
    std::vector<ReelPrize> ReelPrizes;
    Sound SoundUpgradeLanding = "scatter_landing_1", SoundDUpgradeLanding = "scatter_landing_3";
    Sound SoundReelPrize = "win_small", SoundGreatReelPrize = "win_medium";
    Sound SoundLevelUp = "multiplier_up", SoundSuperLevelUp = "win_burst";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    void PlaySpinSound() override {
        if (!IsBonusGame()) FreeSpinsGameController::PlaySpinSound();
    }
    void onReelSpinStop(SlotReelController& reel) override {
        if (const ReelSymbol upgrade = upgradeOn(reel)) {
            SoundService->play(isForAllReels(*upgrade) ? SoundDUpgradeLanding : SoundUpgradeLanding, false);
            // The cast is not checked at run time, so every symbol marked IsBonus needs an
            // animator of this type.
            static_cast<OverlayingSymbolAnimator&>(*upgrade->View().Animator).ShowStopping();
        }
        FreeSpinsGameController::onReelSpinStop(reel);
    }
    Routine StartFreeSpins() override {
        co_await FreeSpinsGameController::StartFreeSpins();
        for (ReelPrize& prize : ReelPrizes) {
            // From zero, so that the plate is seen to roll up to its first prize.
            prize.counter->SetValue(0);
            prize.plate->appear();
            prize.show(CurrentEvaluationData()->Wager * Machine118MathConfig::BONUS_WIN_FACTOR);
        }
        co_await seconds(0.75);
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        for (const ReelPrize& prize : ReelPrizes) prize.plate->disappear();
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        const std::int64_t prizes = CurrentEvaluationData()->getFeaturesCombosTotalWin();
        if (prizes > 0) {
            // Pays before anything is raised, because a reel pays what its plate showed during the
            // spin.
            co_await PayReels(previouslyAccumulatedWin);
            // After the last free spin no other could pay the higher prizes, so they are not
            // shown.
            if (freeSpins().FreeSpinsLeft > 0) co_await RaisePrizes();
            co_await ResetWinController();
            co_await pause(0.25);
        }
        // The base class counts on from the prizes, which the meter already shows. With 100 won
        // before and prizes of 30, the line wins start at 130.
        co_await FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin + prizes);
    }

private:
    const Machine118EvaluationController& evaluation() const {
        return static_cast<const Machine118EvaluationController&>(Evaluation());
    }
    bool isForAllReels(const ReelSymbolData& upgrade) const {
        return upgrade.Symbol == evaluation().MathConfig.DUPGRADE;
    }

    // A reel never shows more than one.
    static ReelSymbol upgradeOn(const SlotReelController& reel) {
        for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols()) {
            if (shown->Symbol->IsBonus) return shown;
        }
        return nullptr;
    }

    // Unless the player has cut the wins short.
    Routine pause(double duration) {
        if (State() != GamePhase::WinSkipping) co_await seconds(duration);
    }

    void highlight(ReelSymbolData& symbol) {
        if (State() == GamePhase::WinSkipping) return;
        CurrentReelsGroupController->darkenReelsBackground();
        CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed([&](ReelSymbolData& shown) {
            // Compared by address, so that an equal symbol on another reel is darkened like the
            // rest.
            SymbolAnimatorAbstract& animator = *shown.View().Animator;
            &shown == &symbol ? animator.play() : animator.darken();
        });
    }

    Routine PayReels(std::int64_t win) {
        for (std::size_t i = 0; i < ReelPrizes.size(); i++) {
            const ReelSymbol upgrade = upgradeOn(*CurrentReelsGroupController->ReelControllers[i]);
            if (!upgrade) continue;
            const std::int64_t prize = ReelPrizes[i].coins;
            ReelPrizes[i].counter->TriggerWinAnimation();
            bangFrontPanelMeter(win, win + prize);
            // Keeps the meter going from reel to reel: from 100, prizes of 10 and 20 move it to
            // 110 and then to 130.
            win += prize;
            SoundService->play(evaluation().ReelsFactors()[i] > 10 ? SoundGreatReelPrize : SoundReelPrize, false);
            highlight(*upgrade);
            co_await pause(1.75);
        }
    }

    Routine RaisePrizes() {
        // Goes over the reels twice, first for the upgrades of single reels and then for those of
        // all. From 5 5 5 with an UPGRADE on the first reel and a DUPGRADE on the third, the
        // plates go to 10 5 5 and then to 20 10 10. As each step doubles, the end is the same as
        // in the evaluation, which goes reel by reel.
        for (const bool raisesAll : {false, true}) {
            for (std::size_t i = 0; i < ReelPrizes.size(); i++) {
                const ReelSymbol upgrade = upgradeOn(*CurrentReelsGroupController->ReelControllers[i]);
                if (!upgrade || isForAllReels(*upgrade) != raisesAll) continue;
                highlight(*upgrade);
                co_await pause(0.5);
                SoundService->play(raisesAll ? SoundSuperLevelUp : SoundLevelUp, false);
                for (std::size_t raised = 0; raised < ReelPrizes.size(); raised++) {
                    if (!raisesAll && raised != i) continue;
                    ReelPrizes[raised].show(ReelPrizes[raised].coins * Machine118MathConfig::UPGRADES_WIN_FACTOR);
                    // Gives each plate its turn when all are raised. A single raise has just the
                    // pause below.
                    if (raisesAll) co_await pause(1.05);
                }
                co_await pause(0.5);
            }
        }
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine118EvaluationController>();
    // Stays good after the move below, since that hands over the pointer and leaves the evaluation
    // where it is.
    const Machine118MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine118GameController>(std::move(evaluation));
    controller.Scatters = {math.BONUS};
    controller.TriggerRuleSet = Machine118MathConfig::FIELD_RULE_SET_ID;
    controller.PopUpDuration = 1.5F;
    controller.SoundsWin = {{"win_medium", 5, false}, {"win_small", 0, false}};
    dressMachine(controller, look);

    constexpr Vec2 size{240, 58};
    for (const auto& reel : controller.ReelsGroupDefault->ReelControllers) {
        const Rect window = rectIn(machine, *reel->View->symbolsContainer);
        const Vec2 at{window.center().x, window.y + window.height + 6};
        SceneObject& plate = Skin::addObject(machine, "ReelPrize", at, size);
        plate.add<Canvas>(60);
        addPicture(plate, "meter", {{"main", look.Main}});
        plate.add<AnimationMachine>("Idle loop; Update: pop 0.4 then Idle; Win: cheer 1.2 then Idle");
        auto& counter = plate.add<ProgressiveJackpotCounter>();
        counter.jackpotAnimator = plate.get<AnimationMachine>();
        // Shorter than the 1.05 seconds between two plates in RaisePrizes, so one has finished
        // before the next begins.
        counter.rollupDuration = 0.5F;
        Label& text = Skin::addText(plate, "", {0, 2}, size - Vec2{36, 12}, Skin::golden(38));
        text.shrinksTo = 16;
        counter.valueTexts = {text};
        controller.ReelPrizes.push_back({plate.add<GameWidget>(), counter});
        // Hidden until StartFreeSpins lets it appear.
        plate.setActive(false);
    }
}

}  // namespace Kelvra::Pyxa::Slots::Machine118
