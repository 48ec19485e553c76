#pragma once
#include <functional>
#include <utility>

#include "core/injection/Inject.h"
#include "core/operations/Operation.h"
#include "core/utility/LockerUtility.h"

namespace Kelvra::Pyxa {

struct UILockingOperationSignal;
class ISlotServiceCommon;

// Something that is held back for as long as this lives. It lets go however its holder ends: by return, by an error, or
// with a screen that the player has left.
class [[nodiscard]] Guard {
public:
    Guard() = default;
    explicit Guard(std::function<void()> letGo) : _letGo(std::move(letGo)) {}
    Guard(Guard&& other) noexcept : _letGo(std::exchange(other._letGo, nullptr)) {}
    Guard& operator=(Guard other) noexcept {
        std::swap(_letGo, other._letGo);
        return *this;
    }
    ~Guard() { release(); }

    void release() {  // does nothing the second time
        if (const auto letGo = std::exchange(_letGo, nullptr)) letGo();
    }

private:
    std::function<void()> _letGo;
};

// Holds back what must not happen meanwhile:
//
//   Routine DailyWheel::collect() {
//       const Guard screen = _guards->lockScreen();
//       co_await _bonuses->claim();
//   }
class Guards : public Injectable {
public:
    Guard lockScreen(bool isSeen = true);  // nothing can be pressed; if it takes a while, the player sees why
    Guard holdAutoSpin();                  // the machine starts no game by itself
    Guard holdPopups(std::string reason);  // offers and news wait

    const LockerUtility& Popups() const { return _popups; }

    // For whoever tells the player something unasked: an offer, a lesson, a challenge that is done. Ends once no game is
    // played and nobody else tells anything; it stays so until the result is let go.
    //
    //   const auto turn = _guards->waitForTurn("Daily offer");
    //   co_await turn;
    //   co_await ask<bool>(…);
    // What can wait says how long the player shall have been told nothing else before, in seconds.
    std::shared_ptr<Operation<std::shared_ptr<void>>> waitForTurn(std::string reason, double pause = 0);

private:
    Inject<UILockingOperationSignal> _uiLockingOperationSignal{this};
    Inject<ISlotServiceCommon> _slotServiceCommon{this, InjectionObligationType::Optional};
    LockerUtility _popups;
    double _lastTurn = -1e9;  // when it was over
};

}  // namespace Kelvra::Pyxa
