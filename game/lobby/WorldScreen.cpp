/*
 * Shows a world as a street of machines and news boards on a wheel, with signposts to the
 * neighbouring worlds at its sides. fit clears everything and builds it again for the current
 * window, keeping the wheel's position. The Arc turns pointer input into a target, moves its
 * position towards it with each update and calls chosen once a clicked machine has arrived in
 * front; the screen then navigates there. The strip and the street follow the same position, so
 * they move along with the wheel.
 */
#include "game/lobby/WorldScreen.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/AdsPanel.h"
#include "game/lobby/CustomSkin.h"
#include "game/lobby/JackpotPlate.h"
#include "game/lobby/MachineFace.h"
#include "game/lobby/PlaceStrip.h"
#include "game/lobby/Street.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldParts.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/progress/FirstSteps.h"
#include "game/store/CasinoPictures.h"
#include "game/ui/Shapes.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/machines/Titles.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr double longestDrawing = 0.4;  // seconds; what isn't drawn by then appears a little later
constexpr float narrowWidth = 800;      // of a world that is seen in a narrow window
constexpr float usualFront = 2;         // the machine that stands there at first
constexpr float farthestAhead = 2;      // machines beyond the one in front, to which the wheel leads at once
constexpr Vec2 standSize{300, 64};
constexpr const char* comingSoon = "coming_soon";

// How a machine stands, by how far it is from the one in front.
struct Stand {
    // x is measured from the middle and foot downwards, so arrange turns it into a height of 360 -
    // foot: 592 in front gives -232, while 578 beside it gives -218 and stands a little higher.
    float x, foot, scale, light;
};
constexpr Stand STANDS[] = {
    {0, 592, 0.92F, 1}, {222, 578, 0.78F, 0.95F}, {410, 564, 0.66F, 0.85F}, {560, 552, 0.55F, 0.75F}};

Stand standAt(float distance) {
    // With four entries the limit is 2.999, which keeps index + 1 inside the table; anything
    // farther stands practically like the last entry. At a distance of -0.5 place is 0.5, the
    // blend gives x 111 and scale 0.85, and copysign moves x to -111.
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
    // Any turn drops the machine that was on its way and lets popups through again, so a drag or a
    // scroll takes back a click.
    _coming = nullptr;
    _popups.release();
    // Stays between the first and the last machine, and at 0 if there are none. During a drag it
    // may lie between two of them.
    _target = std::clamp(machine, 0.0F, static_cast<float>(std::max(0, count() - 1)));
    if (atOnce) _position = _target;
}

void Arc::turnTo(std::string_view machine) {
    const auto isIt = [&](const Ref<SceneObject>& each) { return each->name == machine; };
    const auto found = std::ranges::find_if(_machines, isIt);
    if (found != _machines.end()) turnTo(static_cast<float>(found - _machines.begin()), true);
}

// It comes to the front, and opens there unless the player turns on. What else is to be told waits until they sit.
void Arc::onMachine(Button& machine) {
    // This has to come first, because turnTo clears both _coming and _popups, which are then set
    // for this click.
    turnTo(static_cast<float>(std::ranges::find(_machines, &machine.object()) - _machines.begin()));
    _coming = machine;
    _popups = _guards->holdPopups("A machine comes to the front");
}

bool Arc::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::BeginDrag || kind == Kind::Drag || kind == Kind::EndDrag || kind == Kind::Scroll;
}

// A swipe on a touchpad comes as some twenty notches at once: all of them would lead to the end of the street.
void Arc::onPointer(const PointerEvent& event) {
    using Kind = PointerEvent::Kind;
    if (event.kind == Kind::Scroll) {
        // Counts from the target, not the position, so quick notches add up as far as the limit
        // allows: at rest on 2, the first leads to 3, while the second asks for 4, which is 2 away
        // and is dropped until the wheel has moved on.
        const float next = std::round(_target) - std::copysign(1.0F, event.notchesBack());
        if (std::abs(next - _position) < farthestAhead) turnTo(next);
    }
    // A movement of 200 is one machine, and the wheel follows without delay: from 2, a drag of
    // -300 in all leads to 3.5, and letting go rounds that to 4.
    if (event.kind == Kind::Drag) turnTo(_target - event.moved.x / 200, true);
    if (event.kind == Kind::EndDrag) turnTo(std::round(_target));
}

