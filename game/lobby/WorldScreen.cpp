#include "game/lobby/WorldScreen.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/AdsPanel.h"
#include "game/lobby/JackpotPlate.h"
#include "game/lobby/MachineFace.h"
#include "game/lobby/PlaceStrip.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldParts.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/ui/Shapes.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/machines/Titles.h"
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {
namespace {

constexpr double longestLoading = 0.4;  // seconds; what isn't drawn by then appears a little later

// How a machine stands, by how far it is from the one in front.
struct Stand {
    float x, foot, scale, light;
};
constexpr Stand STANDS[] = {
    {0, 668, 1, 1}, {236, 640, 0.84F, 0.95F}, {435, 616, 0.7F, 0.85F}, {590, 600, 0.58F, 0.75F}};

Stand standAt(float distance) {
    const float place = std::min(std::abs(distance), static_cast<float>(std::size(STANDS)) - 1.001F);
    const auto index = static_cast<std::size_t>(place);
    const float t = place - static_cast<float>(index);
    const Stand &a = STANDS[index], &b = STANDS[index + 1];
    return {std::copysign(std::lerp(a.x, b.x, t), distance), std::lerp(a.foot, b.foot, t),
            std::lerp(a.scale, b.scale, t), std::lerp(a.light, b.light, t)};
}

}  // namespace

void Arc::add(SceneObject& machine) {
    machine.getOrAdd<Button>().clicked.add<&Arc::onMachine>(*this);
    _machines.emplace_back(machine);
}

void Arc::turnTo(float machine, bool atOnce) {
    _target = std::clamp(machine, 0.0F, static_cast<float>(std::max(0, count() - 1)));
    if (atOnce) _position = _target;
}

// A machine at the side comes to the front first.
void Arc::onMachine(Button& machine) {
    const int place = static_cast<int>(std::ranges::find(_machines, &machine.object()) - _machines.begin());
    if (place == front()) {
        chosen(machine);
    } else {
        turnTo(static_cast<float>(place));
    }
}

bool Arc::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::BeginDrag || kind == Kind::Drag || kind == Kind::EndDrag || kind == Kind::Scroll;
}

void Arc::onPointer(const PointerEvent& event) {
    using Kind = PointerEvent::Kind;
    if (event.kind == Kind::Scroll) turnTo(std::round(_target) - std::copysign(1.0F, event.moved.y));
    if (event.kind == Kind::Drag) turnTo(_target - event.moved.x / 200, true);
    if (event.kind == Kind::EndDrag) turnTo(std::round(_target));
}

void Arc::onUpdate() {
    _position = std::lerp(_position, _target, std::min(1.0F, world().time().unscaledDelta * 14));
    if (std::abs(_position - _target) < 0.002F) _position = _target;
    arrange();
}

void Arc::arrange() {
    for (int i = 0; i < count(); i++) {
        SceneObject& machine = *_machines[static_cast<std::size_t>(i)];
        const float distance = static_cast<float>(i) - _position;
        const Stand stand = standAt(distance);
        machine.setActive(std::abs(distance) < 2.6F);
        machine.place.position = {stand.x, 360 - stand.foot, 0};
        machine.place.scale = {stand.scale, stand.scale, 1};
        machine.getOrAdd<CanvasGroup>().alpha = std::clamp(2.6F - std::abs(distance), 0.0F, 0.4F) / 0.4F;
    }
    const int front = static_cast<int>(std::lround(_position));
    if (std::exchange(_shownFront, front) == front) return;
    for (int distance = count(); distance >= 0; distance--) {
        for (const int place : {front - distance, front + distance}) {
            if (place >= 0 && place < count()) _machines[static_cast<std::size_t>(place)]->setSiblingIndex(-1);
        }
    }
    for (int i = 0; i < count(); i++) {
        if (SceneObject* lamps = _machines[static_cast<std::size_t>(i)]->find("Lamps")) lamps->setActive(i == front);
    }
}

// A promotion borrows the look of another world.
const WorldLook& WorldScreen::look() const {
    const WorldData* world = _worldMap->getWorldData(Id());
    return WorldLook::of(world && world->IsPreviewWorld ? world->Background : Id());
}

void WorldScreen::Construct() {
    buildStreet();
    if (const WorldData* world = _worldMap->getWorldData(Id())) buildMachines(*world);
}

std::shared_ptr<Operation<>> WorldScreen::load() {
    const WorldData* world = _worldMap->getWorldData(Id());
    if (!world || world->Locked) co_return Failure{"The world " + Id() + " isn't open"};
    co_await _painter->finish(longestLoading);
    co_return Success{};
}

void WorldScreen::enter() {
    buildGates();
    _musicService->PlayClip("world_music_" + std::to_string(_worldMap->indexOf(look().id) + 1));
}

