#include "game/lobby/HigherBets.h"

#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/Bubble.h"
#include "game/lobby/WorldLook.h"
#include "game/navigation/Navigation.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/ui/Told.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/cabinet/FrontPanelButtonDisplay.h"
#include "slots/services/OverrideBetsDataModel.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {
namespace {

constexpr int order = 200;  // above the machine

}  // namespace

void HigherBets::construct() {
    _highestBetSignal->addListener<&HigherBets::onHighestBet>(*this);
    _gameBeginSignal->addListener<&HigherBets::onGameBegin>(*this);
}

// Above the button that was pressed, and gone with its machine. No world raises the bets that a host has given to one
// machine alone, and not each brings higher ones.
void HigherBets::onHighestBet() {
    if (!_place) {
        _place = _navigation->current()->object().addChild("HigherBets");
        _place->add<Canvas>(order);
    }
    const bool hasOwnBets = !_ownBets->getBetsDenominationFor(_navigation->current()->id()).empty();
    const WorldData* next = hasOwnBets ? nullptr : _worldMap->nextOpenedWorld();
    const auto benefits = BenefitItemModel::convert(next ? next->VisualBenefits : std::vector<std::string>());
    const bool areHigherThere = std::ranges::count(benefits, BenefitType::HigherMaxBets, &BenefitItemModel::Type) > 0;
    const std::string text =
        areHigherThere ? "Higher bets in " + std::string(WorldLook::of(next->ID).name) : "That is the highest bet";
    for (const auto* button : _navigation->current()->object().getAllBelow<FrontPanelButtonDisplay>()) {
        if (button->Type != FrontPanelButtonType::BetPlus) continue;
        const Vec2 at = Stage::current().toScreen(button->object()) - Stage::current().size * 0.5F;
        showBubble(*_place, at + Vec2{0, 92}, text);
    }
}

// It stands before the reels.
void HigherBets::onGameBegin(const SlotGameBeginSignalArgs&) {
    if (_place && !_place->getAllBelow<Told>().empty()) Told::end(world());
}

}  // namespace pyxa
