/*
 * Builds the scrolling map of worlds from back to front and keeps it in step with the player's
 * progress. fit throws everything away and builds it anew for the window. Signals, enter and
 * showAllOpen mark the places with _isOutdated; the next onUpdate then calls buildPlaces, which
 * replaces those whose state has changed and ends in showProgress for lamps, pin, ring and goals.
 * The scroll offset drives the rest: from it placeLayers shifts the backdrop and blends the sky in
 * each update.
 */
#include "game/lobby/MapScreen.h"

#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/CustomSkin.h"
#include "game/lobby/Landmark.h"
#include "game/lobby/Painter.h"
#include "game/lobby/PlaceStrip.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldParts.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

constexpr int inSight = 3;                // worlds that fill the screen; where there are fewer, the land lies empty
constexpr float way = 1280.0F / inSight;  // from one to the next
constexpr float margin = way / 2;         // before the first and behind the last
constexpr float lift = 70;                // of the land: the row of signs stands below
constexpr float horizon = 420;
constexpr int bulbs = 7;                          // pairs of them between two worlds
constexpr float aboveRoad = 33, belowRoad = -35;  // where they stand
constexpr double longestLoading = 2;              // seconds

// The pictures are drawn on the screen as an artist sees it, from its upper left corner.
Vec2 at(float x, float y) {
    return {x - Stage::drawn.x / 2, Stage::drawn.y / 2 - y};
}

// Middle of a world, counted from the land's left edge: world 0 is at 213.3, world 1 at 640, world
// 2 at 1066.7. With -1 it serves the stretch that leads to the first world.
float placeOf(int world) {
    return margin + way * static_cast<float>(world);
}

// Measured downwards, between 619 and 645. The wave is exactly one way long, so the road has the
// same shape between any two worlds and x can start from zero at each.
float roadAt(float x) {  // from a world on
    return 632 + 13 * std::sin((x + 193) / way * 2 * 3.1415927F);
}

SceneObject& addLayer(SceneObject& screen, std::string name) {
    return Skin::addObject(screen, std::move(name), {}, Stage::drawn);
}

}  // namespace

void MapScreen::construct() {
    _progressUpdateSignal->addListener<&MapScreen::onProgress>(*this);
    _mapInitializedSignal->addListener<&MapScreen::onMapInitialized>(*this);
}

// The order matters: buildRoad puts things on _land, and buildPlaces ends in showProgress, which
// needs the lamps and pin from buildRoad and the strip from buildArrows. Were _hazy not emptied,
// the new mountains would get no haze.
void MapScreen::fit() {
    for (const auto& child : object().children()) child->destroy();
    _layers.clear();
    _hazy.clear();
    _scene = Scene::fit(object(), way * 2);
    buildSky();
    buildHills();
    buildLand();
    buildRoad();
    addHills("world/plants", 664, 60, 1.25F);
    buildArrows();
    buildPlaces();
    lookAtPlayer(0);
}

std::shared_ptr<Operation<>> MapScreen::load() {
    return _painter->finish(longestLoading);
}

// The map jumps only if another world was opened last than the one it looked at; otherwise it
// stays where the player left it.
void MapScreen::enter() {
    _isOutdated = true;
    if (_worldMap->lastOpenedWorld() && _worldMap->lastOpenedWorld()->ID != _looksAt) lookAtPlayer(0);
}

// The higher the window, the larger is what hangs in it.
void MapScreen::buildSky() {
    const float above = _scene.above;
    const auto hang = [this](std::string_view picture, float x, float y, Vec2 size) -> Image& {
        Image& image = Skin::addImage(object(), picture, at(x, y), size);
        image.takesPointer = false;
        return image;
    };
    _sky = Skin::addObject(object(), "Sky", at(640, 230 - above / 2), {1280, 460 + above}).add<Sky>();
    hang("world/stars", 640, 165 - above * 0.8F, {1280, 210 + above * 0.4F});
    SceneObject& clouds = addLayer(object(), "Clouds");  // far away, they move least
    struct Cloud {
        float x, y, size, rise;
    };
    for (const Cloud& cloud : {Cloud{332, 230, 1.2F, 0.9F}, {800, 180, 1.4F, 0.3F}, {1180, 250, 1, 0.65F}}) {
        const Vec2 size = Vec2{162, 66} * cloud.size * (1 + above / 400);
        // Each cloud is there twice, one screen apart, so that placeLayers can shift the layer by
        // up to a whole screen and start again without a visible jump.
        for (const float x : {cloud.x, cloud.x + Stage::drawn.x}) {
            Image& image = Skin::addImage(clouds, "world/cloud", at(x, cloud.y - above * cloud.rise), size);
            image.takesPointer = false;
            image.color.a = 0.24F;
        }
    }
    _layers.push_back({clouds, 0.06F});
}

