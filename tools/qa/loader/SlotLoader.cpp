#include "tools/qa/loader/SlotLoader.h"

#include "app/session/ShellSignals.h"
#include "app/ui/DialogsSignals.h"
#include "app/ui/IPyxaUIManager.h"
#include "app/ui/LoadingScreen.h"
#include "app/ui/UserInterface.h"
#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/Skin.h"
#include "engine/base/Clock.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/ScrollView.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/SlotSignals.h"
#include "slots/services/StubSlotProgressService.h"
#include "slots/engine/paytable/PaytableWidget.h"
#include "slots/machines/MachineTemplates.h"
#include "slots/machines/Titles.h"
#include "tools/qa/loader/CheatBase.h"
#include "tools/qa/loader/MachineCard.h"
#include "tools/qa/loader/StubStatsService.h"

namespace Kelvra::Pyxa {
namespace {

using Slots::SlotThinConfigAsset;
using enum WidgetDisplayOptions;

constexpr float loadingTimeout = 10;
constexpr int cardsInRow = 4;
const Vec2 cardPlace = MachineCard::size + Vec2{12, 12};

}  // namespace

SlotLoader::SlotLoader(const std::string& playersFolder) {
    if (!playersFolder.empty()) _account = std::make_unique<Account>(playersFolder);
}

void SlotLoader::begin(Run& run) {
    LogsConfig logs;
    logs.RootLogLevel = LogLevel::Warning;
    LogMan::initialize(logs);
    Slots::addMachineTemplates(_templates);
    build();
}

void SlotLoader::build() {
    _context = std::make_unique<InjectionContext>();
    Runtime& runtime = World::current().addRoot("AppRoot").add<Runtime>(*_context);
    ContextLayer layer(runtime, *_context);
    layer.bind(buildTopBar());  // which hears of the first coins
    _account ? _account->addTo(layer) : addPurse(layer);
    layer.bind(_templates);
    addUserInterface(layer);
    Slots::registerPaytable(get<WidgetPrefabs>());

    buildMenu();
    layer.start();
    get<RebootSignal>().addListener<&SlotLoader::reboot>(*this);
    get<IMusicService>().PlayClip("lobby_music");
}

void SlotLoader::addPurse(ContextLayer& layer) {
    layer.addSignals<BetChangedSignal, AutoSpinDisabledSignal, SlotGameStateChangedSignal, SlotGameEnterStartSignal,
                     SlotGameEnteredSignal, SlotGameExitSignal, NavigationMoveFinishedSignal, CreditsChangedSignal,
                     BigWinSignal, SuperWinSignal, MegaWinSignal, SpaceBarSignal, UILockingOperationSignal,
                     ConnectionRestoredSignal, RebootSignal>();
    layer.add<StubSlotServiceCommon, ISlotServiceCommon, ISlotGameDelegate>();
    layer.add<StubStatsService, IStatsService>();
    layer.add<StubSlotProgressService, ISlotProgressService>();
}

TopBar& SlotLoader::buildTopBar() {
    SceneObject& bar = World::current().addRoot("TopBar");
    bar.place.size = {1280, 56};
    bar.place.position = {0, 332, 0};
    _topBar = bar.add<TopBar>();
    _topBar->OnMenu.add<&SlotLoader::onMenu>(*this);
    return *_topBar;
}

void SlotLoader::buildMenu() {
    SceneObject& menu = World::current().addRoot("Menu");
    menu.place.size = {1280, 720};
    addPicture(menu, "background");
    _menu = menu;

    SceneObject& view = Skin::addObject(menu, "View", {0, -36}, {1240, 640});
    view.add<Panel>().color = {0, 0, 0, 0};
    view.add<ClipArea>();
    const auto titles = Slots::titles();
    const int rows = (static_cast<int>(titles.size()) + cardsInRow - 1) / cardsInRow;
    SceneObject& content = view.addChild("Content");
    content.place = {.size = {1240, static_cast<float>(rows) * cardPlace.y + 20},
                     .pivot = {0.5F, 1},
                     .anchorMin = {0.5F, 1},
                     .anchorMax = {0.5F, 1}};
    view.add<ScrollView>().content = content;
    for (int i = 0; i < static_cast<int>(titles.size()); i++) {
        const float column = static_cast<float>(i % cardsInRow) - (cardsInRow - 1) / 2.0F,
                    row = static_cast<float>(i / cardsInRow);
        const Vec2 at{column * cardPlace.x, content.place.size.y / 2 - 10 - (row + 0.5F) * cardPlace.y};
        addMachineCard(content, titles[static_cast<std::size_t>(i)].Name, at);
    }
    for (Button* card : content.getAllBelow<Button>()) card->clicked.add<&SlotLoader::onCard>(*this);
}

// Only a new start helps: the player is let in once more.
void SlotLoader::reboot() {
    leave();
    get<Runtime>().Dispose();
    World::current().reload([this] { build(); });
}

void SlotLoader::end(Run& run) {
    constexpr double longest = 3;  // seconds; a casino that doesn't answer by then is not waited for
    leave();
    run.frames(2);
    const auto* wagers = _context->Resolve<IWagerRequestsSender>();
    const double begin = Clock::seconds();
    while (wagers && wagers->HasPendingOrActiveRequests() && Clock::seconds() < begin + longest) run.frames(1);
}

std::string SlotLoader::enter(std::string_view slotId) {
    if (!_templates.has(slotId)) return "There is no machine " + std::string(slotId);
    if (_machine) leave();
    SceneObject& object = World::current().addRoot("Slot_" + std::string(slotId));
    _machine = object.add<Machine>();
    get<Injector>().Inject(*_machine);
    _machine->configure(std::string(slotId), SlotThinConfigAsset::of(slotId));
    open(_machine);
    return "";
}

Task<> SlotLoader::open(Ref<Machine> machine) {
    if (_account) {  // the machine asks at once which bets the player may make
        co_await until([this] { return get<LoadingMonitor>().getCurrentLoadingStep() == GameCodes::Complete; });
        if (!machine) co_return;
    }
    const auto loading = std::make_shared<LoadingState>();
    get<IPyxaUIManager>().Present(
        WidgetName::WorldLoadingScreen, Additive,
        LoadingScreenData{.State = loading, .Title = SlotThinConfigAsset::of(machine->getSlotID()).Title});
    if (_account) get<SlotGameEnterStartSignal>().dispatch({machine.get()});  // draws the dialogs for great wins
    co_await endOfFrame();  // by which the player sees that something loads
    if (machine) {
        co_await machine->loadMinAssets();
        const auto loaded = machine->loadFullGameAssets(loadingTimeout);
        co_await loaded;
        if (machine && loaded->IsError()) {
            leave();
            get<ShowAlertSignal>().dispatch({.Message = "This machine is out of order. Please choose another one."});
        }
    }
    loading->complete();
    if (!machine || machine != _machine) co_return;

    machine->activate();
    if (IsForTesters) get<Injector>().Inject(machine->object().addChild("Cheat").add<CheatBase>(*machine));
    _menu->setActive(false);
    _topBar->showMenuButton(true);
    get<SlotGameEnteredSignal>().dispatch({machine.get()});
    get<NavigationMoveFinishedSignal>().dispatch({NavigationState::Slot, machine->getSlotID()});
}

void SlotLoader::leave() {
    if (_machine) {
        get<SlotGameExitSignal>().dispatch({_machine.get()});
        _machine->unload();
    }
    _machine = nullptr;
    _menu->setActive(true);
    _topBar->showMenuButton(false);
}

}  // namespace Kelvra::Pyxa
