#pragma once
#include "app/session/WagerClaimedSignal.h"
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"
#include "tools/qa/console/LogLines.h"

namespace pyxa {

class BaseSlotGame;
class Guards;
class ISlotServiceCommon;
class UISubsystem;
class Navigation;
class SlotWinReactionsSubsystem;

// Plays machines by itself, in the real casino and with the player's coins: each outcome that a machine has a name for,
// and then some games as they come. Whatever goes wrong is written down, and the next machine has its turn.
class AutoTest : public Service {
public:
    std::int64_t Bet = 0;  // or the next one that the machine offers
    bool UseGaffs = true;
    int SpinCount = 10;
    int Speed = 4;  // times that of the game

    struct Result {
        std::string Machine;
        std::vector<std::string> Faults;  // none: it has passed
    };

    void play(std::vector<std::string> machines);  // not while it plays
    void stop();
    bool isPlaying() const { return _playing.isRunning(); }
    const std::vector<Result>& results() const { return _results; }  // of the machines that were played so far
    std::string progress() const;
    std::string report() const;  // what was played, and how each machine has passed

protected:
    void construct() override;

private:
    void onGameEnd(const SlotGamePlaySignalArgs& game);
    void onWinRefused(const WinRefusedArgs& win);
    Routine playAll(std::vector<std::string> machines);
    Routine playMachine(std::string id);
    Routine playGame(std::string outcome);
    void keepErrors();              // that were logged while the machine was played
    BaseSlotGame* machine() const;  // none: the tester has left it
    bool isAtRest() const;
    void fail(std::string fault) { _results.back().Faults.push_back(std::move(fault)); }

    Inject<Guards> _guards{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<UISubsystem> _layers{this};
    Inject<Navigation> _navigation{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<SlotWinReactionsSubsystem> _winReactions{this};
    Inject<WinRefusedSignal> _winRefusedSignal{this};

    RoutineHandle _playing;
    std::vector<Result> _results;
    std::size_t _machines = 0;  // to play
    std::string _order;         // how
    LogLines _errors{engine::console::Level::Error};
};

}  // namespace pyxa
