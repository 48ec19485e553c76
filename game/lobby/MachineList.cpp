/*
 * Shows the machines of all worlds in one scrolling list, a page for each world and, if favourites
 * are open, theirs before them. buildList makes the bare dialog and the controller fills it:
 * buildPages only reserves a height for each page, and onUpdate paints a page once it nears the
 * view. The rail has a stop for each page, so _pages and _stops share their indices and are built
 * in this order. Cells report through chosen and marked, upon which the controller enters a
 * machine, tells a locked world's goals or changes the favourites.
 */
#include "game/lobby/MachineList.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/lobby/JackpotPlate.h"
#include "game/lobby/MachineFace.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldParts.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Shapes.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

constexpr float pageWidth = 1036, gap = 11, head = 91, foot = 24, betweenPages = 16;
constexpr float longPress = 1.5F, jackpotsTurn = 5;  // seconds
constexpr int inRow = 6, favoritesInRow = 4;
constexpr float stopGap = 71.2F;

// Rounds up, but gives at least one row: 13 machines in 6 columns make (13 + 5) / 6 = 3, and none
// at all still make 1.
int rowsOf(std::size_t machines, int columns) {
    return std::max(1, (static_cast<int>(machines) + columns - 1) / columns);
}

// From the upper to the lower edge of any window.
SceneObject& fillHeight(SceneObject& part) {
    part.place.anchorMin.y = 0;
    part.place.anchorMax.y = 1;
    part.place.size.y = 0;
    return part;
}

void buildList(SceneObject& dialog) {
    auto& list = dialog.add<WorldsNavigationWidget>();
    auto& panel = *Skin::addShroud(dialog).get<Panel>();
    panel.color = Color::hex(0x5a1ca8);
    panel.bottom = Color::hex(0x5a40a0);
    SceneObject& view = fillHeight(Skin::addObject(dialog, "View", {44, 0}, {pageWidth + 28, 0}));
    view.add<Panel>().color.a = 0;
    list.View = view.add<ScrollView>();
    list.Pages = view.addChild("Pages");
    // The pages hang from the middle of the upper edge. The height of 720 holds only until
    // stackPages sets the true one.
    list.Pages->place = {.size = {pageWidth, 720}, .pivot = {0.5F, 1}, .anchorMin = {0.5F, 1}, .anchorMax = {0.5F, 1}};
    list.View->content = list.Pages;
    list.Rail = fillHeight(Skin::addImage(dialog, "world/rail", {-566, 0}, {84, 720}).object());
    list.CloseButton = Skin::addIconButton(dialog, "close", {602, -40}, 56, Skin::RED);
    list.CloseButton->object().place.anchorMin = list.CloseButton->object().place.anchorMax = {0.5F, 1};
    list.CloseButton->object().getOrAdd<Button>().answersEscape = true;
}

// Drawn anew, they would leave the whole page dark for a moment.
void keepFaces(SceneObject& before, SceneObject& page) {
    // Moves the windows of the old page to the new cells of the same machines, found by the id
    // that addCell gives them as name. This has to happen before the old page is destroyed. A
    // machine without an old cell keeps its new window. Index 0 puts the window behind the frame
    // and the heart, where addCell had its own.
    for (MachineCell* cell : page.getAllBelow<MachineCell>()) {
        SceneObject* same = before.find(cell->SlotId);
        if (!same) continue;
        cell->object().find("Window")->destroy();
        SceneObject& face = *same->find("Window");
        face.setParent(&cell->object());
        face.setSiblingIndex(0);
    }
}

}  // namespace

