/*
 * Decides when something may come up by itself, and holds back the rest meanwhile. Holds are
 * Guards or shared turns that undo themselves when dropped. Two lockers are kept apart: _popups
 * for whoever is telling something, _own for what belongs to the player. Waiting routines poll
 * these together with the state of play, dialogs and rewards, and take their turn as soon as the
 * checks pass. The hour at which an interruption came is kept in the stats, where it orders the
 * next choice.
 */
#include "game/ui/Guards.h"

#include "app/session/IStatsService.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/ShellSignals.h"
#include "app/session/StatsKeys.h"
#include "core/audio/IMusicService.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/UISubsystem.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/ui/Rewards.h"
#include "game/ui/Told.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr double breath = 1.5;        // seconds in which the player looks round before something comes by itself
constexpr double beforeOffers = 240;  // seconds of a visit; whoever only looks in for their bonuses is offered nothing
// That is 138: what came on Monday at 20:00 may come again from Sunday at 14:00.
constexpr std::int64_t rest = 6 * 24 - 6;  // hours; then it is the sixth evening, if an early one

std::int64_t thisHour() {
    return std::chrono::duration_cast<std::chrono::hours>(engine::Clock::utcNow().time_since_epoch()).count();
}

}  // namespace

Guard playMusic(IMusicService& service, const Sound& tune) {
    // The tune starts at once, and the guard ends that very clip. It keeps a reference, so the
    // service must outlive it.
    return Guard([&service, music = service.playClip(tune)] { service.end(music); });
}

void Guards::construct() {
    if (_navigationMoveFinishedSignal) _navigationMoveFinishedSignal->addListener<&Guards::onMoved>(*this);
}

// Buttons that Glim may point to are still sliding into place.
void Guards::onMoved(const WorldNavigationMoveArgs& place) {
    _isInLobby = place.Destination != NavigationState::Slot;
    // Arriving counts as being busy, so the pause before an interruption starts over.
    _lastBusy = World::current().time().unscaledNow;
}

bool Guards::isStarting() const {
    return _loadingMonitor && _loadingMonitor->getCurrentLoadingStep() != GameCodes::Complete;
}

// While the game starts, its loading screen says enough.
Guard Guards::lockScreen(bool isSeen, std::string text) {
    // LoadingLocker counts these, so every show needs its one hide, which the guard sends.
    _uiLockingOperationSignal->dispatch(
        {.IsShow = true, .IsTransparent = !isSeen || isStarting(), .Text = std::move(text)});
    return Guard([this] { _uiLockingOperationSignal->dispatch({.IsShow = false}); });
}

Guard Guards::holdAutoSpin() {
    if (!_slotServiceCommon) return {};
    _slotServiceCommon->incAutospinLocker();
    return Guard([this] { _slotServiceCommon->decAutospinLocker(); });
}

Guard Guards::holdPopups(std::string reason) {
    // A std::function has to be copyable; behind the shared pointer, copies share the one lock.
    return Guard([lock = std::make_shared<LockHandler>(_popups.addLock(std::move(reason)))] { lock->release(); });
}

bool Guards::isFree() const {
    return !_popups.isLocked() && mayBeLedAway();
}

bool Guards::mayBeLedAway() const {
    // The tour is known by the reason it gave for its lock, so it has to use this same constant.
    const auto isTour = [](const std::string& holder) { return holder == TOUR; };
    return std::ranges::all_of(_popups.currentLockersIDs(), isTour) &&
           !(_slotServiceCommon && _slotServiceCommon->isInPlay());
}

bool Guards::isCovered() const {
    return _layers && (_layers->isAnyGameDialogsActive() ||
                       _layers->getLayer(UIUtility::SYSTEM_DIALOGS_LAYER).shouldLockLowerLayers());
}

bool Guards::isQuiet() const {
    const bool isCounted = !_rewards || (_rewards->areAllThere() && _rewards->untilCounted() == 0);
    return isCounted && !isStarting() && !isCovered() && !Told::isAny(World::current());
}