// What lies behind the land moves less than it, what stands before it moves more.
void MapScreen::buildHills() {
    const float above = _scene.above;
    addHills("world/mountains", 236 - above * 0.5F, 220 + above * 0.5F, 0.15F);
    _skin->addBehindMap(object(), at(0, horizon).y);
    addHills("world/skyline", 290 - above * 0.25F, 140 + above * 0.25F, 0.3F);
    _balloon = Skin::addImage(object(), "world/balloon", at(500, 200), Vec2{80, 114} * (1 + above / 500)).object();
    _balloon->get<Image>()->takesPointer = false;
}

// top is given on the land's scale, so lift is taken off, and at() is given the middle of the
// picture: the plants with top 664 and height 60 come to 664 - 70 + 30 = 624. Two copies let the
// layer wrap as the clouds do.
void MapScreen::addHills(std::string_view picture, float top, float height, float speed) {
    SceneObject& layer = addLayer(object(), std::string(picture));
    for (const float x : {640, 1920}) {
        Image& part = Skin::addImage(layer, picture, at(x, top - lift + height / 2), {1280, height});
        part.takesPointer = false;
        // Only the first two parts get in, and these are the mountains because buildHills adds
        // them first. A layer added ahead of them would take the haze in their place.
        if (_hazy.size() < 2) _hazy.emplace_back(part);  // towers and plants have colours of their own
    }
    _layers.push_back({layer, speed});
}

void MapScreen::buildLand() {
    SceneObject& view = addLayer(object(), "View");
    view.place.size.x = _scene.width;
    view.add<Panel>().color.a = 0;
    _view = view.add<ScrollView>();
    _view->horizontal = true;
    _view->step = way;
    _land = view.addChild("Land");
    // As wide as all places together, 2133.3 for five, but never narrower than the window. It
    // hangs by its left edge while its children count from its middle, so half its width is taken
    // off their x.
    _land->place = {.position = {0, lift, 0},
                    .size = {std::max(placeOf(places() - 1) + margin, _scene.width), Stage::drawn.y},
                    .pivot = {0, 0.5F},
                    .anchorMin = {0, 0.5F},
                    .anchorMax = {0, 0.5F}};
    _view->content = _land;
}

// Land and road are drawn once for all worlds, each in its colours.
void MapScreen::buildRoad() {
    const int count = std::max(places(), inSight);
    const float middle = _land->place.size.x / 2;
    const auto put = [&](std::string name, float x, float y, Vec2 size, SvgValues values) {
        SceneObject& object = Skin::addObject(*_land, name, {x - middle, 360 - y}, size);
        Image& image = object.add<Image>();
        image.takesPointer = false;
        _painter->paint(image, [name, size, values] { return drawPicture(name, size, values); });
    };
    const SvgValues season = _skin->landColors();
    // A piece of land is 756 wide but the worlds stand 426.7 apart, so neighbours overlap. The
    // even places come first, then the odd ones, which lie over their neighbours on both sides.
    for (const int first : {0, 1}) {
        for (int i = first; i < count; i += 2)
            put("world/land", placeOf(i), 535, {756, 390}, season.empty() ? lookOf(i).groundColors() : season);
    }
    // The piece at -1 is centred on the land's left edge, so the road comes in from outside. One
    // unit more than the way closes the seams.
    for (int i = -1; i < count; i++) put("world/road", placeOf(i) + way / 2, 636, {way + 1, 140}, {});

    _lamps = Skin::addObject(*_land, "Lamps", {}, _land->place.size).add<Lamps>(60.0F);
    for (Ref<Image>& lamp : _halfLit) {
        lamp = Skin::addObject(*_land, "HalfLit", {}, {60, 60}).add<Image>(drawPicture("world/bulb", {60, 60}));
        lamp->takesPointer = false;
        lamp->color.a = 0.5F;
    }
    _places = Skin::addObject(*_land, "Places", {}, _land->place.size);
    if (_worldMap->isMoreToCome()) buildSite();
    _pin = Skin::addImage(*_land, "world/pin", {}, {50, 73}).object();
    _pin->get<Image>()->takesPointer = false;
}

