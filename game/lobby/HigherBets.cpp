#include "game/lobby/HigherBets.h"

#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/Bubble.h"
#include "game/lobby/WorldLook.h"
#include "game/navigation/Navigation.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/cabinet/FrontPanelButtonDisplay.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {
namespace {

constexpr int order = 200;  // above the machine

}  // namespace

void HigherBets::construct() {
    _highestBetSignal->addListener<&HigherBets::onHighestBet>(*this);
}

// Above the button that was pressed. No world raises the bets that a host has given to one machine alone, nor those of
// a casino that takes no higher ones.
void HigherBets::onHighestBet() {
    if (!_place) {
        _place = world().addRoot("HigherBets");
        _place->add<Canvas>(order);
    }
    const auto bets = _slotService->getBetsSteps(_slotService->getCurrentSlotID());
    const bool areHigherThere = !bets.empty() && bets.back() > _slotService->maxWager();
    const WorldData* next = areHigherThere ? _worldMap->nextOpenedWorld() : nullptr;
    const std::string text =
        next ? "Higher bets in " + std::string(WorldLook::of(next->ID).name) : "That is the highest bet";
    for (const auto* button : _navigation->current()->object().getAllBelow<FrontPanelButtonDisplay>()) {
        if (button->Type != FrontPanelButtonType::BetPlus) continue;
        const Vec2 at = Stage::current().toScreen(button->object()) - Stage::current().size * 0.5F;
        showBubble(*_place, at + Vec2{0, 92}, text);
    }
}

}  // namespace pyxa