// Lays its parts over the window that addCell has put in first, so their order matters. _lock is
// set only in a locked cell and _heart only if canBeMarked, which is why showMark and onUpdate ask
// for the heart before they use it.
void MachineCell::build(const SlotData& slot, bool isLocked, bool canBeMarked) {
    const Vec2 size = object().rectSize();
    if (isLocked) {
        SceneObject& shade = Skin::addObject(object(), "Shade", {0, 14.5F}, size - Vec2{10, 39});
        shade.add<Panel>().color = {0.07F, 0.03F, 0.2F, 0.72F};
        _lock = Skin::addImage(shade, "icon", {}, {34, 34}, {{"role", "lock"}, {"main", "#ffd860"}}).object();
    }
    Skin::addImage(object(), "world/cell", {}, size,
                   {{"main", isLocked ? "#2a1a50" : SlotThinConfigAsset::mainOf(*findTitle(SlotId))}});
    TextStyle name = Skin::plain(14.5F);
    name.outline = 1.5F;  // some machines are as light as sand
    name.outlineColor = Color::hex(0x2b0d05);
    _name = Skin::addText(object(), slot.Name, {0, 22 - size.y / 2}, {size.x - 16, 22}, name);
    _name->shrinksTo = 11;
    addRibbon(object(), slot, {26 - size.x / 2, size.y / 2 - 20}, 62);
    object().add<Button>().clicked.add<&MachineCell::onClicked>(*this);
    if (!canBeMarked) return;
    _heart = Skin::addObject(object(), "Heart", {size.x / 2 - 15, size.y / 2 - 16}, {32, 32});
    _heart->add<Image>();
    _heart->add<Button>().clicked.add<&MachineCell::onHeart>(*this);
}

void MachineCell::showMark(bool isFavorite) {
    if (!_heart) return;
    const SvgValues marked{{"main", "#f01860"}, {"edge", "#8a0838"}, {"ground", "#fff0f6"}};
    _heart->get<Image>()->setPicture(drawPicture("world/heart", {32, 32}, isFavorite ? marked : SvgValues{}));
    // The first call after build only records the mark. Later ones animate the heart only if the
    // mark has changed, as onFavoritesChanged calls this for the cells of other machines, too.
    const bool isNew = _isFavorite && *_isFavorite != isFavorite;
    _isFavorite = isFavorite;
    if (isNew) _heart->getOrAdd<ClipPlayer>().play(isFavorite ? "cheer" : "shake", false);
}

// Puts the greatest jackpot where the name stands, and onUpdate lets the two take turns. For a
// machine without one, _jackpot stays empty and the name stays in sight.
void MachineCell::showJackpot(ScalingProgressivesSubsystem& service, const ISlotServiceCommon& player,
                              std::int64_t leastBet) {
    const Rules rules(*findTitle(SlotId));
    const auto jackpot = greatestJackpot(rules);
    if (!jackpot) return;
    const Vec2 size = object().rectSize();
    _jackpot = Skin::addText(object(), "", {0, 22 - size.y / 2}, {size.x - 16, 24}, Skin::golden(17));
    _jackpot->shrinksTo = 9;
    object().add<JackpotPlate>(*_jackpot, service, *jackpot, player, leastBet);
}

// Swings the lock ten times in two seconds, less and less far. At t = 0.025, a quarter of the
// first swing, the sine is 1 and the angle 10 * 0.975 = 9.75 degrees; at t = 1 the lock hangs
// straight again. Needs a cell that was built as locked.
Tween MachineCell::rattle() {
    constexpr float swing = 10, swings = 10, time = 2;  // degrees, seconds
    const auto hang = [this](float t) {
        _lock->place.rotation.z = swing * (1 - t) * std::sin(t * swings * 2 * std::numbers::pi_v<float>);
    };
    return world().tweens().animate(time, hang).ease(Ease::Linear).with(*_lock);
}

