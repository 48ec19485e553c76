#include "tools/qa/loader/SlotLoader.h"

#include "core/audio/AudioSubsystem.h"
#include "core/logging/LogMan.h"
#include "core/runtime/Runtime.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/ScrollView.h"
#include "slots/services/SlotSignals.h"
#include "slots/v2/machines/MachineTemplates.h"
#include "slots/v2/machines/Titles.h"
#include "tools/qa/loader/MachineCard.h"

namespace Kelvra::Pyxa {
namespace {

using Slot::v2::Framework::SlotThinConfigAssetV2;

constexpr float loadingTimeout = 10;
constexpr int cardsInRow = 4;
const Vec2 cardPlace = MachineCard::size + Vec2{12, 12};

}  // namespace

void SlotLoader::begin(Run& run) {
    LogsConfig logs;
    logs.RootLogLevel = LogLevel::Warning;
    LogMan::initialize(logs);
    bindServices(run.world);
    Slot::v2::Slots::addMachineTemplates(_templates);
    buildMenu(run.world);
    buildTopBar(run.world);
}

void SlotLoader::bindServices(World& world) {
    Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(_context);
    AudioSubsystem& audio = runtime.object().add<AudioSubsystem>();
    _context.Bind(audio).To<ISoundService, IMusicService>();
    _context.Bind(_service).To<ISlotServiceCommon, ISlotGameDelegate>();
    _context.Bind(_templates).ToSelf();
    _context.BindNewToSelf<BetChangedSignal>();
    _context.BindNewToSelf<AutoSpinDisabledSignal>();
    _context.BindNewToSelf<SlotGameStateChangedSignal>();
    _context.Resolve<Injector>()->Inject(audio);
    runtime.RegisterSystemComponent(audio);
    _service.creditsChanged.add<&SlotLoader::onCreditsChanged>(*this);
    audio.PlayClip("lobby_music", true, 1, 1, 1, false);
}

void SlotLoader::buildMenu(World& world) {
    SceneObject& menu = world.addRoot("Menu");
    menu.place.size = {1280, 720};
    addPicture(menu, "background");
    _menu = menu;

    SceneObject& view = Skin::addObject(menu, "View", {0, -36}, {1240, 640});
    view.add<Panel>().color = {0, 0, 0, 0};
    view.add<ClipArea>();
    const auto titles = Slot::v2::Slots::titles();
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

void SlotLoader::buildTopBar(World& world) {
    SceneObject& bar = world.addRoot("TopBar");
    bar.add<Canvas>(300);
    bar.place.size = {1280, 56};
    bar.place.position = {0, 332, 0};
    _topBar = bar;
    SceneObject& purse = Skin::addObject(bar, "Purse", {-510, 0}, {240, 52});
    addPicture(purse, "panel", {{"main", "#16052b"}});
    _credits = Skin::addText(purse, "", {14, 3}, {180, 40}, Skin::golden(24));
    SceneObject& coin = Skin::addObject(purse, "Coin", {-96, 2}, {42, 42});
    addPicture(coin, "symbol", {{"role", "coin"}, {"main", "#f0a818"}});
    SceneObject& back = Skin::addObject(bar, "Back", {560, 0}, {130, 52});
    Skin::paintButton(back, "MENU", Skin::BLUE);
    back.getOrAdd<Button>().clicked.add<&SlotLoader::onBack>(*this);
    back.setActive(false);
    onCreditsChanged(_service.Credits());
}

void SlotLoader::onCreditsChanged(std::int64_t credits) {
    if (_credits) _credits->setText(StringUtil::GetPriceFormat(credits));
}

std::string SlotLoader::enter(std::string_view slotId) {
    if (!_templates.has(slotId)) return "There is no machine " + std::string(slotId);
    if (_machine) leave();
    SceneObject& object = _menu->world().addRoot("Slot_" + std::string(slotId));
    _machine = object.add<Machine>();
    _context.Resolve<Injector>()->Inject(*_machine);
    _machine->configure(std::string(slotId), SlotThinConfigAssetV2::of(slotId));
    open(_machine);
    return "";
}

Task<> SlotLoader::open(Ref<Machine> machine) {
    co_await machine->loadMinAssets();
    if (!machine) co_return;
    auto loading = machine->loadFullGameAssets(loadingTimeout);
    co_await loading;
    if (!machine) co_return;
    if (loading->IsError()) {
        leave();
        co_return;
    }
    machine->activate();
    _menu->setActive(false);
    _topBar->find("Back")->setActive(true);
}

void SlotLoader::leave() {
    if (_machine) _machine->unload();
    _machine = nullptr;
    _menu->setActive(true);
    _topBar->find("Back")->setActive(false);
}

}  // namespace Kelvra::Pyxa
