#pragma once
#include <functional>
#include <list>
#include <utility>

#include "core/injection/Inject.h"
#include "core/operations/Operation.h"
#include "core/utility/LockerUtility.h"
#include "engine/base/Sound.h"

namespace pyxa {

class IMusicService;
struct WorldNavigationMoveArgs;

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

Guard playMusic(IMusicService& service, const Sound& tune);  // of a dialog or a film: it ends with that

// What comes without having been asked for.
struct Interruption {
    enum Kind { Lesson, News, Offer };  // those who only look in are offered nothing

    std::string Name;             // under which the account remembers when it has come
    std::function<bool()> Suits;  // the player, in what they are doing
    Kind Is = News;
    bool IsForNow = false;  // its moment passes: all that can wait lets it go first
};

// Holds back what must not happen meanwhile:
//
//   Routine DailyWheel::collect() {
//       const Guard screen = _guards->lockScreen();
//       co_await _bonuses->claim();
//   }
class Guards : public Injectable {
public:
    bool isStarting() const;                       // the loading screen hides everything
    bool isInLobby() const { return _isInLobby; }  // the player has arrived, and sits at no machine
    bool isCovered() const;                        // by a dialog or an alert
    bool isQuiet() const;  // nothing is open, told or counted: what comes now covers nothing, and is seen
    // Nothing can be pressed; if it takes a while, the player sees why.
    Guard lockScreen(bool isSeen = true, std::string text = "");
    Guard holdAutoSpin();                  // the machine starts no game by itself
    Guard holdPopups(std::string reason);  // offers and news wait

    const LockerUtility& popups() const { return _popups; }

    // For whoever tells the player something that follows from what they do: a goal that is reached, a link. Ends once
    // no game is played and nobody else tells anything; it stays so until the result is let go.
    //
    //   const auto turn = _guards->waitForTurn("First goal");
    //   co_await turn;
    //   co_await ask<bool>(…);
    std::shared_ptr<Operation<std::shared_ptr<void>>> waitForTurn(std::string reason);
    static constexpr const char* TOUR = "Tutorial";  // of newcomers, who find it again on the map
    bool mayBeLedAway() const;                       // from the tour, but from nothing else that has its turn

    // For what nobody has asked for. A visit begins with what is the player's own, such as their daily wheel. Once that
    // is taken, one interruption has its turn, as soon as it suits; all others wait for another visit. If several suit,
    // the one goes first whose moment passes, then that hasn't come for longest, and lessons before all else that is
    // new. Then it rests for some days, so that each has its turn.
    std::shared_ptr<Operation<std::shared_ptr<void>>> waitToInterrupt(Interruption what);
    void passTurn();                              // nothing has come of it: another may have it, and it needn't rest
    void countTurn(bool counts);                  // whoever leaves the game while it doesn't meets the same again
    bool hasCome(const std::string& name) const;  // in this visit or an earlier one
    Guard holdInterruptions();                    // something of the player's own waits for them

protected:
    void construct() override;

private:
    void onMoved(const WorldNavigationMoveArgs&);
    bool isFree() const;
    bool isCalm();
    const Interruption* nextInterruption() const;
    std::int64_t lastCame(const Interruption& what) const;
    void noteCame(const std::string& name, std::int64_t hour);
    std::shared_ptr<void> takeTurn(std::string reason);

    Inject<struct NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this, InjectionObligationType::Optional};
    Inject<struct UILockingOperationSignal> _uiLockingOperationSignal{this};
    Inject<class ISlotServiceCommon> _slotServiceCommon{this, InjectionObligationType::Optional};
    Inject<class IStatsService> _stats{this, InjectionObligationType::Optional};
    Inject<class UISubsystem> _layers{this, InjectionObligationType::Optional};
    Inject<class LoadingMonitor> _loadingMonitor{this, InjectionObligationType::Optional};
    Inject<class Rewards> _rewards{this, InjectionObligationType::Optional};

    LockerUtility _popups, _own;
    std::list<Interruption> _interruptions;            // that wait
    bool _isInterrupted = false;                       // in this visit
    std::pair<std::string, std::int64_t> _cameBefore;  // the last one, in which hour
    double _lastBusy = 0;
    bool _isInLobby = false;
};

}  // namespace pyxa
