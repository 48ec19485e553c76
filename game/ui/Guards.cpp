#include "game/ui/Guards.h"

#include <algorithm>

#include "app/session/ShellSignals.h"
#include "core/ui/IUIManager.h"
#include "engine/scene/World.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr double breath = 1.5;        // seconds in which the player looks round before something comes by itself
constexpr double beforeOffers = 240;  // since the game began; whoever only looks in for their bonuses is sold nothing

}  // namespace

Guard Guards::lockScreen(bool isSeen) {
    _uiLockingOperationSignal->dispatch({.IsShow = true, .IsTransparent = !isSeen});
    return Guard([this] { _uiLockingOperationSignal->dispatch({.IsShow = false}); });
}

Guard Guards::holdAutoSpin() {
    if (!_slotServiceCommon) return {};
    _slotServiceCommon->incAutospinLocker();
    return Guard([this] { _slotServiceCommon->decAutospinLocker(); });
}

Guard Guards::holdPopups(std::string reason) {
    return Guard([lock = std::make_shared<LockHandler>(_popups.addLock(std::move(reason)))] { lock->release(); });
}

bool Guards::isFree() const {
    return !_popups.isLocked() && !(_slotServiceCommon && _slotServiceCommon->isInPlay());
}

bool Guards::isQuiet() {
    const double now = World::current().time().unscaledNow;
    if (!isFree() || _own.isLocked() || (_layers && _layers->isAnyGameDialogsActive())) _lastBusy = now;
    return now >= _lastBusy + breath;
}

bool Guards::mayInterrupt(Interruption kind) const {
    return !_interrupted || (_interrupted == Interruption::Lesson && kind == Interruption::Challenge);
}

std::shared_ptr<void> Guards::takeTurn(std::string reason) {
    struct Turn {
        Guard popups, machine;
    };
    return std::make_shared<Turn>(holdPopups(std::move(reason)), holdAutoSpin());
}

std::shared_ptr<Operation<std::shared_ptr<void>>> Guards::waitForTurn(std::string reason) {
    co_await until([this] { return isFree(); });
    co_return takeTurn(std::move(reason));
}

std::shared_ptr<Operation<std::shared_ptr<void>>> Guards::waitToInterrupt(Interruption kind,
                                                                          std::function<bool()> suits) {
    const auto mine = _interruptions.emplace(kind, std::move(suits));
    co_await until([this, mine] {
        const bool isEarly = World::current().time().unscaledNow < beforeOffers;
        const auto isNext = [&](const auto& each) {
            return mayInterrupt(each.first) && !(isEarly && each.first == Interruption::Offer) && each.second();
        };
        return isQuiet() && std::ranges::find_if(_interruptions, isNext) == mine;
    });
    _interrupted = kind;
    co_return takeTurn(enumName(kind));
}

std::shared_ptr<void> Guards::interruptNow(Interruption kind) {
    const auto goesFirst = [kind](const auto& each) { return each.first < kind && each.second(); };
    if (!mayInterrupt(kind) || !isFree() || _own.isLocked()) return nullptr;
    if (std::ranges::any_of(_interruptions, goesFirst)) return nullptr;
    return takeTurn(enumName(kind));
}

Guard Guards::holdInterruptions() {
    return Guard([lock = std::make_shared<LockHandler>(_own.addLock("The player's own"))] { lock->release(); });
}

}  // namespace pyxa