// Not a mere question: it moves _lastBusy while anything is going on, so it has to be asked
// continually. Last busy at second 100, it answers yes from 101.5.
bool Guards::isCalm() {
    const double now = World::current().time().unscaledNow;
    if (!isQuiet() || !isFree() || _own.isLocked()) _lastBusy = now;
    return now >= _lastBusy + breath;
}

std::shared_ptr<void> Guards::takeTurn(std::string reason) {
    struct Turn {
        Guard popups, machine;
    };
    // The caller sees a plain pointer, yet the last copy to go releases both guards.
    return std::make_shared<Turn>(holdPopups(std::move(reason)), holdAutoSpin());
}

std::shared_ptr<Operation<std::shared_ptr<void>>> Guards::waitForTurn(std::string reason) {
    co_await until([this] { return isFree(); });
    // Nothing is awaited between the check and the lock, so the next waiter finds the turn taken.
    co_return takeTurn(std::move(reason));
}

// In hours since 1970; 0: never. A clock that was ahead for a while doesn't keep it from coming.
std::int64_t Guards::lastCame(const Interruption& what) const {
    const std::int64_t hour = _stats ? _stats->getStat(StatsKeys::CAME_UNASKED_PREFIX + what.Name) : 0;
    return hour <= thisHour() ? hour : 0;
}

const Interruption* Guards::nextInterruption() const {
    const engine::Time& time = World::current().time();
    const bool isEarly = time.now < time.sceneStart + beforeOffers;  // the game begins anew after a long absence
    const auto orderOf = [this](const Interruption& what) {
        // The smallest goes first. False sorts before true, so what is for now leads; then the
        // older hour, with 0 for never; then Lesson, News, Offer.
        return std::tuple(!what.IsForNow, lastCame(what), what.Is);
    };
    const Interruption* next = nullptr;
    for (const Interruption& each : _interruptions) {
        const bool isTooEarly = isEarly && each.Is == Interruption::Offer && !each.IsForNow;
        const bool mayCome = thisHour() >= lastCame(each) + rest && !isTooEarly;
        // Suits is asked last, and just of one that would take the lead. Among equals, the one
        // that registered first stays ahead.
        if (mayCome && (!next || orderOf(each) < orderOf(*next)) && each.Suits()) next = &each;
    }
    // An offer for now can win early on: at second 100 it beats a waiting lesson, but nothing
    // comes until second 240.
    return next && next->Is == Interruption::Offer && isEarly ? nullptr : next;  // all others wait with it
}

std::shared_ptr<Operation<std::shared_ptr<void>>> Guards::waitToInterrupt(Interruption what) {
    // List iterators survive the coming and going of other entries, so this one can be recognised
    // by its address after a long wait.
    const auto mine = _interruptions.insert(_interruptions.end(), std::move(what));
    co_await until([this, mine] { return !_isInterrupted && isCalm() && nextInterruption() == &*mine; });
    _isInterrupted = true;
    const std::string name = mine->Name;
    // Kept before noteCame overwrites it, so that passTurn and countTurn can put the old hour
    // back.
    _cameBefore = {name, lastCame(*mine)};
    _interruptions.erase(mine);
    noteCame(name, thisHour());
    co_return takeTurn(name);
}

void Guards::noteCame(const std::string& name, std::int64_t hour) {
    if (_stats) _stats->postStat(StatsKeys::CAME_UNASKED_PREFIX + name, POSTStatOperation::set, hour);
}

void Guards::passTurn() {
    _isInterrupted = false;
    countTurn(false);
}

// May be called repeatedly, as the earlier hour is kept. It doesn't open the visit to another
// interruption; passTurn does.
void Guards::countTurn(bool counts) {
    noteCame(_cameBefore.first, counts ? thisHour() : _cameBefore.second);
}

bool Guards::hasCome(const std::string& name) const {
    return _stats && _stats->getStat(StatsKeys::CAME_UNASKED_PREFIX + name) > 0;
}

Guard Guards::holdInterruptions() {
    // Just isCalm looks at this locker, so waitForTurn isn't held up by it.
    return Guard([lock = std::make_shared<LockHandler>(_own.addLock("The player's own"))] { lock->release(); });
}

}  // namespace pyxa
