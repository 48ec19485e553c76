/*
 * Shows the player what the evaluation has already decided. When the reels have stopped as drawn,
 * handleSpinEnd moves them to their nudged stops and then counts up the prizes of the wilds in
 * view; HandleSpinWin passes that sum on with the win so far. The progress meters are read from
 * the evaluation controller's BonusData, which is also what is saved and restored. build creates
 * the controller and its meters.
 */
#include "slots/machines/Machine108/Machine108GameController.h"

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/PrizeLabels.h"

namespace Kelvra::Pyxa::Slots::Machine108 {

ProgressGameController::Progress Machine108GameController::CurrentProgress() const {
    // Credit comes first, then nudge. RestoreProgress and the names given to the base constructor
    // rely on the same order.
    return {evaluation().BonusData().CreditProgress, evaluation().BonusData().NudgeProgress};
}

void Machine108GameController::RestoreProgress(const Progress& saved) {
    evaluation().setBonusProgress(saved[0], saved[1]);
    ShowProgress();
}

void Machine108GameController::ShowProgress() {
    const auto& bonus = evaluation().BonusData();
    CreditProgress->show(bonus.CreditProgress, bonus.MaxProgress);
    NudgeProgress->show(bonus.NudgeProgress, bonus.MaxProgress);
}

// Bonus symbols count while one kind of them has landed on every reel so far.
std::vector<bool> Machine108GameController::GetFGLandingSoundMask() const {
    std::vector<bool> mask(3);
    for (Symbol scatter : Scatters) {
        // Stops at the first reel that lacks the symbol. N_BONUS on the first two reels and
        // C_BONUS on the third give true, true, false, as the kinds are not mixed.
        for (std::size_t reel = 0; reel < 3 && spin().ReelsData()[reel]->shows(scatter); reel++) mask[reel] = true;
    }
    return mask;
}

// Testers may have changed it.
Routine Machine108GameController::handleGameBegin() {
    ShowProgress();
    return ProgressGameController::handleGameBegin();
}

Routine Machine108GameController::HandleRoundBegin() {
    co_await ProgressGameController::HandleRoundBegin();
    writePrizes(*CurrentReelsGroupController, FrontPanelBet());
}

Routine Machine108GameController::handleSpinEnd() {
    co_await ProgressGameController::handleSpinEnd();
    // Nudging comes before paying, because PayCreditWilds collects the wilds from the symbols now
    // displayed.
    co_await NudgeWilds();
    co_await PayCreditWilds();
}

Routine Machine108GameController::NudgeWilds() {
    constexpr float atLeast = 2;  // seconds
    std::vector<OperationPtr> nudges;
    for (std::size_t i = 0; i < spin().NudgeStops.size(); i++) {
        const int from = spin().OriginalStops[i], to = spin().NudgeStops[i];
        if (from == to) continue;
        SlotReelsGroupController& reels = *CurrentReelsGroupController;
        // The direction follows the stop numbers: on the first reel, whose wilds are centred at
        // 18, a nudge from 17 goes UP and one from 19 goes DOWN.
        nudges.push_back(reels.processReelSpin(reels.getReelByIndex(static_cast<int>(i)), to, NudgeSpinData,
                                               to < from ? SpinDirection::DOWN : SpinDirection::UP));
    }
    if (nudges.empty()) co_return;
    SoundService->play(SoundNudgeWild, false);
    const double due = world().time().now + atLeast;
    // Every nudge was requested before the first is awaited, so the reels need not wait for one
    // another. The line after it stretches the scene to two seconds if they finish sooner.
    for (const OperationPtr& nudge : nudges) co_await nudge;
    co_await until([=, this] { return world().time().now >= due; });
}

Routine Machine108GameController::PayCreditWilds() {
    // Reset before the early return, or HandleSpinWin would add the prizes of an earlier spin
    // again.
    _creditWildsWin = 0;
    if (spin().FeaturesCombos().empty()) co_return;
    std::vector<ReelSymbolData*> wilds;
    CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed(
        [&](ReelSymbolData& symbol) { wilds.push_back(&symbol); },
        [](const SlotSymbol& symbol) { return symbol.Factor() > 0; });
    for (ReelSymbolData* wild : wilds) {
        const double factor = wild->Symbol->Factor();
        const std::int64_t before = spin().AccumBonusWin + _creditWildsWin;
        // The cast drops fractions: factor 0.5 at a bet of 25 pays 12.
        _creditWildsWin += static_cast<std::int64_t>(factor * static_cast<double>(FrontPanelBet()));
        bangFrontPanelMeter(before, spin().AccumBonusWin + _creditWildsWin);
        // Takes the first threshold that the factor reaches: 5 misses 10 but reaches 2, so it
        // plays win_big. The result is used unchecked, so the last threshold must be one that
        // every factor reaches.
        SoundService->play(std::ranges::find_if(SoundsCreditWild, [=](auto& s) { return factor >= s.factor; })->sound);
        wild->View().Animator->play();
        co_await seconds(1);
    }
}

Routine Machine108GameController::HandleSpinWin(std::int64_t previouslyAccumulatedWin) {
    const bool hasNudges = spin().hasRules(Machine108MathConfig::NB_RULE_SET_ID);
    TriggerRuleSet = hasNudges ? Machine108MathConfig::NB_RULE_SET_ID : Machine108MathConfig::CB_RULE_SET_ID;
    co_await ProgressGameController::HandleSpinWin(previouslyAccumulatedWin + _creditWildsWin);
    // TriggerRuleSet holds a single set, and for a combo bonus that is the nudge one. The credit
    // trigger is therefore played here; its combo exists, since ComboBonus needs both rule sets to
    // have won.
    if (spin().NewGameType == GameType::ComboBonus && spin().IsFreeSpinsTriggered)
        co_await playWinAnimation(*spin().getCombo(Machine108MathConfig::CB_RULE_SET_ID));
}

// The super bonus takes the progress away, but that is seen only after it.
Routine Machine108GameController::HandleRoundEnd() {
    constexpr std::array<std::uint32_t, 5> lights{0xffffff, 0x90f0a0, 0xffd070, 0xd0a0ff, 0xff9090};  // by game type
    const GameType next = spin().NewGameType;
    FreeSpinsBackground->object().get<Image>()->color = Color::hex(lights[static_cast<std::size_t>(next)]);
    // startGame has already zeroed the counts when the super bonus is next, so the meters keep
    // their old reading until a later round end.
    if (next != GameType::SuperBonus) ShowProgress();
    return ProgressGameController::HandleRoundEnd();
}

void Machine108GameController::HandleGameBrokenOff() {
    ProgressGameController::HandleGameBrokenOff();
    ShowProgress();
}

namespace {

ProgressMeter& addProgress(SceneObject& machine, std::string_view title, float y, const SlotThinConfigAsset& look) {
    Skin::addText(machine, title, {-568, y + 38}, {136, 26}, Skin::golden(22));
    return addProgressMeter(machine, {-568, y}, look.Main, look.BackgroundMain);
}

}  // namespace

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine108GameController>();
    const Machine108MathConfig& math = controller.evaluation().MathConfig;
    controller.Scatters = math.symbols("N_BONUS C_BONUS");
    controller.SoundsWin = {{"win_big", 15}, {"win_medium", 5}, {"win_small", 0.001}};
    std::string symbols = look.Symbols;
    for (Symbol wild : math.C_WILD_POOL.Values) symbols += "; " + wild->Name + " wild main=#e0a010";
    controller.FeatureCheats = {"SetMaxProgress"};
    dressMachine(controller, look, {.symbols = symbols, .adorn = addPrizeLabel});
    // ShowProgress uses both meters without a check, so they must be set before the game begins.
    controller.NudgeProgress = addProgress(machine, "NUDGE", 120, look);
    controller.CreditProgress = addProgress(machine, "CREDIT", 20, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine108
