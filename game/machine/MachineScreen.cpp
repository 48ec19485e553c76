/*
 * Seats the player at one machine, while the navigation says when to load, enter and leave. The
 * machine is created and configured before loading, but its assets come only in load(), once the
 * wardrobe has had its turn. Entering and leaving switch it on and off and tell the rest of the
 * game by signals. A sky behind it fills what the machine leaves free of a high window.
 */
#include "game/machine/MachineScreen.h"

#include "core/injection/Injector.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"
#include "game/ui/Shapes.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

constexpr float loadingTimeout = 10;  // seconds
constexpr const char* surroundings = "Surroundings";
constexpr int behindAll = -1000;
constexpr std::uint32_t evening[] = {0x1c0a48, 0x4a1f98, 0x2a0f6a};

// Stay where they are while the player's eye moves past the machine.
class Surroundings : public Component {
public:
    void onLateUpdate() override {
        // A child stands at the parent's position plus the parent's scale times its own position,
        // so both are undone. With a scale of 2 and a shift of 100 it gets 0.5 and -50, and 100 +
        // 2 * -50 is 0. Only x is read: the scale must be the same on all axes.
        const Placement& scene = object().parent()->place;
        object().place.scale = Vec3{1, 1, 1} * (1 / scene.scale.x);
        object().place.position = scene.position * (-1 / scene.scale.x);
    }
};

}  // namespace

void MachineScreen::construct() {
    _machine = object().add<BaseSlotGame>();
    _injector->inject(*_machine);
    _machine->configure(*findTitle(id()));
}

std::string MachineScreen::title() const {
    return std::string(findTitle(id())->Title);
}

std::shared_ptr<Operation<>> MachineScreen::load() {
    // The screen may be destroyed during a wait. This copy lives on in the coroutine and turns
    // null then, so it is asked before members are used again.
    const Ref<BaseSlotGame> machine = _machine;
    const auto dress = _wardrobe->putOn(id(), Loading);
    co_await dress;
    if (!machine) co_return Failure{"The player has left"};
    // construct() configured it before the dress came. A changed look has to be applied before the
    // assets load.
    if (dress->result()) machine->configure(*findTitle(id()));
    _slotGameEnterStartSignal->dispatch({machine.get()});
    const auto body = machine->loadMinAssets();
    co_await body;
    if (body->isError()) co_return Failure{body->error()};
    co_await nextFrame();  // or this one would stand still
    if (!machine) co_return Failure{"The player has left"};
    const auto game = machine->loadFullGameAssets(loadingTimeout);
    co_await game;
    if (game->isError()) co_return Failure{game->error()};
    co_return Success{};
}

// In its whole width. Where the window is higher, the house's own evening is seen above and below.
void MachineScreen::fit() {
    const Stage& stage = Stage::current();
    object().place.size = Stage::drawn;
    object().place.scale = Vec3{1, 1, 1} * stage.scale();
    SceneObject* around = object().find(surroundings);
    // Each change of the window's size leads here again, so the sky is looked up by name and built
    // just once.
    if (!around) {
        around = &object().addChild(surroundings);
        around->add<Canvas>(behindAll);
        around->add<Surroundings>();
        Sky& sky = around->add<Sky>();
        for (int i = 0; i < 3; i++) sky.colors[i] = Color::hex(evening[i]);
    }
    around->place.size = stage.size * 1.2F;  // the eye is a frame ahead
    around->setActive(stage.size.y > Stage::drawn.y * stage.scale());
}

void MachineScreen::enter() {
    _wardrobe->soundLike(id());
    _machine->activate();
    _slotGameEnteredSignal->dispatch({_machine.get()});
}

void MachineScreen::leave() {
    // Listeners hear of it while the machine is still active.
    _slotGameExitSignal->dispatch({_machine.get()});
    _machine->deactivate();
    _wardrobe->soundLike("");
}

}  // namespace pyxa