void Arc::onUpdate() {
    // At 60 frames a second this covers about 23% of the remaining way each time; the cap at 1
    // keeps a long frame from overshooting.
    _position = std::lerp(_position, _target, std::min(1.0F, world().time().unscaledDelta * 14));
    // Approaching by shares alone would take long to end, and the check below waits until both are
    // equal.
    if (std::abs(_position - _target) < 0.01F) _position = _target;
    arrange();
    if (_position != _target || !_coming) return;
    // Held in a local, the guard keeps popups back until chosen has returned.
    const Guard popups = std::move(_popups);
    chosen(*std::exchange(_coming, nullptr));
}

void Arc::arrange() {
    for (int i = 0; i < count(); i++) {
        SceneObject& machine = *_machines[static_cast<std::size_t>(i)];
        const float distance = static_cast<float>(i) - _position;
        const Stand stand = standAt(distance);
        machine.setActive(std::abs(distance) < reach);
        machine.place.position = {stand.x, 360 - stand.foot, 0};
        machine.place.scale = {stand.scale, stand.scale, 1};
        // Fades over the last 0.4 before reach: with a reach of 2.6 a machine at 2.2 is still
        // opaque, at 2.4 half so, and at 2.6 it is gone.
        machine.getOrAdd<CanvasGroup>().alpha = std::clamp(reach - std::abs(distance), 0.0F, 0.4F) / 0.4F;
    }
    const int front = static_cast<int>(std::lround(_position));
    // Drawing order and lamps depend on which machine is in front, so they are left alone while it
    // stays the same.
    if (std::exchange(_shownFront, front) == front) return;
    // Goes from the farthest pair inwards, so that the front comes last and covers its neighbours:
    // with five machines and 2 in front the order is 0, 4, 1, 3, 2. Places without a machine are
    // skipped.
    for (int distance = count(); distance >= 0; distance--) {
        for (const int place : {front - distance, front + distance}) {
            if (place >= 0 && place < count()) _machines[static_cast<std::size_t>(place)]->setSiblingIndex(-1);
        }
    }
    for (int i = 0; i < count(); i++) {
        for (const char* part : {"Lamps", "Play"}) {  // they mean: now
            if (SceneObject* found = _machines[static_cast<std::size_t>(i)]->find(part)) found->setActive(i == front);
        }
    }
}

void WorldScreen::construct() {
    _navigationMoveStartedSignal->addListener<&WorldScreen::onMoveStarted>(*this);
    _mapInitializedSignal->addListener<&WorldScreen::onMapInitialized>(*this);
}

// Whoever leaves a machine stands before it, whichever way they had found there.
void WorldScreen::onMoveStarted(const WorldNavigationMoveArgs& to) {
    if (to.Destination == NavigationState::Slot && _arc) _arc->turnTo(to.DestinationId);
}

// The machine in front stays there.
void WorldScreen::fit() {
    std::optional<float> front;
    // Has to be read before the children are destroyed, since the wheel sits on one of them.
    if (_arc) front = _arc->position();
    for (const auto& child : object().children()) child->destroy();
    _gates.clear();
    _arc = nullptr;
    _strip = nullptr;
    _scene = Scene::fit(object(), narrowWidth);
    buildStreet();
    buildName();
    if (const WorldData* world = _worldMap->getWorldData(id())) buildMachines(*world);
    if (_arc)
        _arc->turnTo(front.value_or(std::min(usualFront, std::floor(static_cast<float>(_arc->count()) / 2))), true);
    // The gates hang below the wheel's object, so they can't be built before it.
    buildGates();
}

std::shared_ptr<Operation<>> WorldScreen::load() {
    const WorldData* world = _worldMap->getWorldData(id());
    if (!world) co_return refuse(CmdErrorCodes::ROOM_GENERATION_ERROR, "Can't find world with id: " + id());
    if (!world->isOpen())
        co_return refuse(CmdErrorCodes::ROOM_ACTIVATION_ERROR, "World " + id() + " activation failed: it isn't open");
    co_await _painter->finish(longestDrawing);
    co_return Success{};
}

