/*
 * Counts the player's games against a schedule from the server and grants a win when a randomly
 * drawn number of spins is reached. init() fetches the schedule and adds the listeners; navigation
 * settles whether the current machine takes part, and Evaluate counts and decides. A granted win
 * starts report(), which waits for setWagerData(), posts the event and prepares the next trigger.
 */
#include "slots/services/ScriptedWinsSubSystem.h"

#include <cmath>

#include "app/api/IServerAPI.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/SessionInfoModel.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {

std::shared_ptr<Operation<>> ScriptedWinsSubSystem::init() {
    const auto reply = _api->ask(calls::getScriptedWins);
    co_await reply;
    const auto& schedule = reply->result().Data;
    // A failed request or a missing schedule still ends in Success, but no listener is added, so
    // nothing is counted or granted.
    if (reply->isError() || !schedule || !schedule->ScriptedWinsCfg) co_return Success{};
    if (schedule->WinCount >= schedule->ScriptedWinsCfg->Times) co_return Success{};

    _schedule = *schedule;
    _isConfigured = true;
    // Goes on from the server's count. The trigger is drawn above it, so at least one more spin
    // has to come.
    _counter = _schedule.SpinCount;
    _triggerSpinNumber = drawTrigger(_schedule.SpinCount);
    _gameStateChangedSignal->addListener<&ScriptedWinsSubSystem::onGameStateChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&ScriptedWinsSubSystem::onNavigated>(*this);
    co_return Success{};
}

// About as many spins as the schedule says, but more than there have been.
std::int32_t ScriptedWinsSubSystem::drawTrigger(std::int32_t from) {
    // With Spin 50, Deviation 20 and from 0 the result lies between 40 and 60. With from 70 the
    // draw falls between 60 and 70, and the last line lifts it to 71.
    const auto spins = static_cast<float>(_schedule.ScriptedWinsCfg->Spin);
    const auto deviation = static_cast<float>(_schedule.ScriptedWinsCfg->Deviation);
    const float upper = (deviation + 100) * spins / 100;
    const float lower = std::max((100 - deviation) * spins / 100, static_cast<float>(from));
    const float drawn = lower + (upper - lower) * static_cast<float>(_random.real());
    return std::max(static_cast<std::int32_t>(std::nearbyint(drawn)), from + 1);
}

void ScriptedWinsSubSystem::onNavigated(const WorldNavigationMoveArgs& args) {
    // Other destinations leave the machine and its availability as they were.
    if (args.Destination != NavigationState::Slot) return;
    _currentMachine = args.DestinationId;
    const auto& machines = _schedule.ScriptedWinsCfg->SlotIDs;
    _isAvailable = std::ranges::find(machines, _currentMachine) != machines.end();
}

void ScriptedWinsSubSystem::onGameStateChanged(const GameStateChangedArgs& args) {
    if (args.CurrentState != SlotGameState::Evaluate) return;
    // Drops the previous game's data, so that a report started below waits for this game's.
    _wagerData.reset();
    _type = ScriptedWinsType::None;
    _isUsedUp = _schedule.WinCount >= _schedule.ScriptedWinsCfg->Times;
    ISlotGame* game = _slotService->currentSlotGame();
    if (!game || game->isPlayingBonusGame()) return;

    _schedule.AllSpins++;
    // The increment stands last on purpose: spins on machines outside the schedule add to AllSpins
    // but not to the counter.
    if (_isUsedUp || !_isAvailable || ++_counter < _triggerSpinNumber) return;
    _counter = 0;
    _schedule.WinCount++;
    if (hasPlenty()) {
        _type = ScriptedWinsType::Threshold;
    } else {
        _type = ScriptedWinsType::ScriptedWin;
        game->playScriptedWin();
        start(report());
    }
}

// Measured by what the player usually bets in a day.
bool ScriptedWinsSubSystem::hasPlenty() const {
    const double threshold = _schedule.ScriptedWinsCfg->BalanceThreshold;
    const SessionInfoModel& session = *_sessionInfo;
    // A threshold of 0 switches the test off, and without the averages nobody has plenty.
    if (threshold == 0 || !session.AverageDailyBet || !session.AverageDailySpins || !session.DailyBetAmount)
        return false;
    const auto balance = static_cast<double>(_resources->getCredits());
    // A balance of 50000 with an average bet of 100 and 200 spins a day gives 250, which exceeds a
    // threshold of 200.
    return balance / *session.AverageDailyBet / *session.AverageDailySpins * 100 > threshold;
}

void ScriptedWinsSubSystem::setWagerData(std::int64_t winAmount, std::string spinId, std::string locationName) {
    _wagerData = {.LocationName = std::move(locationName), .WinAmount = winAmount, .SpinId = std::move(spinId)};
}

Routine ScriptedWinsSubSystem::report() {
    co_await until([this] { return _wagerData.has_value(); });
    ScriptedWinsData data = *_wagerData;
    data.CountryCode = _playerData->CountryCode;
    data.ScriptedWinScheduleId = _schedule.ScheduleID;
    data.ScriptedWinConfigId = _schedule.ConfigID;
    data.ScriptedWinSpin = _triggerSpinNumber;
    data.ScriptedWinAllSpins = _schedule.AllSpins;
    data.ScriptedSpinWinCount = _schedule.WinCount;
    data.ScriptedWinCap = _schedule.ScriptedWinsCfg->Times;
    data.SlotId = _currentMachine;
    if (_analytics) _analytics->postScriptedWinsEvent(data);
    if (_isUsedUp) {
        _isConfigured = false;
    } else {
        _triggerSpinNumber = drawTrigger(0);
    }
}

}  // namespace pyxa