// The road goes on there.
void MapScreen::buildArrows() {
    _strip = PlaceStrip::build(object(), places(), _scene.width / way);
    _strip->chosen.add<&MapScreen::onStrip>(*this);
    const auto add = [this](const char* name, const char* icon, float side) {
        SceneObject& arrow =
            Skin::addImage(object(), "button", {side * (_scene.width / 2 - 30), -206}, {48, 51}, {{"main", Skin::BLUE}})
                .object();
        Skin::addImage(arrow, "icon", {0, 2}, {24, 24}, {{"role", icon}});
        // onArrow tells the direction by this name.
        arrow.name = name;
        arrow.add<Button>().clicked.add<&MapScreen::onArrow>(*this);
        return Ref<SceneObject>(arrow);
    };
    _earlier = add("Earlier", "back", -1);
    _later = add("Later", "next", 1);
}

// The worlds, and where the next one is being built.
int MapScreen::places() const {
    return static_cast<int>(_worldMap->worlds().size()) + (_worldMap->isMoreToCome() ? 1 : 0);
}

// A place past the last world gets the look of the one to come: the site itself, and the land that
// lies empty where there are fewer than three places.
const WorldLook& MapScreen::lookOf(int place) const {
    const auto index = static_cast<std::size_t>(place);
    return WorldLook::of(index < _worldMap->worlds().size() ? _worldMap->worlds()[index].ID : "coming_soon");
}

// Stands one place behind the last world. It gets no button, and buildPlaces goes over the worlds
// only, so it stays untouched until the next fit.
void MapScreen::buildSite() {
    const WorldLook& look = WorldLook::of("coming_soon");
    const float x = placeOf(places() - 1) - _land->place.size.x / 2;
    SceneObject& place = Skin::addObject(*_places, std::string(look.id), {x, 0}, {400, 440});
    Image& site = Skin::addObject(place, "Landmark", {0, 5.5F}, {400, 390}).add<Image>();
    _painter->paint(site, [name = look.landmark()] { return drawPicture(name, {400, 390}, {{"stage", "inline"}}); });
    SceneObject& sign =
        Skin::addImage(place, "topper", {0, -174}, {310, 66}, {{"main", std::string(look.sign)}}).object();
    Skin::addText(sign, upperCase(look.name), {0, 1}, {250, 40}, Skin::golden(22));
}

// A place that looks as before stays.
void MapScreen::buildPlaces() {
    _isOutdated = false;
    for (int i = 0; i < static_cast<int>(_worldMap->worlds().size()); i++) {
        const std::string state = stateOf(i);
        SceneObject* old = _places->find(_worldMap->worlds()[static_cast<std::size_t>(i)].ID);
        // The tag is the state a place was built for. What changes while that stays the same, such
        // as the goals reached, has to be brought up to date by showProgress.
        if (old && old->tag == state) continue;
        SceneObject& place = buildPlace(i);
        place.tag = state;
        if (!old) continue;
        SceneObject* before = old->find("Before");  // still, since the landmark isn't drawn yet
        if (!before) before = old->find("Landmark");
        // The old landmark must have moved to the new place before the old place is destroyed, or
        // it would go with it.
        start(keepUntilDrawn(*before, place));
        old->destroy();
    }
    showProgress();
}