Failure WorldScreen::refuse(int code, std::string reason) const {
    if (_analytics) {
        _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                    .ErrorCode = code,
                                    .ErrorTitle = "World Error",
                                    .ErrorMessage = reason});
    }
    return {std::move(reason)};
}

void WorldScreen::enter() {
    _music = _musicService->playClip(look().music());
}

void WorldScreen::leave() {
    _musicService->end(_music);
}

void WorldScreen::buildStreet() {
    _street = Street::build(*_painter, object(), look().id, _scene.above, _skin->hasWeather());
    const WorldData* world = _worldMap->getWorldData(id());
    if (!world || world->Background.empty()) return;
    // Width and height grow alike, so the proportions stay, and the centre rises by half of above,
    // which leaves the lower edge in place. Where above is a quarter of the drawn height, both
    // grow by 1.25.
    const Vec2 size = Stage::drawn * (1 + _scene.above / Stage::drawn.y);  // a high window shows less of its sides
    _pictures->hang(Skin::addObject(object(), "Background", {0, _scene.above / 2}, size), world->Background);
}

// It hangs from the top bar's sign, in the world's own light.
void WorldScreen::buildName() {
    const WorldLook& look = this->look();
    const WorldData* world = _worldMap->getWorldData(id());
    const std::string name = !world || !world->IsPreviewWorld ? upperCase(look.name)
                             : world->Games.size() > 1        ? "TRY THEM NOW"
                                                              : "TRY IT NOW";
    // Makes room by the number of characters: TRY IT NOW has 10 and gets a width of 294.
    const Vec2 size{84 + 21 * static_cast<float>(name.size()), 76};
    SceneObject& board =
        Skin::addImage(object(), "street/title", {0, _scene.signFoot - 29}, size, {{"neon", cssColor(look.neon)}})
            .object();
    board.get<Image>()->takesPointer = false;
    const Color neon = Color::hex(look.neon);
    TextStyle style = Skin::plain(33);
    style.outline = 3;
    style.outlineColor = Color::hex(0x2b0d05);
    style.shadow = {};
    for (const float width : {11.0F, 7.0F}) {  // its glow
        TextStyle glow = style;
        glow.color = neon;
        glow.outline = width;
        glow.outlineColor = neon;
        Skin::addText(board, name, {0, -6}, size, glow).color.a = 0.22F;
    }
    style.color = Color::hex(0xffffff);
    style.bottom = neon;
    Skin::addText(board, name, {0, -6}, size, style);
}

void WorldScreen::buildMachines(const WorldData& world) {
    const bool isWhole = _scene.width == Stage::drawn.x;
    SceneObject& stage = Skin::addObject(object(), "Machines", {}, Stage::drawn);
    stage.add<Panel>().color.a = 0;
    _arc = stage.add<Arc>();
    _injector->inject(*_arc);
    // Two machines on either side in a whole window, one in a narrow one; the remaining 0.6 gives
    // them room to fade in and out.
    _arc->reach = isWhole ? 2.6F : 1.6F;
    _arc->chosen.add<&WorldScreen::onMachine>(*this);
    // Boards are added first, so they stand to the left of the games and take the lowest indices:
    // with one active board, index 2 is the second game.
    for (const PanelDynamicConfigData& panel : world.Panels) {
        if (panel.IsActive) buildBoard(panel);
    }
    for (const SlotData& slot : world.Games) buildMachine(slot, world.MinBet);
    _strip = PlaceStrip::build(object(), _arc->count(), isWhole ? 5 : 3);
    _strip->chosen.add<&WorldScreen::onPlace>(*this);
    buildBackButton();
}

// To the map.
void WorldScreen::buildBackButton() {
    const Vec2 place{36 - _scene.width / 2, 268 + _scene.above};
    SceneObject& back = Skin::addImage(object(), "button", place, {52, 55}, {{"main", Skin::BLUE}}).object();
    Skin::addImage(back, "icon", {0, 2}, {27, 27}, {{"role", "back"}});
    back.name = "Back";
    back.add<Button>().clicked.add<&WorldScreen::onBack>(*this);
}