void MachineCell::onUpdate() {
    if (_jackpot) {
        // The cells go by the same clock and so turn together: at 12 seconds the remainder of 10
        // is 2 and jackpots show, at 17 it is 7 and names do.
        const bool isJackpotsTurn = std::fmod(world().time().unscaledNow, 2 * jackpotsTurn) < jackpotsTurn;
        _jackpot->object().setActive(isJackpotsTurn);
        _name->object().setActive(!isJackpotsTurn);
    }
    const bool isHeld = _heart && object().get<Button>()->isHeld();
    if (!isHeld) _held = 0;
    if (!isHeld) return;
    const Vec2 place = Stage::current().toScreen(object());
    // A new press begins: it notes where the cell stands on the screen and forgets an earlier long
    // press whose release brought no click.
    if (_held == 0) {
        _isMarkedByHolding = false;
        _pressedAt = place;
    }
    _held += world().time().unscaledDelta;
    // Marks once a press, after 1.5 seconds, and not while the cell is more than 1 away from where
    // the press began, as when the list is scrolled under the finger.
    if (_isMarkedByHolding || _held < longPress || (place - _pressedAt).length() > 1) return;
    _isMarkedByHolding = true;
    marked(*this);
}

// The end of a long press is no choice.
void MachineCell::onClicked(Button&) {
    if (!std::exchange(_isMarkedByHolding, false)) chosen(*this);
}

void WorldsNavigationController::onCreated() {
    buildPages();
    buildRail();
    widget().CloseButton->OnClick.add<&WorldsNavigationController::close>(*this);
    _updateFavoritesSignal->addListener<&WorldsNavigationController::onFavoritesChanged>(*this);
    _mapInitializedSignal->addListener<&WorldsNavigationController::onMapInitialized>(*this);
}

void WorldsNavigationController::buildPages() {
    // The favourites' page has no world id and stands at the front, where onChosen and
    // onFavoritesChanged look for it.
    if (_favorites->isOpen()) _pages.push_back(buildPage(nullptr));
    for (const WorldData& world : _worldMap->worlds()) _pages.push_back(buildPage(&world));
    stackPages();
}

WorldsNavigationController::Page WorldsNavigationController::buildPage(const WorldData* world) {
    const int rows = world ? rowsOf(world->Games.size(), inRow) : rowsOf(favoritePlaces(), favoritesInRow);
    const float height = head + static_cast<float>(rows) * (MachineCell::size.y + gap) + foot;
    SceneObject& page = widget().Pages->addChild(world ? world->ID : "Favorites");
    page.place = {.size = {pageWidth, height}, .pivot = {0.5F, 1}, .anchorMin = {0.5F, 1}, .anchorMax = {0.5F, 1}};
    return {world ? world->ID : "", page, 0, height};
}

// A free one follows them while there is room.
std::size_t WorldsNavigationController::favoritePlaces() const {
    return _favorites->favoriteSlots().size() + (_favorites->hasFreeSlots() ? 1 : 0);
}

void WorldsNavigationController::stackPages() {
    // Pages 400 and 300 high get the tops 16 and 432, and the whole becomes 748 high. Has to run
    // again whenever the height of a page changes.
    float top = betweenPages;
    for (Page& page : _pages) {
        page.top = top;
        page.object->place.position.y = -top;
        top += page.height + betweenPages;
    }
    widget().Pages->place.size.y = top;
}

void WorldsNavigationController::onUpdate() {
    const float offset = widget().View->offset(), height = widget().View->object().rectSize().y;
    bool hasPainted = false;  // for which a frame has time once
    for (std::size_t i = 0; i < _pages.size(); i++) {
        Page& page = _pages[i];
        const bool isSeen = page.top < offset + height + 100 && page.top + page.height > offset - 100;
        page.object->setActive(isSeen);
        // The exchange stands last, so that only a page that needs paint uses up the frame's turn.
        // Further ones wait for the next frame.
        if (isSeen && !page.isPainted && !std::exchange(hasPainted, true)) paint(page);
        const bool isInFront = offset + 240 >= page.top && offset + 240 < page.top + page.height + 16;
        // Each frame covers a quarter of what is left: a growing stop goes from 1 to 1.1, then to
        // 1.175, towards 1.4.
        const float scale = std::lerp(_stops[i]->place.scale.x, isInFront ? 1.4F : 1, 0.25F);
        _stops[i]->place.scale = {scale, scale, 1};
    }
}

