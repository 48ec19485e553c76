/*
 * Puts together a run that plays machines on stub services, and moves between its menu and the
 * machines through Navigation. begin has to come first, since enter, leave and current resolve
 * what they need from the context that it creates. It fills the layer, starts it and only then
 * goes to the menu.
 */
#include "tools/qa/loader/SlotLoader.h"

#include "app/session/ShellSignals.h"
#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "game/boot/Shell.h"
#include "game/topbar/TopBar.h"
#include "slots/machines/MachineTemplates.h"
#include "slots/services/StubSlotProgressService.h"
#include "tools/qa/console/Pages.h"
#include "tools/qa/loader/StubStatsService.h"
#include "tools/qa/loader/TesterPanels.h"

namespace pyxa {

void SlotLoader::begin(Run& run) {
    LogsConfig logs;
    logs.RootLogLevel = LogLevel::Warning;
    LogMan::initialize(logs);
    addMachineTemplates(_templates);

    _context = std::make_unique<InjectionContext>();
    ContextLayer layer(run.world.addRoot("AppRoot").add<Runtime>(*_context), *_context);
    layer.bind(TopBar::build());  // which hears of the first coins
    addPurse(layer);
    addShell(layer, _templates);
    if (_isForTesters) {
        layer.add<TesterPanels>();
        // Comes after addPurse, which adds the slot service that is resolved here.
        addConsole(layer, get<ISlotServiceCommon>());
    }
    layer.start();
    leave();
}

void SlotLoader::addPurse(ContextLayer& layer) {
    layer.addSignals<BetChangedSignal, SlotGameStateChangedSignal, SlotGameEnterStartSignal, SlotGameEnteredSignal,
                     SlotGameExitSignal, NavigationMoveFinishedSignal, CreditsChangedSignal, BigWinSignal,
                     SuperWinSignal, MegaWinSignal, SpaceBarSignal, UILockingOperationSignal,
                     ConnectionRestoredSignal>();
    layer.add<StubSlotServiceCommon, ISlotServiceCommon, ISlotGameDelegate>();
    // Without a device no LocalDataService is bound here.
    if (_device) layer.bind(*_device);
    layer.add<StubStatsService, IStatsService>();
    layer.add<StubSlotProgressService, ISlotProgressService>();
}

std::string SlotLoader::enter(std::string_view slotId) {
    // An unknown machine is turned down before navigation, so the current screen stays.
    if (!_templates.has(slotId)) return "There is no machine " + std::string(slotId);
    get<Navigation>().goTo(NavigationState::Slot, std::string(slotId));
    return "";
}

SlotLoader::Machine* SlotLoader::current() const {
    // The cast gives null for any other screen, so there is no current machine while the menu is
    // open.
    const auto* screen = dynamic_cast<MachineScreen*>(get<Navigation>().current());
    return screen ? &screen->machine() : nullptr;
}

}  // namespace pyxa