// Its foot is where the object is.
void WorldScreen::buildMachine(const SlotData& slot, std::int64_t leastBet) {
    const Rules rules(*findTitle(slot.ID));
    const auto look = SlotThinConfigAsset::of(rules);
    const SvgValues colors{{"main", look.Main}, {"light", look.Accent}};
    // The ID becomes the object's name, by which turnTo finds the machine and onMachine navigates
    // to it.
    SceneObject& machine = Skin::addObject(_arc->object(), slot.ID, {}, {248, 448});
    // With the pivot at the foot, scaling leaves the machine standing on the ground instead of
    // shrinking it towards its middle.
    machine.place.pivot = {0.5F, 0};
    SceneObject& body = Skin::addObject(machine, "Body", {0, -224}, {0, 0});  // counts from the foot
    addStand(body, {0, -4});
    SceneObject& window = Skin::addObject(body, "Window", {0, 204}, {208, 244});
    addMachineFace(*_painter, window, slot.ID);
    SvgValues dark = colors;
    dark["lamps"] = "none";
    // The same picture twice: without lamps beneath, with them above. arrange switches the upper
    // one, so the machine lights up when it comes to the front.
    Skin::addImage(body, "world/machine", {0, 165}, {272, 370}, dark);
    Skin::addImage(body, "world/machine", {0, 165}, {272, 370}, colors).object().name = "Lamps";

    if (_benefits->SlotProgressives) addJackpotPlate(body, {0, 106}, rules, *_jackpots, *_slotService, leastBet);

    SceneObject& play = Skin::addImage(body, "button", {0, 36}, {140, 56}, {{"main", Skin::GREEN}}).object();
    play.name = "Play";
    Skin::addText(play, "PLAY", {0, 3}, {110, 40}, Skin::golden(25));
    SceneObject& sign = Skin::addImage(body, "topper", {0, 363}, {252, 70}, colors).object();
    Skin::addText(sign, look.Title, {0, 1}, {186, 40}, Skin::golden(21));
    addRibbon(body, slot, {0, 410}, 72);
    _arc->add(machine);
}

// What they stand on in this world.
Image& WorldScreen::addStand(SceneObject& machine, Vec2 at) {
    Image& stand = Skin::addObject(machine, "Stand", at, standSize).add<Image>();
    stand.takesPointer = false;
    // The closure owns its copy of the name, because the picture may be drawn after this method
    // has returned.
    _painter->paint(stand,
                    [name = "street/" + std::string(look().id) + "/stand"] { return drawPicture(name, standSize); });
    return stand;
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
    // Added after the body, so it has to be moved behind it.
    addStand(board, {0, -228}).object().setSiblingIndex(0);
    auto& ads = news.add<AdsPanel>();
    _injector->inject(ads);
    ads.play(panel);
    // Has to come before the next line, because add gives the board its Button. A click then does
    // two things: the wheel turns to the board, and the panel answers at once.
    _arc->add(board);
    board.get<Button>()->clicked.add<&AdsPanel::press>(ads);
}

void WorldScreen::onMachine(Button& machine) {
    const bool isBoard = machine.object().getBelow<AdsPanel>(true) != nullptr;  // which has led on at once
    if (!isBoard) _navigation->goTo(NavigationState::Slot, machine.object().name);
}

void WorldScreen::buildGates() {
    _areGatesOutdated = false;
    for (const Ref<SceneObject>& gate : std::exchange(_gates, {})) gate->destroy();
    // With three worlds the first gets a gate on the right, the second one on both sides and the
    // third one on the left, plus the coming-soon gate if there is more to come.
    const int place = _worldMap->indexOf(id()), last = static_cast<int>(_worldMap->worlds().size()) - 1;
    if (place > last) return;  // a promotion has none
    if (place > 0) buildGate(_worldMap->worlds()[static_cast<std::size_t>(place) - 1], -1);
    if (place < last) buildGate(_worldMap->worlds()[static_cast<std::size_t>(place) + 1], 1);
    if (place == last && _worldMap->isMoreToCome()) buildGate({.ID = comingSoon, .Locked = true}, 1);
}

