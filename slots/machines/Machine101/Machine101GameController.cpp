/*
 * Shows the multipliers of the wilds after a winning spin, lets the reels glow during free spins
 * and builds the scene. addMultiplier gives each multiplying wild a hidden label; handleSpinEnd
 * shows those in sight and keeps them in _shownMultipliers, until HandleRoundBegin hides them
 * again. The glow is a routine of its own, which StartFreeSpins starts and FinishFreeSpins stops.
 */
#include "slots/machines/Machine101/Machine101GameController.h"

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine101/Machine101EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine101 {

// A symbol that leaves the reels is used again, so its multiplier is hidden before it goes.
Routine Machine101GameController::HandleRoundBegin() {
    for (const auto& multiplier : _shownMultipliers) {
        if (multiplier) multiplier->setActive(false);
    }
    _shownMultipliers.clear();
    // The routine of the base class is returned and not awaited, so this method is no coroutine
    // itself: the labels are hidden as soon as it is called.
    return FreeSpinsGameController::HandleRoundBegin();
}

Routine Machine101GameController::handleSpinEnd() {
    co_await FreeSpinsGameController::handleSpinEnd();
    if (CurrentEvaluationData()->TotalFactor > 0) co_await ShowWildMultipliersSymbols();
}

Routine Machine101GameController::ShowWildMultipliersSymbols() {
    const auto isMultiplier = [](const SlotSymbol& symbol) { return symbol.Factor() > 1; };
    // The bound is the same as in addMultiplier, which sets the label that is read here. A plain W
    // has the factor 1 and is passed over.
    CurrentReelsGroupController->ForEachSymbolInCurrentDisplayed(
        [this](ReelSymbolData& wild) { _shownMultipliers.emplace_back(wild.View().label->object()); },
        isMultiplier);
    // One after the other, so two wilds hold up the end of the spin for a second.
    for (const auto& multiplier : _shownMultipliers) {
        multiplier->setActive(true);
        co_await seconds(0.5);
    }
}

Routine Machine101GameController::StartFreeSpins() {
    co_await FreeSpinsGameController::StartFreeSpins();
    // Started and not awaited, because the routine never ends by itself and would block here
    // forever.
    _reelGlowing = start(AnimateReelGlowing());
}

// Deals the colours to the reels anew all the time.
Routine Machine101GameController::AnimateReelGlowing() {
    for (const auto& glowing : ReelGlowings) glowing->setActive(true);
    while (true) {
        // The colours are filled up again in each round and a dealt one is taken out, so no two
        // reels get the same in one round. That needs no more reels than colours, and at least one
        // reel, since the only wait is inside the inner loop.
        std::vector colors{0xffc83c, 0xff5ab4, 0x5ac8ff};
        for (const auto& glowing : ReelGlowings) {
            const auto dealt = colors.begin() + _random.below(static_cast<std::uint32_t>(colors.size()));
            glowing->get<Image>()->color = Color::hex(static_cast<std::uint32_t>(*dealt));
            colors.erase(dealt);
            co_await seconds(0.5);
        }
    }
}

void Machine101GameController::FinishFreeSpins() {
    FreeSpinsGameController::FinishFreeSpins();
    // Stopped before the lights go out, as nothing else ends the loop.
    _reelGlowing.stop();
    for (const auto& glowing : ReelGlowings) glowing->setActive(false);
}

namespace {

void addMultiplier(SceneObject& view, const SlotSymbol& symbol) {
    if (!(symbol.Factor() > 1)) return;
    const Vec2 size = view.place.size;
    Label& multiplier = Skin::addText(view, "×" + numberText(symbol.Factor()), {0, size.y * -0.24F},
                                      {size.x, size.y * 0.42F}, Skin::golden(size.y * 0.4F));
    multiplier.object().add<AnimationMachine>("Show: pop 0.5 then Idle; Idle loop");
    multiplier.object().setActive(false);
    view.get<SymbolView>()->label = multiplier;
}

}  // namespace

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine101EvaluationController>();
    const Machine101MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine101GameController>(std::move(evaluation));
    // Nine wilds and the S make ten scatters.
    controller.Scatters = math.BASE_WILDS.Values;  // the middle of the way that wins free spins
    controller.Scatters.push_back(math.symbol("S"));
    controller.TriggerRuleSet = Machine101MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {
        {"win_super", 100, false}, {"win_big", 30, false}, {"win_medium", 10, false}, {"win_small", 0, false}};
    // No wild is called rnd, so this cheat sets the index to -1 and the wilds are drawn again.
    controller.FeatureCheats = {"rnd"};
    for (Symbol wild : math.BASE_WILDS.Values) controller.FeatureCheats.push_back(wild->Name);
    dressMachine(controller, look, {.adorn = addMultiplier});
    // White, so that the colours dealt later show unchanged.
    controller.ReelGlowings = addReelLights(machine, *controller.ReelsGroupDefault, "#ffffff");
}

}  // namespace Kelvra::Pyxa::Slots::Machine101
