/*
 * Moves the player between places and keeps the way there as a stack, _path, whose last stop is
 * where the player is or is heading. goTo() lets travel() cut the stack, build and load the new
 * screen and arrive, and looks for a refuge when that fails. _isThere tells whether the last stop
 * has been entered, so that leave() goes only to such a screen. Each move takes a number from
 * _moves and gives up when it finds another one there after a wait.
 */
#include "game/navigation/Navigation.h"

#include <algorithm>

#include "core/operations/WaitUntil.h"
#include "core/ui/UISubsystem.h"
#include "engine/run/Run.h"
#include "engine/ui/Image.h"
#include "engine/ui/Stage.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Question.h"

namespace pyxa {
namespace {

using enum NavigationState;

// For all that a screen loads. A machine's dress alone may take 10 of them.
constexpr double longestLoading = 20;  // seconds
constexpr float longestStill = 0.8F;   // who waits longer sees what loads
constexpr float dissolving = 0.25F;
constexpr const char* onTheWay = "On the way";
constexpr const char* closedPlace = "This place is closed at the moment. Please come back a little later.";

bool isSame(const WorldNavigationMoveArgs& a, const WorldNavigationMoveArgs& b) {
    return a.Destination == b.Destination && a.DestinationId == b.DestinationId;
}

std::string nameOf(const WorldNavigationMoveArgs& place) {
    const std::string kind(enumName(place.Destination));
    return place.DestinationId.empty() ? kind : kind + "_" + place.DestinationId;
}

// Nothing behind it has to be drawn.
struct Still : Image {
    using Image::Image;
    bool isOpaque() const override { return true; }
};

// Dialogs that close just then are in the last frame. Fading before it, they would darken it and light up once more.
void hideClosing(const SceneObject& dialogs) {
    for (const Widget* widget : dialogs.getAllBelow<Widget>()) {
        if (!widget->isDismissed()) continue;
        for (const auto& part : widget->object().children()) part->getOrAdd<CanvasGroup>().alpha = 0;
    }
}

// What the player saw last. It stands before the change of screens and dissolves when the next one is there.
Guard keepLastFrame(UISubsystem& uiManager) {
    if (!Run::current().isWatched) return {};
    SceneObject& map = uiManager.getLayer("UI/Map").object();
    SceneObject& frame = map.addChild("LastFrame");
    frame.place.anchorMin = {0, 0};
    frame.place.anchorMax = {1, 1};
    frame.add<Still>(Run::current().picture());
    hideClosing(*map.parent());
    auto& group = frame.add<CanvasGroup>();
    // Runs when travel() ends, well or not. Input passes through the old picture as soon as it
    // begins to fade, and the check covers a picture that is already gone.
    return Guard([shown = Ref<CanvasGroup>(group)] {
        if (!shown) return;
        CanvasGroup& old = *shown;
        old.blocksInput = false;
        old.world().tweens().animate(dissolving, [&old](float t) { old.alpha = 1 - t; }).with(old).onComplete([&old] {
            old.object().destroy();
        });
    });
}

}  // namespace

std::shared_ptr<Operation<>> Navigation::goTo(NavigationState kind, std::string id, NavigationTrigger trigger) {
    _trigger = trigger;
    const WorldNavigationMoveArgs to{kind, std::move(id)}, map{Map, ""}, from = place();
    const auto way = travel(to);
    // Read after travel() has taken its number. If it differs once the move has failed, a later
    // move decides where the player stands, and no refuge is sought.
    const int move = _moves;
    co_await way;
    if (!way->isError()) co_return Success{};
    if (move != _moves) co_return Failure{way->error()};

    bool isBack = false;
    // First where the player came from, then the map. When a world fails to load from the map, the
    // map is still in _path, so travel() drops the world and enters the map without loading it.
    for (const auto& refuge : {from, map}) {
        if (isBack || isSame(refuge, to) || !_screens.contains(refuge.Destination)) continue;
        const auto back = travel(refuge);
        co_await back;
        isBack = !back->isError();
    }
    if (isBack) {
        _showAlertSignal->dispatch(
            {.Message = to.Destination == Slot ? SORRY : closedPlace, .PositiveButtonText = "CLOSE"});
    } else if (_rebootSignal) {  // there is nowhere to stand
        co_await ask(*_uiManager, {.Message = closedPlace, .PositiveButtonText = "TRY AGAIN"});
        _rebootSignal->dispatch();
    }
    co_return Failure{way->error()};
}

std::shared_ptr<Operation<>> Navigation::visit(std::string worldId, std::string slotId, NavigationTrigger trigger) {
    if (_isThere && isSame({Slot, slotId}, place())) co_return Success{};
    // Held over both moves, or popups could open in the world that the player only passes through.
    const Guard popups = _guards->holdPopups(onTheWay);
    const auto arrival = goTo(World, std::move(worldId), trigger);
    co_await arrival;
    if (arrival->isError()) co_return Failure{arrival->error()};
    const auto entry = goTo(Slot, std::move(slotId), trigger);
    co_await entry;
    if (entry->isError()) co_return Failure{entry->error()};
    co_return Success{};
}

std::shared_ptr<Operation<>> Navigation::goBack() {
    if (_path.size() < 2) return goTo(Map);
    // This stop is still in _path, so travel() returns to it without loading. The reference points
    // into _path, but goTo() gets its own copy of the id.
    const WorldNavigationMoveArgs& behind = _path[_path.size() - 2].place;
    return goTo(behind.Destination, behind.DestinationId);
}

void Navigation::leaveAll() {
    // A move still on its way finds its number outdated after its next wait and gives up.
    _moves++;
    closeFrom(0);
}

WorldNavigationMoveArgs Navigation::place() const {
    return _path.empty() ? WorldNavigationMoveArgs() : _path.back().place;
}

// A later move takes the place of one that is still on its way.
std::shared_ptr<Operation<>> Navigation::travel(WorldNavigationMoveArgs to) {
    const int move = ++_moves;
    if (_isThere && isSame(to, place())) co_return Success{};
    const Guard lastFrame = keepLastFrame(*_layers);
    // The last stop was never entered, so its load may be unfinished. Left in _path, it would be
    // found below and entered as it is.
    if (!_isThere && !_path.empty()) closeFrom(_path.size() - 1);
    const auto stop = std::ranges::find_if(_path, [&](const Stop& each) { return isSame(each.place, to); });
    if (stop != _path.end()) {  // the player came through it
        // The stop itself stays. With map, world and machine in _path, a move to the world finds
        // index 1 and closes from 2, the machine alone. No start of a move is signalled on this
        // way, only its finish.
        closeFrom(static_cast<std::size_t>(stop - _path.begin()) + 1);
        arrive();
        co_return Success{};
    }

    if (_isThere) _music->pauseMusic(true);  // or the map's would be heard on the way to a machine
    // The order of the enumerators says what lies inside what. Stops with a smaller Destination
    // stay below the new one; the first that is equal or greater closes with all above it, so one
    // world replaces another.
    const auto notOutside = [&](const Stop& each) { return each.place.Destination >= to.Destination; };
    closeFrom(static_cast<std::size_t>(std::ranges::find_if(_path, notOutside) - _path.begin()));
    // Still true only if nothing was closed: the current screen then stays in _path, asleep, until
    // the player comes back.
    if (_isThere) hide();
    _navigationMoveStartedSignal->dispatch(to);
    Screen& screen = build(to);
    const Guard lock = _guards->lockScreen(screen.title().empty());
    Guard popups = _guards->holdPopups(onTheWay);  // arriving would close them
    const Guard loading = showLoading(screen);
    co_await endOfFrame();  // whoever sent the player there has finished by then
    // A later move destroys this screen, so the reference may be used only while the numbers are
    // equal. The same holds after the next wait.
    if (move == _moves) {
        const auto loaded = load(screen);
        const auto isComplete = [&] {  // what is there already gets ready while the rest is on its way
            // The number comes first, so that a destroyed screen isn't asked whether it is ready.
            return move != _moves || loaded->isError() ||
                   (Stage::current().isReady(screen.object()) && loaded->isDone());
        };
        if (!isComplete()) co_await WaitUntilWithTimeout(isComplete, longestLoading);
        // Only an unfinished load fails here. If the time ran out while the stage was still
        // getting ready, the player arrives all the same.
        if (move == _moves && !loaded->isDone()) co_return Failure{nameOf(to) + " takes too long to load"};
        if (move == _moves && loaded->isError()) co_return Failure{loaded->error()};
    }
    if (move != _moves) co_return Failure{"The player went elsewhere"};
    popups.release();
    arrive();
    co_return Success{};
}

// What a screen throws is its own failure.
std::shared_ptr<Operation<>> Navigation::load(Screen& screen) {
    const auto loaded = screen.load();
    co_await loaded;
    if (loaded->isError()) co_return Failure{loaded->error()};
    co_return Success{};
}

Guard Navigation::showLoading(const Screen& screen) {
    if (screen.title().empty()) return {};
    const LoadingScreenData data{.State = screen.Loading, .Title = screen.title()};
    // A load that takes 0.5 seconds stops the routine before its 0.8 are over, so no loading
    // screen appears. The state is the screen's own, to which a machine's download reports its
    // progress.
    return Guard([state = data.State, coming = start(showLoading(data))]() mutable {
        coming.stop();
        state->complete();
    });
}

Routine Navigation::showLoading(LoadingScreenData data) {
    co_await seconds(longestStill);
    using enum WidgetDisplayOptions;
    _uiManager->present(WidgetName::WorldLoadingScreen, Additive | Animated, data);  // once its title is drawn
}

Screen& Navigation::build(const WorldNavigationMoveArgs& place) {
    const auto screenClass = _screens.find(place.Destination);
    if (screenClass == _screens.end()) throw std::logic_error("There is no screen for " + nameOf(place));
    SceneObject& object = world().addRoot(nameOf(place));
    Screen& screen = screenClass->second(object);
    // Set before the injection, since a screen may need its id while it is constructed, as a
    // machine does to find its title.
    screen._id = place.DestinationId;
    _path.push_back({place, screen});
    // The new stop is last now but not entered, so closing it must not call leave().
    _isThere = false;
    _injector->inject(screen);
    _fitted = Stage::current().size;
    fit(screen);
    return screen;
}

void Navigation::fit(Screen& screen) {
    screen.object().place.size = Stage::current().size;
    screen.fit();
}

void Navigation::onUpdate() {
    const Vec2 size = Stage::current().size;
    if (std::exchange(_fitted, size) == size) return;
    // Sleeping screens are fitted too, because arrive() doesn't do it when the player returns to
    // them.
    for (const Stop& stop : _path) {
        if (stop.screen) fit(*stop.screen);
    }
}

void Navigation::closeFrom(std::size_t first) {
    while (_path.size() > first) {
        // Copied, as the stop is popped before its object is destroyed. Only the last stop can
        // have been entered, so the flag is cleared with the first one closed.
        const Ref<Screen> screen = _path.back().screen;
        if (std::exchange(_isThere, false) && screen) screen->leave();
        _path.pop_back();
        if (screen) screen->object().destroy();
    }
}

void Navigation::hide() {
    _path.back().screen->leave();
    _path.back().screen->object().setActive(false);
    _isThere = false;
}

void Navigation::arrive() {
    Screen& screen = *_path.back().screen;
    screen.object().setActive(true);
    _music->pauseMusic(false);  // before the screen says what is heard there
    screen.enter();
    // Set before the signal, so that listeners find the player there.
    _isThere = true;
    _navigationMoveFinishedSignal->dispatch(_path.back().place);
    if (!std::exchange(_hasArrived, true)) _playerArrivedSignal->dispatch();
}

}  // namespace pyxa
