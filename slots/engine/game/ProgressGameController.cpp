/*
 * Keeps a machine's progress in the player's statistics, one for each name and, if the scope asks
 * for it, each bet. Loading fetches all of them and restores those of the current bet. The end of
 * a game, a break-off and a change of bet write back what has changed.
 */
#include "slots/engine/game/ProgressGameController.h"

#include "app/session/IStatsService.h"
#include "engine/base/Format.h"
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa::Slots {

std::string ProgressGameController::keyOf(const std::string& name, std::int64_t bet) const {
    // For the name "bank" at a bet of 100 the key ends in "_100_bank", or just in "_bank" if all
    // bets share it.
    return _scope == Scope::Bet ? format("{0}_{1}_{2}", {SlotId, bet, name}) : SlotId + "_" + name;
}

std::shared_ptr<Operation<>> ProgressGameController::LoadInitialData() {
    auto operation = std::make_shared<Operation<>>();
    start(load(operation));
    return operation;
}

// The progress of all bets at once, so that nobody waits for it when the bet changes.
Routine ProgressGameController::load(std::shared_ptr<Operation<>> operation) {
    std::vector<std::string> keys;
    // With one progress for the machine a single round is enough; its bet of 0 doesn't enter the
    // key.
    for (std::int64_t bet : _scope == Scope::Bet ? SlotServiceCommon->getBetsSteps(SlotId) : std::vector{0L}) {
        for (const std::string& name : _names) keys.push_back(keyOf(name, bet));
    }
    co_await until([this] { return !_stats->getReliableSender(SlotId).isBusy(); });  // from the last visit
    const auto stats = _stats->getStats(std::move(keys), false);
    co_await stats;
    if (stats->IsError()) operation->SetError("Could not get stats. Error: " + stats->Error());
    // Runs after an error too, and the operation is finalized either way.
    restore(FrontPanelBet());
    operation->finalize();
}

void ProgressGameController::restore(std::int64_t bet) {
    Progress progress;
    for (const std::string& name : _names) progress.push_back(_stats->getStat(keyOf(name, bet)));
    RestoreProgress(progress);
}

void ProgressGameController::save(std::int64_t bet) {
    const Progress progress = CurrentProgress();
    // Numbers and names are matched by position, so CurrentProgress must give at least one number
    // for each name, in the same order.
    for (std::size_t i = 0; i < _names.size(); i++) {
        const std::string key = keyOf(_names[i], bet);
        if (_stats->getStat(key) == progress[i]) continue;
        _stats->getReliableSender(SlotId).postStat(key, POSTStatOperation::set, progress[i]);
    }
}

Routine ProgressGameController::HandleGameEnd(ISlotGameResult& result) {
    save(FrontPanelBet());
    return FreeSpinsGameController::HandleGameEnd(result);
}

void ProgressGameController::HandleGameBrokenOff() {
    // The base goes first, so what is saved is the progress as its break-off leaves it.
    FreeSpinsGameController::HandleGameBrokenOff();
    save(FrontPanelBet());
}

// The player may raise the bet while the last game's win is still shown.
void ProgressGameController::onWagerChanged(std::int64_t oldWager, std::int64_t newWager) {
    if (_scope == Scope::Machine || oldWager == newWager) return;
    // Must come before restore, which puts the new bet's numbers in place of those still to be
    // saved.
    if (oldWager > 0) save(oldWager);
    restore(newWager);
}

}  // namespace Kelvra::Pyxa::Slots
