/*
 * Presents the spins of this machine and the gold panel of its free spins. The controller takes
 * the results from Machine110EvaluationData and remembers in _gold what the panel already shows,
 * so that the difference tells which pictures have just been upgraded. The panel runs its own text
 * routine beside the spin. At the end build wires up evaluation, controller, dress and panel.
 */
#include "core/audio/ISoundService.h"
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/machines/Machine110/Machine110EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine110 {

// Above the reels of free spins: how much gold is collected, and which picture it turns into the best one next.
class GoldPanel : public GameWidget {
public:
    Ref<SceneObject> Collector;
    Ref<Label> Count, Instruction;
    Ref<Image> Upgraded;
    std::vector<PicturePtr> Upgrades;

    void Show(int gold, bool isUpgrade) {
        Count->setText(std::to_string(gold));
        // An older routine may still wait its three seconds; left running, it would overwrite the
        // new text with an outdated count.
        _instructions.stop();
        _instructions = start(Instruct(gold, isUpgrade));
    }

private:
    Routine Instruct(int gold, bool isUpgrade) {
        const auto done = static_cast<std::size_t>(gold / Machine110MathConfig::GOLD_PER_UPGRADE);
        if (isUpgrade) {
            // isUpgrade needs at least one full pair of gold, or the index would wrap below zero.
            // With 4 gold done is 2, and Upgrades[1], the second picture, is shown.
            Write("FROM NOW ON", std::min(done, Upgrades.size()) - 1);
            co_await seconds(3);
        }
        // With every picture upgraded there is no next one to name, so the last text stays.
        if (done >= Upgrades.size()) co_return;
        // Is 2 or 1 but never 0: 4 gold leave 2 missing, 5 leave 1.
        const int missing = Machine110MathConfig::GOLD_PER_UPGRADE - gold % Machine110MathConfig::GOLD_PER_UPGRADE;
        Write(std::to_string(missing) + " MORE GOLD", done);
    }
    void Write(std::string_view text, std::size_t upgrade) {
        Instruction->setText(text);
        Upgraded->picture = Upgrades[upgrade];
    }

    RoutineHandle _instructions;
};

// In free spins the wilds show by how much they multiply, and gold flies into the panel above the reels, before the
// wins are shown.
class Machine110GameController : public FreeSpinsGameController {
public:
    Ref<GoldPanel> TopPanel;
    Ref<MultiplierSign> Multiplier;
    Sound SoundGoldCollected = "coin", SoundUpgrade = "multiplier_up";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    // Two scatters count in free spins, wherever they are.
    std::vector<bool> GetFGLandingSoundMask() const override {
        if (freeSpins().FreeSpinsRetriggered == 0) return FreeSpinsGameController::GetFGLandingSoundMask();
        return {showsScatter(0), showsScatter(1), showsScatter(2)};
    }
    Routine HandleSpinBegin() override {
        Multiplier->show(1);
        return FreeSpinsGameController::HandleSpinBegin();
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        // A multiplier without a win on the ways multiplies nothing, so it is passed over.
        if (spin().WinMultiplier > 1 && spin().getReelsCombosTotalWin() > 0) co_await HighlightWildsSymbols();
        if (spin().GoldCount > 0) co_await CollectGold();
        co_await FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
    Routine handlePostWinAnimation() override {
        // A free spin without any result would be followed by the next one at once; half a second
        // keeps them apart.
        const bool isNothing = spin().TotalWin() == 0 && spin().FreeSpinsRetriggered == 0;
        if (spin().ContextId == Machine110MathConfig::FREE_GAME_CONTEXT_ID && isNothing) co_await seconds(0.5);
    }
    Routine StartFreeSpins() override {
        _gold = 0;
        TopPanel->appear();
        TopPanel->Show(0, false);
        return FreeSpinsGameController::StartFreeSpins();
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        TopPanel->disappear();
        Multiplier->show(1);
    }

private:
    // The cast holds because build gives this controller a Machine110EvaluationController, whose
    // data are of this type. With another evaluation it would be undefined behaviour.
    Machine110EvaluationData& spin() const { return static_cast<Machine110EvaluationData&>(*CurrentEvaluationData()); }
    const Machine110MathConfig& math() const {
        return static_cast<const Machine110EvaluationController&>(Evaluation()).MathConfig;
    }
    // Unless the player has cut the wins short.
    Routine pause(double duration) {
        if (State() != GamePhase::WinSkipping) co_await seconds(duration);
    }
    // Whether any of them is in sight.
    bool play(const SlotReelsGroupController::Predicate& isPlayed) {
        // When the wins are cut short nothing is played, and the answer is false even if such
        // symbols are in sight.
        if (State() == GamePhase::WinSkipping) return false;
        bool isAny = false;
        const auto play = [&](ReelSymbolData& symbol) {
            symbol.View().Animator->play();
            isAny = true;
        };
        CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed(play, isPlayed);
        return isAny;
    }

    Routine HighlightWildsSymbols() {
        play(&SlotSymbol::IsBonus);
        Multiplier->show(spin().WinMultiplier);
        SoundService->play(SoundUpgrade, false);
        co_await pause(1.25);
        co_await ResetWinController();
    }

    Routine CollectGold() {
        const auto isGold = [gold = math().P1G](const SlotSymbol& symbol) { return &symbol == gold; };
        const Tween flight = flyPrizes(object(), *CurrentReelsGroupController, *TopPanel->Collector, isGold);
        // The flight is set off in any case; only the wait for it is dropped when the wins are cut
        // short.
        if (State() != GamePhase::WinSkipping) co_await flight;
        SoundService->play(SoundGoldCollected, false);
        // Here _gold still holds the count from before this spin, so it must not be updated
        // earlier. From 1 to 4 gold, before is 0 and now is 2, and the span below covers P2 and
        // P3.
        const std::size_t before = math().upgradesFor(_gold), now = math().upgradesFor(spin().GoldCount);
        // In the last free spin an upgrade would have no spin left to work in, so it is not
        // announced.
        const bool isUpgrade = now > before && spin().FreeSpinsLeft > 0;
        _gold = spin().GoldCount;
        TopPanel->Show(_gold, isUpgrade);
        co_await pause(0.5);
        if (!isUpgrade) co_return;
        const auto upgraded = std::span(math().UPGRADES).subspan(before, now - before);
        if (!play([&](const SlotSymbol& symbol) { return std::ranges::find(upgraded, &symbol) != upgraded.end(); }))
            co_return;
        SoundService->play(SoundUpgrade, false);
        co_await pause(1.25);
        co_await ResetWinController();
    }

    int _gold = 0;
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine110EvaluationController>();
    // The reference outlives the move in the next line: only the pointer changes hands, the
    // evaluation stays where it is.
    const Machine110MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine110GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = math.symbols("W W2 W3");
    controller.PopUpDuration = 1.5F;
    controller.TriggerRuleSet = Machine110MathConfig::BONUS_RULE_SET_ID;
    controller.SoundsReelSpin = {};  // only the music is heard
    controller.SoundsWin = {
        {"win_super", 75, false}, {"win_big", 20, false}, {"win_medium", 10, false}, {"win_small", 0, false}};
    controller.FeatureCheats = {"gold +", "gold -"};
    controller.WinController = machine.add<WaysWinController>();
    dressMachine(controller, look);
    controller.Multiplier = addMultiplierSign(machine, look.Main);

    const Rect middle = rectIn(machine, *controller.ReelsGroupDefault->ReelControllers[1]->View->symbolsContainer);
    // The panel is 76 high, so with 51 its lower edge lies 13 above the middle reel.
    const Vec2 at{middle.center().x, middle.y + middle.height + 51};
    SceneObject& object = Skin::addObject(machine, "GoldPanel", at, {640, 76});
    object.add<Canvas>(60);
    addPicture(object, "meter", {{"main", look.Main}});
    auto& panel = object.add<GoldPanel>();
    const auto picture = [&](Symbol symbol) { return SymbolLook(*symbol, look.Symbols).picture({60, 60}); };
    const auto addSymbol = [&](float x, Symbol symbol) -> Image& {
        return Skin::addObject(object, "Symbol", {x, 0}, {60, 60}).add<Image>(picture(symbol));
    };
    // This picture of gold is also the target of the flight in CollectGold.
    panel.Collector = addSymbol(-260, math.P1G).object();
    panel.Count = Skin::addText(object, "", {-200, 0}, {60, 60}, Skin::golden(44));
    panel.Instruction = Skin::addText(object, "", {-20, 0}, {280, 50}, Skin::plain(30));
    panel.Upgraded = addSymbol(160, math.UPGRADES[0]);
    Skin::addText(object, "→", {212, 0}, {40, 50}, Skin::golden(36));
    addSymbol(264, math.P1);
    // Keeps the order of math.UPGRADES, because Instruct uses the number of upgrades as an index
    // here.
    for (Symbol upgrade : math.UPGRADES) panel.Upgrades.push_back(picture(upgrade));
    // Hidden until StartFreeSpins lets it appear.
    object.setActive(false);
    controller.TopPanel = panel;
}

}  // namespace Kelvra::Pyxa::Slots::Machine110