void WorldsNavigationController::paint(Page& page) {
    page.isPainted = true;
    if (page.worldId.empty()) return paintFavorites(page);
    const WorldData& world = *_worldMap->getWorldData(page.worldId);
    const WorldLook& look = WorldLook::of(world.ID);
    SceneObject& object = *page.object;
    addPicture(object, "page", {{"main", world.isOpen() ? std::string(look.sign) : "#3a2a6a"}}).takesPointer = false;
    const float top = page.height / 2;
    Skin::addText(object, upperCase(look.name), {-192, top - 42}, {500, 50}, Skin::golden(30, TextStyle::Align::Left));
    Skin::addText(object, world.isOpen() ? machinesText(world.Games.size()) : "LOCKED", {214, top - 42}, {220, 30},
                  Skin::plain(16, 0xffe9b0, TextStyle::Align::Right));
    // Named after the world, since onVisit learns from the name which one is meant.
    SceneObject& visit = Skin::addObject(object, world.ID, {400, top - 42}, {116, 56});
    Skin::paintButton(visit, world.isOpen() ? "VISIT" : "GOALS", world.isOpen() ? Skin::GREEN : Skin::VIOLET);
    visit.add<Button>().clicked.add<&WorldsNavigationController::onVisit>(*this);
    for (std::size_t i = 0; i < world.Games.size(); i++) {
        const auto column = static_cast<float>(i % inRow), row = static_cast<float>(i / inRow);
        // Columns run from -2.5 to 2.5 about the middle: i = 8 is column 2 of row 1, half a step
        // to the left and one and a half steps below the head.
        const Vec2 at{(column - (inRow - 1) / 2.0F) * (MachineCell::size.x + gap),
                      top - head - (row + 0.5F) * (MachineCell::size.y + gap)};
        addCell(object, world.Games[i].ID, at, MachineCell::size);
    }
}

void WorldsNavigationController::paintFavorites(Page& page) {
    SceneObject& object = *page.object;
    addPicture(object, "page", {{"main", "#c01858"}}).takesPointer = false;
    const float top = page.height / 2;
    Skin::addText(object, "MY FAVORITES", {-192, top - 42}, {500, 50}, Skin::golden(30, TextStyle::Align::Left));
    TextStyle count = Skin::plain(16, 0xffe9b0, TextStyle::Align::Right);
    const auto& favorites = _favorites->favoriteSlots();
    Skin::addText(object,
                  std::to_string(_favorites->count()) + " OF " + std::to_string(FavoritesSubsystem::MAX_SLOTS_COUNT),
                  {332, top - 42}, {220, 30}, count);
    for (std::size_t i = 0; i < favoritePlaces(); i++) {
        const auto column = static_cast<float>(i % favoritesInRow), row = static_cast<float>(i / favoritesInRow);
        const Vec2 at{(column - 1.5F) * (MachineCell::favoriteSize.x + gap),
                      top - head - (row + 0.5F) * (MachineCell::size.y + gap)};
        if (i < favorites.size()) {
            addCell(object, favorites[i], at, MachineCell::favoriteSize);
            continue;
        }
        SceneObject& free = Skin::addObject(object, "Free", at, MachineCell::favoriteSize);
        addPicture(free, "world/prize", {{"main", "#5a1448"}});
        free.add<Button>().clicked.add<&WorldsNavigationController::onFree>(*this);
        Skin::addImage(free, "world/heart", {0, 16}, {56, 56});
        Skin::addText(free, "HOLD A MACHINE TO ADD IT", {0, -44}, {220, 20}, Skin::plain(12));
    }
}

