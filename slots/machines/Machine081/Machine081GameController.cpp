/*
 * Shows the bank, the scatter meter and the wheel for results that the evaluation has already
 * settled. Coins fly to the bank while play goes on; at the end of the round a triggered wheel
 * turns to its drawn wedge, and then the emptied bank appears. Progress is saved and restored as
 * three numbers. The meters these methods write to are created in build.
 */
#include "slots/machines/Machine081/Machine081GameController.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/PrizeLabels.h"

namespace Kelvra::Pyxa::Slots::Machine081 {
namespace {

// Less than one coin gives an empty text, and fractions are cut: 12.9 becomes 12.
std::string coins(double amount) {
    return amount >= 1 ? StringUtil::GetPriceFormat(static_cast<std::int64_t>(amount)) : "";
}

}  // namespace

// RestoreProgress reads the values back in this same order: bank, count, threshold. A fraction of
// a coin in the bank is not kept.
ProgressGameController::Progress Machine081GameController::CurrentProgress() const {
    const ScatterBank& collected = evaluation().Collected();
    return {static_cast<std::int64_t>(collected.Bank), collected.ScatCount, collected.ScatCountMax};
}

void Machine081GameController::RestoreProgress(const Progress& saved) {
    constexpr std::int64_t none = 0, most = 1'000'000;
    // Clamped before the cast, so that a huge saved number still fits an int. SetCollected then
    // checks the threshold against the table.
    const auto count = [&](std::size_t i) { return static_cast<int>(std::clamp(saved[i], none, most)); };
    evaluation().SetCollected({static_cast<double>(saved[0]), count(1), count(2)});
    ShowCollected(evaluation().Collected());
    writePrizes(*CurrentReelsGroupController, FrontPanelBet());
}

void Machine081GameController::ShowCollected(const ScatterBank& collected) {
    BankText->setText(coins(collected.Bank));
    ScattersProgress->show(collected.ScatCount, collected.ScatCountMax);
}

Routine Machine081GameController::HandleRoundBegin() {
    co_await ProgressGameController::HandleRoundBegin();
    // Written anew each round, because the prizes depend on the bet, which may have changed.
    writePrizes(*CurrentReelsGroupController, FrontPanelBet());
}

// The coins fly while the game goes on.
Routine Machine081GameController::handlePostWinAnimation() {
    if (spin().BankAddition > 0) start(CollectScatters(spin().Collected));
    co_return;
}

// Takes the bank by value, since this routine runs on its own and must not depend on the spin's
// data staying the same. The copy shows the bank before a wheel empties it.
Routine Machine081GameController::CollectScatters(ScatterBank collected) {
    SoundService->play(SoundScatterCollect, false);
    co_await flyPrizes(object(), *CurrentReelsGroupController, BankMeter->object());
    BankMeter->trigger("Animate");
    ShowCollected(collected);
}

Routine Machine081GameController::HandleRoundEnd() {
    co_await ProgressGameController::HandleRoundEnd();
    if (spin().WheelIsTriggered) co_await SpinWheel();
}

Routine Machine081GameController::SpinWheel() {
    const Machine081EvaluationData& data = spin();
    // Gives the coins started in handlePostWinAnimation time to reach the bank.
    co_await seconds(prizeFlight);
    _isWheelStarted = true;
    SoundService->play(SoundFeatureTrigger, false);
    MusicService->PlayClip(MusicFeature);
    // The evaluation has emptied its own bank by now; the spin's copy still has the amount.
    WheelBankText->setText(coins(data.Collected.Bank));
    WheelFactorText->setText("");
    WheelTotalWinText->setText("");
    co_await seconds(1);
    co_await Place->LookUp();
    // The wedge was drawn during evaluation, so the wheel only has to stop there.
    co_await Place->Spin(data.WheelIndex, *SoundService);
    co_await seconds(1);
    co_await ShowWheelMeter(*WheelFactorText, data.WheelFactor);
    co_await ShowWheelMeter(*WheelTotalWinText, data.WheelTotalWin);
    co_await Place->LookDown();
    FinishWheel();
    bangFrontPanelMeter(data.WheelTotalWin);
    // Now the new bank and its freshly drawn threshold replace the old ones.
    ShowCollected(evaluation().Collected());
}

Routine Machine081GameController::ShowWheelMeter(Label& meter, std::int64_t value) {
    SoundService->play(SoundWheelFieldsHighlight, false);
    meter.setText(coins(static_cast<double>(value)));
    // The label's parent is the meter that addMeter built, which carries the animation.
    meter.object().parent()->get<AnimationMachine>()->trigger("Highlight");
    co_await seconds(1);
}

void Machine081GameController::FinishWheel() {
    _isWheelStarted = false;
    MusicService->PlayLowerChannel();
}

void Machine081GameController::HandleGameBrokenOff() {
    ProgressGameController::HandleGameBrokenOff();
    ShowCollected(evaluation().Collected());
    Place->Leave();
    // SpinWheel may have been cut off before its own FinishWheel. The flag leaves the music alone
    // if no wheel had begun.
    if (_isWheelStarted) FinishWheel();
}

namespace {

// A title above a number, which lights up when the number changes.
Label& addMeter(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size, std::string_view color) {
    SceneObject& meter = Skin::addObject(parent, std::string(title), at, size);
    addPicture(meter, "counter", {{"main", std::string(color)}});
    // The names are used by the routines above: CollectScatters triggers Animate, and
    // ShowWheelMeter triggers Highlight.
    meter.add<AnimationMachine>("Idle loop; Animate: pop 0.4 then Idle; Highlight: glow 1 then Idle");
    Skin::addText(meter, title, {0, size.y * 0.33F}, {size.x - 24, size.y * 0.23F}, Skin::plain(size.y * 0.15F));
    Label& number =
        Skin::addText(meter, "", {0, -size.y * 0.09F}, {size.x - 40, size.y * 0.5F}, Skin::golden(size.y * 0.4F));
    number.shrinksTo = 10;
    return number;
}

void addBank(Machine081GameController& controller, const SlotThinConfigAsset& look) {
    SceneObject& machine = controller.object();
    controller.BankText = addMeter(machine, "BANK", {-568, 120}, {136, 120}, look.Main);
    controller.BankMeter = controller.BankText->object().parent()->get<AnimationMachine>();
    controller.ScattersProgress = addProgressMeter(machine, {-568, 30}, look.Main, look.BackgroundMain);
}

void addWheel(Machine081GameController& controller, const SlotThinConfigAsset& look) {
    std::vector<std::string> wedges;
    // The wedges keep the order of WHEEL.Values, because WheelIndex counts in that list and is
    // what Spin receives.
    for (double factor : controller.evaluation().MathConfig.WHEEL.Values) wedges.push_back("×" + numberText(factor));
    controller.Place = addWheelPlace(controller.object(), std::move(wedges), look);
    SceneObject& place = controller.Place->object();
    controller.WheelBankText = addMeter(place, "BANK", {-640, 0}, {400, 220}, look.Main);
    controller.WheelFactorText = addMeter(place, "MULTIPLIER", {640, 130}, {400, 220}, look.Main);
    controller.WheelTotalWinText = addMeter(place, "WIN", {640, -130}, {400, 220}, look.Main);
}

}  // namespace

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine081GameController>();
    controller.SoundsWin = {{"win_big", 5}, {"win_medium", 1}, {"win_small", 0, false}};
    std::string symbols = look.Symbols;
    // Each scatter value is a symbol of its own, so the prize look is added for each by name.
    for (Symbol scatter : controller.evaluation().MathConfig.SCATTERS.Values)
        symbols += "; " + scatter->Name + " prize";
    dressMachine(controller, look, {.symbols = symbols});
    keepReelsBright(*controller.ReelsGroupDefault);
    // ShowCollected writes to BankText and ScattersProgress, so they must be set before progress
    // is restored.
    addBank(controller, look);
    addWheel(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine081