// A signpost with the neighbour as it is seen on the map.
void WorldScreen::buildGate(const WorldData& world, float side) {
    const WorldLook& look = WorldLook::of(world.ID);
    // Compares addresses, so world has to be the map's own entry and not a copy of it.
    const bool isNext = &world == _worldMap->nextOpenedWorld();
    const float height = _scene.width < Stage::drawn.x ? 212 : 20;  // above the machines, or beside them
    SceneObject& gate = Skin::addObject(_arc->object(), world.ID, {side * (_scene.width / 2 - 60), height}, {116, 190});
    // The post starts at the gate's centre and ends at -222 in either window: it is 242 long when
    // the gate hangs at 20, and 434 at 212.
    const float post = gate.place.position.y + 222;  // down to the ground
    Skin::addImage(gate, "street/post", {0, -post / 2}, {24, post}).takesPointer = false;
    Skin::addImage(gate, "world/medal", {0, 38}, {104, 108},
                   {{"main", world.isOpen() ? std::string(look.sign) : "#4a2a78"}});
    const std::string state = world.isOpen() ? "none" : isNext ? "url(#dusk)" : "url(#night)";
    Image& landmark = Skin::addObject(gate, "Landmark", {0, 42}, {72, 70}).add<Image>();
    _painter->paint(landmark,
                    [name = look.landmark(), state] { return drawPicture(name, {72, 70}, {{"look", state}}); });
    if (isNext) {
        _ring = Skin::addObject(gate, "Ring", {0, 40}, {108, 108}).add<Ring>();
        _ring->width = 9;
        _ring->color = Color::hex(0x5ae060);
    }
    if (!world.isOpen()) Skin::addImage(gate, "icon", {0, 40}, {34, 34}, {{"role", "lock"}, {"main", "#ffd860"}});
    SceneObject& board =
        Skin::addImage(gate, "street/board", {0, -40}, {116, 54},
                       {{"main", world.isOpen() ? std::string(look.sign) : "#3a2068"}, {"turn", side < 0 ? "-1" : "1"}})
            .object();
    TextStyle style = Skin::plain(14);
    style.width = 88;
    Skin::addText(board, upperCase(look.name), {-5 * side, 1}, {88, 40}, style);
    const bool isBuilt = world.ID != comingSoon;
    // The coming-soon gate can't be pressed, as onGate looks up a world by the gate's name and
    // needs to find one.
    if (isBuilt) gate.add<Button>().clicked.add<&WorldScreen::onGate>(*this);
    gate.setSiblingIndex(0);  // behind the machines
    _gates.emplace_back(gate);
}

// The next world comes closer by games, and out here by bonuses.
void WorldScreen::onUpdate() {
    // Comes first, so that a ring built here gets its share in the same update.
    if (_areGatesOutdated) buildGates();
    if (_ring) _ring->share = _achievements->currentAchievementsProgress() / 100;
    if (_strip) _strip->show(_arc->position());
    if (_arc) _street->goTo(_arc->position());
}

void WorldScreen::onGate(Button& gate) {
    const WorldData* neighbour = _worldMap->getWorldData(gate.object().name);
    const bool isBack = _worldMap->indexOf(neighbour->ID) < _worldMap->indexOf(id());
    if (_analytics) _analytics->postClickTrackEvent(neighbour->ID + (isBack ? "_BACK" : "_MORE"));
    if (neighbour->isOpen()) {
        _navigation->goTo(NavigationState::World, neighbour->ID);
    } else {
        // Names the world the player is in, while WorldId below is the locked neighbour. As long
        // as first steps are left, tutorial_2 is reported in its place.
        const std::string gate = id() + (isBack ? "_navigation_beginning_banner" : "_navigation_end_banner");
        _showTargetPopupSignal->dispatch({.WorldId = neighbour->ID,
                                          .Source = _firstSteps->areLeft() ? "tutorial_2" : gate,
                                          .ReportedAs = "navigation_target_popup"});
    }
}

}  // namespace pyxa