MachineCell& WorldsNavigationController::addCell(SceneObject& page, const std::string& slotId, Vec2 at, Vec2 size) {
    const WorldData* world = _worldMap->getSlotWorld(slotId);
    const bool isLocked = !world;
    SceneObject& object = Skin::addObject(page, slotId, at, size);
    SceneObject& window = Skin::addObject(object, "Window", {0, 14.5F}, size - Vec2{10, 39});
    addMachineFace(*_painter, window, slotId);
    auto& cell = object.add<MachineCell>(slotId);
    // build has to come before the other two: showMark does nothing without the heart, and the
    // jackpot takes turns with the name.
    cell.build(*_worldMap->getSlot(slotId), isLocked, _favorites->isOpen() && !isLocked);
    cell.showMark(_favorites->isFavorite(slotId));
    if (!isLocked && _benefits->SlotProgressives) cell.showJackpot(*_jackpots, *_slotService, world->MinBet);
    cell.chosen.add<&WorldsNavigationController::onChosen>(*this);
    cell.marked.add<&WorldsNavigationController::onMarked>(*this);
    return cell;
}

void WorldsNavigationController::buildRail() {
    for (std::size_t i = 0; i < _pages.size(); i++) {
        const WorldData* world = _worldMap->getWorldData(_pages[i].worldId);
        // Ten stops reach from 320 down to 320 - 9 * 71.2 = -320.8. Fewer begin one step lower, so
        // nine run from 248.8 to the same end.
        const float y = 320 - stopGap * static_cast<float>(i + (_pages.size() < 10 ? 1 : 0));
        SceneObject& stop = Skin::addImage(*widget().Rail, "world/medal", {0, y}, {58, 60},
                                           {{"main", !world             ? "#ffe0ee"
                                                     : !world->isOpen() ? "#241848"
                                                                        : "#3a7ad8"}})
                                .object();
        // onStop reads this number back as the index of the page.
        stop.name = std::to_string(i);
        if (!world) {
            Skin::addImage(stop, "symbol", {0, 1}, {34, 34}, {{"role", "heart"}, {"main", "#ff2a70"}});
        } else {
            const bool isNext = world == _worldMap->nextOpenedWorld();
            Skin::addImage(stop, WorldLook::of(world->ID).landmark(), {0, 2}, {38, 37},
                           {{"look", world->isOpen() ? "none"
                                     : isNext        ? "url(#dusk)"
                                                     : "url(#night)"}});
            if (!world->isOpen())
                Skin::addImage(stop, "icon", {18, -18}, {18, 18}, {{"role", "lock"}, {"main", "#ffd860"}});
        }
        stop.add<Button>().clicked.add<&WorldsNavigationController::onStop>(*this);
        _stops.emplace_back(stop);
    }
}

void WorldsNavigationController::onStop(Button& stop) {
    // Leaves 20 above the page. Where the list can scroll that far, the line that onUpdate tests
    // then lies 220 below the page's top.
    widget().View->scrollTo(_pages[static_cast<std::size_t>(std::stoi(stop.object().name))].top - 20, 0.35F);
}

void WorldsNavigationController::onChosen(MachineCell& cell) {
    const WorldData* world = _worldMap->getSlotWorld(cell.SlotId);
    const bool isFavorite = _pages.front().worldId.empty() && cell.object().parent() == _pages.front().object.get();
    if (_analytics && isFavorite && cell.SlotId != _navigation->place().DestinationId)
        _analytics->postClickTrackEvent("favorite_slots_feature_" + cell.SlotId);
    if (world) return enter(world->ID, cell.SlotId);
    // getSlotWorld gave no world, so the one whose goals to tell is sought among the machines of
    // all worlds. The first that has the machine counts; if none has, nothing happens.
    for (const WorldData& each : _worldMap->worlds()) {
        if (std::ranges::find(each.Games, cell.SlotId, &SlotData::ID) == each.Games.end()) continue;
        start(showGoals(cell, each.ID));
        return;
    }
}