// What stood there is seen until the new landmark is: the land would lie empty meanwhile.
Routine MapScreen::keepUntilDrawn(Ref<SceneObject> before, Ref<SceneObject> place) {
    const Ref<SceneObject> landmark = *place->find("Landmark");
    before->name = "Before";
    before->setParent(place.get());
    before->setSiblingIndex(0);
    const auto isDrawn = [](const Image* image) { return image->picture && image->picture->isThere(); };
    co_await until([=] { return !landmark || std::ranges::all_of(landmark->getAllBelow<Image>(), isDrawn); });
    if (before) before->destroy();
}

bool MapScreen::isLocked(const WorldData& world) const {
    return !world.isOpen() && !_areAllOpen;
}

// Compares addresses, so a copy of the next world would not count as it.
bool MapScreen::isNext(const WorldData& world) const {
    return &world == _worldMap->nextOpenedWorld() && !_areAllOpen;
}

std::string MapScreen::stateOf(int index) const {
    const WorldData& world = _worldMap->worlds()[static_cast<std::size_t>(index)];
    if (&world == _worldMap->lastOpenedWorld()) return "current";
    return isNext(world) ? "next" : isLocked(world) ? "locked" : "open";
}

std::string MapScreen::goalsText() const {
    return "GOALS " + std::to_string(_achievements->completedAchievements()) + " OF " +
           std::to_string(_achievements->currentAchievements().size());
}

SceneObject& MapScreen::buildPlace(int index) {
    const WorldData& world = _worldMap->worlds()[static_cast<std::size_t>(index)];
    const WorldLook& look = WorldLook::of(world.ID);
    const bool isLocked = this->isLocked(world), isNext = this->isNext(world);
    SceneObject& place = Skin::addObject(*_places, world.ID, {placeOf(index) - _land->place.size.x / 2, 0}, {400, 440});
    if (!isLocked) {
        Landmark::build(*_painter, place, look);
    } else {
        Image& image = Skin::addObject(place, "Landmark", {0, 5.5F}, {400, 390}).add<Image>();
        // Drawn later and on another thread, so the lambda holds its own name instead of a
        // reference to look; state points to a literal, which outlives it.
        _painter->paint(image, [name = look.landmark(), state = isNext ? "url(#dusk)" : "url(#night)"] {
            return drawPicture(name, {400, 390}, {{"stage", "inline"}, {"look", state}});
        });
    }
    place.add<Button>().clicked.add<&MapScreen::onPlace>(*this);
    if (isLocked) addLock(place, isNext);
    addSign(place, index);
    if (world.Featured) {
        SceneObject& tag = Skin::addImage(place, "world/tag", {104, -128}, {120, 46}, {{"main", "#e0501c"}}).object();
        Skin::addText(tag, "OPEN DAYS", {0, 2}, {100, 30}, Skin::plain(17));
    }
    return place;
}

void MapScreen::addLock(SceneObject& place, bool isNext) {
    const float size = isNext ? 96 : 88;
    SceneObject& lock =
        Skin::addImage(place, "world/medal", {0, -12}, {size, size}, {{"main", isNext ? "#7a1a5a" : "#2a1a50"}})
            .object();
    Skin::addImage(lock, "icon", {0, 2}, {48, 48}, {{"role", "lock"}, {"main", "#ffd860"}});
    if (!isNext) return;
    _ring = Skin::addObject(lock, "Ring", {0, 1}, {size + 6, size + 6}).add<Ring>();
    _ring->width = 11;
    _ring->color = Color::hex(0x5ae060);
}

