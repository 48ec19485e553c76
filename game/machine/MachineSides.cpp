#include "game/machine/MachineSides.h"

#include "app/session/ShellSignals.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace Kelvra::Pyxa {
namespace {

constexpr int order = 140;  // above the machine, below its own screens and all dialogs
constexpr float distance = 534, height = 530;

SceneObject& addSide(const char* name, float x) {
    SceneObject& side = World::current().addRoot(name);
    side.place.position = {x, 34, 0};
    side.place.size = {194, height};
    side.add<Canvas>(order);
    side.setActive(false);
    return side;
}

}  // namespace

void MachineSides::onCreate() {
    _left = addSide("LeftSide", -distance);
    _right = addSide("RightSide", distance);
}

void MachineSides::Construct() {
    _navigationMoveFinishedSignal->addListener<&MachineSides::onMoved>(*this);
}

void MachineSides::onMoved(const WFNavigationMoveArgs& place) {
    const bool isAtMachine = place.Destination == NavigationState::Slot;
    _left->setActive(isAtMachine);
    _right->setActive(isAtMachine);
}

}  // namespace Kelvra::Pyxa