// The lock holds; what opens it stands among the goals.
Routine WorldsNavigationController::showGoals(Ref<MachineCell> cell, std::string worldId) {
    // Held until this routine ends, thus while the lock swings. The goals are started, not
    // awaited, or the screen would stay locked for as long as they are open.
    const Guard screen = _guards->lockScreen(false);
    playSound("lock_shake");
    co_await cell->rattle();
    start(tellGoals(worldId));
}

// The list stays in sight behind them. Whoever presses Escape twice doesn't mean to close it, too.
Routine WorldsNavigationController::tellGoals(std::string worldId) {
    using enum WidgetDisplayOptions;
    const auto goals = _uiManager->present(
        WidgetName::TargetPopup, Additive | Animated,
        TargetPopupWidgetData{
            .WorldId = std::move(worldId), .Trigger = "click_on_promotion_area", .Source = "Dynamic_popup"});
    co_await goals;
    // The list takes no input from here until the goals are dismissed. The two calls belong
    // together: without the second it would stay that way.
    widget().setInteractable(false);
    co_await waitForWidgetDismissed(goals->result());
    widget().setInteractable(true);
}

void WorldsNavigationController::onFree(Button&) {
    _needShowTooltipSignal->dispatch(FavoriteTooltipType::AddSlotHint);
}

void WorldsNavigationController::onMarked(MachineCell& cell) {
    // Read before the change, which would turn the answer round. With no slot free, a new
    // favourite brings no sound, but add is called all the same.
    const bool wasFavorite = _favorites->isFavorite(cell.SlotId);
    if (wasFavorite || _favorites->hasFreeSlots()) playSound(wasFavorite ? "window_close" : "coin");
    wasFavorite ? _favorites->remove(cell.SlotId) : _favorites->add(cell.SlotId);
}

// Their own page is built anew, and the others move as far as it has grown. What the player sees stays where it is.
void WorldsNavigationController::onFavoritesChanged() {
    for (MachineCell* cell : widget().Pages->getAllBelow<MachineCell>(true)) {
        cell->showMark(_favorites->isFavorite(cell->SlotId));
    }
    const float offset = widget().View->offset();
    const Page before = std::exchange(_pages.front(), buildPage(nullptr));
    // Painted here rather than in onUpdate, so that the new cells exist while the old windows can
    // still be moved to them. A page out of sight waits for onUpdate.
    if (before.isPainted && before.object->active()) {
        paint(_pages.front());
        keepFaces(*before.object, *_pages.front().object);
    }
    before.object->destroy();
    stackPages();
    // Past the middle of the old page, the offset moves by its growth: when one row becomes two,
    // by a cell's height and 11. Nearer the top it stays as it was.
    const bool isAbove = offset > before.height / 2;
    widget().View->scrollTo(offset + (isAbove ? _pages.front().height - before.height : 0), 0);
}

// A world has opened behind the list, by a game that was still played. It may have brought favourites.
void WorldsNavigationController::onMapInitialized() {
    for (const Page& page : std::exchange(_pages, {})) page.object->destroy();
    for (const Ref<SceneObject>& stop : std::exchange(_stops, {})) stop->destroy();
    buildPages();
    buildRail();
}

void WorldsNavigationController::onVisit(Button& button) {
    const WorldData* world = _worldMap->getWorldData(button.object().name);
    world->isOpen() ? enter(world->ID, "") : void(start(tellGoals(world->ID)));
}

// Both ids are taken by value, as they may come from a cell of the list, which is closed first. An
// empty slotId leads to the world itself, any other to the machine.
void WorldsNavigationController::enter(std::string worldId, std::string slotId) {
    close();
    constexpr auto trigger = NavigationTrigger::WorldsNavigation;
    if (slotId.empty()) {
        _navigation->goTo(NavigationState::World, std::move(worldId), trigger);
    } else {
        _navigation->visit(std::move(worldId), std::move(slotId), trigger);
    }
}

void registerMachineList(WidgetPrefabs& widgets) {
    widgets.add<WorldsNavigationController>(enumName(WidgetName::DialogWorldsNavigation), buildList);
}

}  // namespace pyxa