// The name, and below it what counts now: machines, goals, or what has to come first.
void MapScreen::addSign(SceneObject& place, int index) {
    const auto& worlds = _worldMap->worlds();
    const WorldData& world = worlds[static_cast<std::size_t>(index)];
    const WorldLook& look = WorldLook::of(world.ID);
    const bool isNext = this->isNext(world), isFar = isLocked(world) && !isNext;
    const std::string name = upperCase(look.name);
    const float width = 76 + 16 * static_cast<float>(name.size());
    SceneObject& sign =
        Skin::addImage(place, "topper", {0, -174}, {width, 66},
                       {{"main", isFar ? "#3a2a58" : std::string(look.sign)}, {"light", isFar ? "#5a4a70" : "#ffd24d"}})
            .object();
    TextStyle style = Skin::golden(22);
    if (isFar) style.color = style.bottom = Color::hex(0xd8ccf0);
    Skin::addText(sign, name, {0, 1}, {width - 60, 40}, style);

    std::string text = machinesText(world.Games.size());
    if (&world == _worldMap->lastOpenedWorld()) text = "PLAY " + text;
    if (isNext) {
        text = goalsText();
    } else if (isFar) {
        text = "OPENS AFTER " + std::string(WorldLook::of(worlds[static_cast<std::size_t>(index) - 1].ID).shortName);
    }
    const float length = 56 + 9.4F * static_cast<float>(text.size());
    SceneObject& pill = Skin::addImage(place, "world/pill", {0, -215}, {length, 35},
                                       {{"main", isFar    ? "#1c1238"
                                                 : isNext ? "#5a1440"
                                                          : "#0f7a30"}})
                            .object();
    TextStyle small = Skin::plain(isFar ? 14 : 15.5F);
    if (isFar) small.color = Color::hex(0xe6dcf8);
    Label& label = Skin::addText(pill, text, {0, 1}, {length - 24, 30}, small);
    if (isNext) _goals = label;
}

// The road is lit as far as the player has come.
void MapScreen::showProgress() {
    const auto& worlds = _worldMap->worlds();
    _strip->light(static_cast<int>(std::ranges::count(worlds, false, &WorldData::Locked)));
    const float middle = _land->place.size.x / 2, share = _achievements->currentAchievementsProgress() / 100;
    // Where no world is next, ring and goals were never built or went with their place.
    if (_ring) _ring->share = share;
    if (_goals) _goals->setText(goalsText());
    _lamps->places.clear();
    for (const Ref<Image>& lamp : _halfLit) lamp->object().setActive(false);
    Vec2 pin{placeOf(static_cast<int>(worlds.size()) - 1) + way * 0.4F, roadAt(way * 0.4F)};
    // Stretch i leads from world i to world i + 1, so it starts at -1 with the one before the
    // first world.
    for (int i = -1; i + 1 < static_cast<int>(worlds.size()); i++) {
        const WorldData& next = worlds[static_cast<std::size_t>(i + 1)];
        const bool isNext = this->isNext(next);
        const bool isAhead = next.Locked && !_areAllOpen;  // also where everybody may enter for a while
        // A share of 0.5 makes 3.5 pairs: three are fully lit, and the fourth, with index 3, gets
        // the half-lit lamps below.
        const int lit = isNext ? static_cast<int>(share * bulbs) : isAhead ? 0 : bulbs;
        const auto lampAt = [&](int bulb, float beside) {
            const float x = (static_cast<float>(bulb) + 0.5F) * way / bulbs;
            return Vec2{placeOf(i) + x - middle, 360 - roadAt(x) + beside};
        };
        for (int k = 0; k < lit; k++) {
            for (const float beside : {aboveRoad, belowRoad}) _lamps->places.push_back(lampAt(k, beside));
        }
        for (int k = 0; k < 2 && isNext; k++) {
            const Vec2 place = lampAt(lit, k == 0 ? aboveRoad : belowRoad);
            _halfLit[k]->object().place.position = {place.x, place.y, 0};
            // At a share of 0 nothing has begun, and at 1 all seven pairs are lit and there is no
            // eighth, so in both cases these stay hidden.
            _halfLit[k]->object().setActive(lit < bulbs && share * bulbs > static_cast<float>(lit));
        }
        // Follows the last lit pair but keeps between 158.5 and 268.2 of the 426.7 units: three
        // lit pairs give 2.5, which is raised to 2.6.
        const float x = std::clamp(static_cast<float>(lit) - 0.5F, 2.6F, 4.4F) * way / bulbs;  // between the signs
        if (isNext) pin = {placeOf(i) + x, roadAt(x)};
    }
    // Road heights run downwards from the upper edge, positions upwards from the middle, hence 360
    // - y. The 26 lifts the pin's middle above the road.
    _pin->place.position = {pin.x - middle, 360 - pin.y + 26, 0};
}