void WorldScreen::leave() {
    _musicService->PlayLowerChannel();
}

// The world's landmark, grown to a street.
void WorldScreen::buildStreet() {
    const WorldLook& look = this->look();
    const WorldData* world = _worldMap->getWorldData(Id());
    const std::string name = world && world->IsPreviewWorld ? "TRY THEM NOW" : upperCase(look.name);
    const SvgValues sky{
        {"top", cssColor(look.sky[0])}, {"middle", cssColor(look.sky[1])}, {"low", cssColor(look.sky[2])}};
    const SvgValues sides{
        {"one", std::string(look.one)}, {"two", std::string(look.two)}, {"neon", cssColor(look.neon)}};
    const SvgValues ground{{"top", cssColor(look.sky[1])}, {"middle", cssColor(look.sky[0])}, {"low", "#1c0a48"}};
    const auto put = [this](std::string name, Vec2 at, Vec2 size, SvgValues values) -> Image& {
        Image& image = Skin::addObject(object(), name, at, size).add<Image>();
        image.takesPointer = false;
        _painter->paint(image, [=] { return drawPicture(name, size, values); });
        return image;
    };
    put("world/heaven", {}, {1280, 720}, sky);
    put(look.landmark(), {0, -37}, {560, 546}, {{"look", "url(#soft)"}}).light = 0.86F;
    put("world/" + std::string(look.sides), {}, {1280, 720}, sides).light = 0.9F;
    put("world/floor", {0, -270}, {1280, 180}, ground);

    const Color neon = Color::hex(look.neon);
    TextStyle style = Skin::plain(54);
    style.outline = 5;
    style.outlineColor = Color::hex(0x2b0d05);
    style.shadow = {};
    for (const float width : {16.0F, 10.0F}) {  // its glow
        TextStyle glow = style;
        glow.color = neon;
        glow.outline = width;
        glow.outlineColor = neon;
        Skin::addText(object(), name, {0, 206}, {900, 90}, glow).color.a = 0.2F;
    }
    style.color = Color::hex(0xffffff);
    style.bottom = neon;
    Skin::addText(object(), name, {0, 206}, {900, 90}, style);
}

void WorldScreen::buildMachines(const WorldData& world) {
    SceneObject& stage = Skin::addObject(object(), "Machines", {}, {1280, 720});
    stage.add<Panel>().color.a = 0;
    _arc = stage.add<Arc>();
    _arc->chosen.add<&WorldScreen::onMachine>(*this);
    for (const PanelDynamicConfigData& panel : world.Panels) {
        if (panel.IsActive) buildBoard(panel);
    }
    for (const SlotData& slot : world.Games) buildMachine(slot);
    _arc->turnTo(2, true);
    _strip = PlaceStrip::build(object(), _arc->count(), 5);
    _strip->chosen.add<&WorldScreen::onPlace>(*this);

    SceneObject& back = Skin::addImage(object(), "button", {-604, 268}, {52, 55}, {{"main", Skin::BLUE}}).object();
    Skin::addImage(back, "icon", {0, 2}, {27, 27}, {{"role", "back"}});
    back.name = "Back";
    back.add<Button>().clicked.add<&WorldScreen::onBack>(*this);
}

// Its foot is where the object is.
void WorldScreen::buildMachine(const SlotData& slot) {
    const Slots::Rules rules(*Slots::findTitle(slot.ID));
    const auto look = Slots::SlotThinConfigAsset::of(rules);
    const SvgValues colors{{"main", look.Main}, {"light", look.Accent}};
    SceneObject& machine = Skin::addObject(_arc->object(), slot.ID, {}, {248, 448});
    machine.place.pivot = {0.5F, 0};
    SceneObject& body = Skin::addObject(machine, "Body", {0, -224}, {0, 0});  // counts from the foot
    SceneObject& window = Skin::addObject(body, "Window", {0, 204}, {208, 244});
    addMachineFace(*_painter, window, slot.ID);
    SvgValues dark = colors;
    dark["lamps"] = "none";
    Skin::addImage(body, "world/machine", {0, 165}, {272, 370}, dark);
    Skin::addImage(body, "world/machine", {0, 165}, {272, 370}, colors).object().name = "Lamps";

    addJackpotPlate(body, {0, 106}, rules, *_jackpots, _slotService->getDefaultWager());

    SceneObject& play = Skin::addImage(body, "button", {0, 36}, {140, 56}, {{"main", Skin::GREEN}}).object();
    Skin::addText(play, "PLAY", {0, 3}, {110, 40}, Skin::golden(25));
    SceneObject& sign = Skin::addImage(body, "topper", {0, 363}, {252, 70}, colors).object();
    Skin::addText(sign, look.Title, {0, 1}, {186, 40}, Skin::golden(21));
    addRibbon(body, slot, {0, 410}, 72);
    _arc->add(machine);
}

