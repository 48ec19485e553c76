/*
 * Plays a list of machines one after the other and collects what goes wrong with each. playAll
 * goes through the list, playMachine enters a machine and lines up its games, and playGame plays
 * one and waits until it has come to rest. Faults come from these routines, from signals and from
 * the log, and all go to the last entry of _results, so an entry has to be there before anything
 * can fail. A fault that isn't from the log ends the games of its machine.
 */
#include "tools/qa/console/AutoTest.h"

#include "core/operations/WaitUntil.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/UISubsystem.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "game/machine/MachineScreen.h"
#include "game/navigation/Navigation.h"
#include "platform/device/Global.h"
#include "slots/machines/Titles.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotWinReactionsSubsystem.h"

namespace pyxa {
namespace {

constexpr double longestArrival = 10, longestSpin = 500, longestCelebration = 20;  // seconds of game time

}  // namespace

void AutoTest::construct() {
    _slotGameEndSignal->addListener<&AutoTest::onGameEnd>(*this);
    _winRefusedSignal->addListener<&AutoTest::onWinRefused>(*this);
}

void AutoTest::play(std::vector<std::string> machines) {
    if (!isPlaying()) _playing = start(playAll(std::move(machines)));
}

// The routines take their arguments by value, as they run on long after the caller's strings are
// gone.
Routine AutoTest::playAll(std::vector<std::string> machines) {
    const Guard popups = _guards->holdPopups("AutoTest");
    const Guard speed([this] { world().setTimeScale(1); });
    _machines = machines.size();
    _results.clear();
    // Written down now, since the settings may be changed between the test and the copying of its
    // report.
    _order =
        format("Version {0} ({1}) on {2}: bet {3}, {4} games, {5} outcomes",
               {AppInfo::Version, AppInfo::BuildNumber, Global::oS_Version(), Bet, SpinCount, UseGaffs ? "all" : "no"});
    for (const std::string& id : machines) {
        _results.push_back({.Machine = id});
        _errors.clear();
        co_await playMachine(id);
        // Logged errors become faults only when the machine is done, so they don't cut its games
        // short.
        keepErrors();
    }
}

void AutoTest::stop() {
    if (!isPlaying()) return;
    _playing.stop();
    keepErrors();
    fail("Test manually stopped");
}

void AutoTest::keepErrors() {
    for (const std::string& error : _errors.latest()) fail(error);
}

Routine AutoTest::playMachine(std::string id) {
    if (!findTitle(id)) co_return fail("doesn't exist");
    // The machine before has left the speed on: at 4, the 10 seconds for the arrival would be over
    // in 2.5 real ones.
    world().setTimeScale(1);  // loading takes real time
    const auto arrival = _navigation->goTo(NavigationState::Slot, id);
    co_await arrival;
    if (arrival->isError()) co_return fail("can't be entered: " + arrival->error());
    if (!co_await WaitUntilWithTimeout([this] { return isAtRest(); }, longestArrival)) co_return fail("isn't idle");
    world().setTimeScale(static_cast<float>(Speed));
    machine()->setCurrentWager(Bet);
    std::vector<std::string> games;
    if (UseGaffs) games = machine()->getGaffs();
    // Adds SpinCount empty names, which playGame takes for ordinary games: 3 outcomes and 10 games
    // make 13.
    games.resize(games.size() + static_cast<std::size_t>(SpinCount));
    const std::size_t faults = _results.back().Faults.size();
    for (std::size_t i = 0; i < games.size() && _results.back().Faults.size() == faults; i++)
        co_await playGame(games[i]);
}

Routine AutoTest::playGame(std::string outcome) {
    const std::string game = outcome.empty() ? "a game" : outcome;
    if (!machine()) co_return fail("was left before " + game);
    if (!_slotService->canWager(machine()->currentWagerAmount())) co_return fail("there are no coins for " + game);
    outcome.empty() ? machine()->play() : machine()->playGaff(outcome);
    // A game that hasn't begun yet would look like one that is over.
    co_await seconds(1);
    const auto isOver = [this] {
        if (!machine()) return true;
        if (machine()->isPlayingBonusGame()) {
            for (Button* thing : machine()->bonusButtons()) thing->click();
        }
        return isAtRest();
    };
    // Hundreds of free spins may take hours.
    for (const Spin* last = nullptr; !co_await WaitUntilWithTimeout(isOver, longestSpin);) {
        const Spin* shown = &machine()->game()->spin();
        // The first timeout only notes the spin and the next one compares: a spin that hangs from
        // the start fails after 1000 seconds, while free spins that move on may last.
        if (shown == last) co_return fail(game + " never ends");
        last = shown;
    }
    // Wins are closed as they come: after the test, those of all machines would take an hour. So is whatever else is
    // open, such as a challenge: they would wait behind it until somebody comes.
    const auto isCelebrated = [this] {
        for (Widget* dialog : _layers->getLayer(UIUtility::GAME_DIALOGUES_LAYER).widgetsOnLayer()) {
            if (dialog->state() == WidgetState::Activated) dialog->dismiss();
        }
        return _winReactions->isShowingReactionsComplete();
    };
    // Wins that are still shown after this time are no fault: the result of the wait isn't looked
    // at.
    co_await WaitUntilWithTimeout(isCelebrated, longestCelebration);
}

BaseSlotGame* AutoTest::machine() const {
    const auto* screen = dynamic_cast<MachineScreen*>(_navigation->current());
    return screen ? &screen->machine() : nullptr;
}

bool AutoTest::isAtRest() const {
    return machine() && machine()->game() && !machine()->game()->isBusy();
}

void AutoTest::onGameEnd(const SlotGamePlaySignalArgs& game) {
    // The listener stays attached when no test runs, and then there may be no entry that a fault
    // could go to.
    if (isPlaying() && game.Result->TotalWin < 0) fail("has won " + std::to_string(game.Result->TotalWin));
}

void AutoTest::onWinRefused(const WinRefusedArgs& win) {
    if (isPlaying()) fail("The casino refuses a win of " + std::to_string(win.Win) + " at " + win.Machine);
}

std::string AutoTest::progress() const {
    const auto failed = std::ranges::count_if(_results, [](const Result& result) { return !result.Faults.empty(); });
    return (isPlaying() ? _results.back().Machine + ", " : "") + std::to_string(_results.size()) + " of " +
           std::to_string(_machines) + " machines, " + std::to_string(failed) + " failed";
}

std::string AutoTest::report() const {
    std::string report = _order + "\n";
    for (const auto& [machine, faults] : _results) {
        // A machine that is still in play and has no fault so far reads as Success too.
        report += machine + (faults.empty() ? " Success\n" : " Fail\n");
        for (const std::string& fault : faults) report += "    " + fault + "\n";
    }
    return report;
}

}  // namespace pyxa