void MapScreen::onUpdate() {
    if (_isOutdated) buildPlaces();
    placeLayers(_view->offset());
    _earlier->setActive(_view->offset() > 1);
    _later->setActive(_view->offset() < _view->range() - 1);
    const auto now = static_cast<float>(world().time().now);
    _balloon->place.position.y = 160 + _scene.above * 0.5F + 8 * std::sin(now * 0.8F);
    _pin->place.scale = Vec3{1, 1, 1} * (1 + 0.04F * std::sin(now * 4));
}

// Each place has a sky of its own, into which that of the next one blends.
void MapScreen::placeLayers(float offset) {
    // The remainder lies between 0 and one screen: at an offset of 1000 the mountains, with speed
    // 0.15, stand at -150. The ten screens drop out of it; they keep the dividend positive when
    // the offset is a little below zero, where fmod would change sign and bare the layer's edge.
    for (const Layer& layer : _layers)
        layer.object->place.position.x = -std::fmod(offset * layer.speed + 10 * Stage::drawn.x, Stage::drawn.x);
    // The place in the middle of the window, with fractions: in one 1280 wide, offset 0 gives 1
    // and offset 213.3 gives 1.5, an equal mix of two skies. The upper bound keeps index + 1 on a
    // real place: with five places it is 3.999, so 3 and 4 are blended.
    const float place =
        std::clamp((offset + _scene.width / 2 - margin) / way, 0.0F, static_cast<float>(places()) - 1.001F);
    const int index = static_cast<int>(place);
    const WorldLook &from = lookOf(index), &to = lookOf(index + 1);
    _strip->show(place);
    for (int i = 0; i < 3; i++) {
        _sky->colors[i] = lerp(Color::hex(from.sky[i]), Color::hex(to.sky[i]), place - static_cast<float>(index));
    }
    const Color haze = lerp(_sky->colors[1], _sky->colors[2], 0.35F);
    for (const Ref<Graphic>& each : _hazy) each->color = haze;
}

void MapScreen::lookAtPlayer(float seconds) {
    _looksAt = _worldMap->lastOpenedWorld() ? _worldMap->lastOpenedWorld()->ID : "";
    lookAt(_looksAt, seconds);
}

Tween MapScreen::lookAt(std::string_view worldId, float seconds) {
    return lookAt(worldId.empty() ? 0 : _worldMap->indexOf(worldId), seconds);
}

// In the middle of three; where only two are seen, the next one is on its right.
Tween MapScreen::lookAt(int place, float seconds) {
    const float before = _scene.width < Stage::drawn.x ? 0 : way;
    // A place's share of the land begins at placeOf(place) - way / 2. In a window 1280 wide, world
    // 2 gives 853.3 - 426.7 = 426.7, which brings its middle from 1066.7 to 640.
    return _view->scrollTo(placeOf(place) - way / 2 - before, seconds);
}

// The guard may outlive the screen, so it holds a Ref and does nothing once the map is gone.
// _areAllOpen is a flag and not a count: the first guard released ends it for all.
Guard MapScreen::showAllOpen() {
    _areAllOpen = _isOutdated = true;
    return Guard([map = Ref<MapScreen>(*this)] {
        if (!map) return;
        map->_areAllOpen = false;
        map->_isOutdated = true;
        map->lookAtPlayer(0.5F);
    });
}

void MapScreen::onArrow(Button& arrow) {
    _view->scrollTo(_view->offset() + (arrow.object().name == "Later" ? way : -way), 0.25F);
}

void MapScreen::onStrip(float place) {
    lookAt(static_cast<int>(std::lround(place)), 0.25F);
}

void MapScreen::onPlace(Button& place) {
    const WorldData* world = _worldMap->getWorldData(place.object().name);
    // Asks the world itself and not isLocked: while showAllOpen makes every world look open, one
    // that isn't still brings up the popup.
    if (world->isOpen()) {
        _navigation->goTo(NavigationState::World, world->ID);
    } else {
        _showTargetPopupSignal->dispatch({world->ID});
    }
}

}  // namespace pyxa