// Between the machines, as large as they are.
void WorldScreen::buildBoard(const PanelDynamicConfigData& panel) {
    SceneObject& board = Skin::addObject(_arc->object(), panel.ID, {}, {248, 448});
    board.place.pivot = {0.5F, 0};
    SceneObject& body = Skin::addObject(board, "Body", {0, -14}, {248, 420});
    Sky& ground = Skin::addObject(body, "Ground", {0, 8}, {224, 396}).add<Sky>();
    for (int i = 0; i < 3; i++) ground.colors[i] = Color::hex(look().sky[i]);
    SceneObject& news = Skin::addObject(body, "News", {}, {210, 380});
    Skin::addImage(body, "machine", {}, {248, 420}, {{"main", std::string(look().sign)}});
    Skin::addText(body, "NEWS", {0, -176}, {200, 40}, Skin::golden(25));
    auto& ads = news.add<AdsPanel>();
    _injector->Inject(ads);
    ads.play(panel);
    _arc->add(board);
}

void WorldScreen::onMachine(Button& machine) {
    if (auto* board = machine.object().getBelow<AdsPanel>()) {
        board->press();
    } else {
        _navigation->goTo(NavigationState::Slot, machine.object().name);
    }
}

// Goals are reached inside the machines, so the neighbours may have changed each time.
void WorldScreen::buildGates() {
    for (const Ref<SceneObject>& gate : std::exchange(_gates, {})) gate->destroy();
    const int place = _worldMap->indexOf(Id()), last = static_cast<int>(_worldMap->Worlds().size()) - 1;
    if (place > last) return;  // a promotion has none
    if (place > 0) buildGate(place - 1, -1);
    if (place < last) buildGate(place + 1, 1);
}

// The neighbour as it is seen on the map.
void WorldScreen::buildGate(int neighbour, float side) {
    const WorldData& world = _worldMap->Worlds()[static_cast<std::size_t>(neighbour)];
    const WorldLook& look = WorldLook::of(world.ID);
    const bool isNext = &world == _worldMap->NextOpenedWorld();
    SceneObject& gate = Skin::addObject(object(), world.ID, {side * 576, 33}, {124, 276});
    Sky& sky = Skin::addObject(gate, "Sky", {0, 24}, {102, 216}).add<Sky>();
    for (int i = 0; i < 3; i++)
        sky.colors[i] = Color::hex(look.sky[i]) * (world.Locked ? Color{0.6F, 0.5F, 0.8F} : Color());
    const std::string state = !world.Locked ? "none" : isNext ? "url(#dusk)" : "url(#night)";
    Image& landmark = Skin::addObject(gate, "Landmark", {0, 16}, {106, 103}).add<Image>();
    _painter->paint(landmark, [name = look.landmark(), state] {
        return drawPicture(name, {106, 103}, {{"look", state}});
    });
    Skin::addImage(gate, "machine", {}, {124, 276}, {{"main", world.Locked ? "#5a1a5a" : std::string(look.sign)}});
    TextStyle style = Skin::plain(14.5F);
    style.width = 96;
    Skin::addText(gate, upperCase(look.name), {0, -98}, {96, 40}, style);
    if (isNext) {
        auto& ring = Skin::addObject(gate, "Ring", {0, 98}, {58, 58}).add<Ring>();
        ring.width = 7;
        ring.color = Color::hex(0x5ae060);
        ring.share = _achievements->CurrentAchievementsProgress() / 100;
    }
    if (world.Locked) Skin::addImage(gate, "icon", {0, 98}, {28, 28}, {{"role", "lock"}, {"main", "#ffd860"}});
    SceneObject& arrow = Skin::addImage(gate, "button", {0, -168}, {56, 59}, {{"main", "#f0a010"}}).object();
    Skin::addImage(arrow, "icon", {0, 2}, {28, 28}, {{"role", side < 0 ? "back" : "next"}});
    gate.add<Button>().clicked.add<&WorldScreen::onGate>(*this);
    _gates.emplace_back(gate);
}

void WorldScreen::onUpdate() {
    if (_strip) _strip->show(_arc->position());
}

void WorldScreen::onGate(Button& gate) {
    const WorldData* neighbour = _worldMap->getWorldData(gate.object().name);
    if (neighbour->Locked) {
        _showTargetPopupSignal->dispatch({neighbour->ID});
    } else {
        _navigation->goTo(NavigationState::World, neighbour->ID);
    }
}

}  // namespace Kelvra::Pyxa
