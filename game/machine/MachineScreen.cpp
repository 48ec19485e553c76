#include "game/machine/MachineScreen.h"

#include "core/injection/Injector.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

constexpr float loadingTimeout = 10;  // seconds

}  // namespace

void MachineScreen::Construct() {
    _machine = object().add<Slots::BaseSlotGame>();
    _injector->Inject(*_machine);
    _machine->configure(*Slots::findTitle(Id()));
}

std::string MachineScreen::title() const {
    return std::string(Slots::findTitle(Id())->Title);
}

std::shared_ptr<Operation<>> MachineScreen::load() {
    const Ref<Slots::BaseSlotGame> machine = _machine;
    _slotGameEnterStartSignal->dispatch({machine.get()});
    const auto body = machine->loadMinAssets();
    co_await body;
    if (body->IsError()) co_return Failure{body->Error()};
    if (!machine) co_return Failure{"The player has left"};
    const auto game = machine->loadFullGameAssets(loadingTimeout);
    co_await game;
    if (game->IsError()) co_return Failure{game->Error()};
    co_return Success{};
}

void MachineScreen::enter() {
    _machine->activate();
    _slotGameEnteredSignal->dispatch({_machine.get()});
}

void MachineScreen::leave() {
    _slotGameExitSignal->dispatch({_machine.get()});
    _machine->deactivate();
}

}  // namespace Kelvra::Pyxa
