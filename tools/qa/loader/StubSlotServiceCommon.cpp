#include "tools/qa/loader/StubSlotServiceCommon.h"

namespace Kelvra::Pyxa {

void StubSlotServiceCommon::activateSlot(ISlotGame& slotGame) {
    _currentSlotGame = &slotGame;
    slotGame.setCurrentWager(_lastWager > 0 ? _lastWager : getDefaultWager());
}

void StubSlotServiceCommon::deactivateSlot(ISlotGame& slotGame) {
    _lastWager = slotGame.CurrentWagerAmount();
    _currentSlotGame = nullptr;
    _isInPlay = false;
}

std::vector<std::int64_t> StubSlotServiceCommon::getBetsSteps(std::string_view) const {
    return {50,         100,        250,           500,           1'000,         5'000,         10'000,
            25'000,     50'000,     100'000,       250'000,       500'000,       1'000'000,     2'000'000,
            10'000'000, 10'500'400, 1'000'000'000, 2'500'000'000, 5'000'000'000, 10'000'000'000};
}

void StubSlotServiceCommon::setCurrentWager(std::int64_t wager) {
    if (_currentSlotGame) _currentSlotGame->setCurrentWager(wager);
}

void StubSlotServiceCommon::setCredits(std::int64_t credits, ChangeType type) {
    const std::int64_t previous = std::exchange(_credits, credits);
    _creditsChangedSignal->dispatch({previous, credits, credits - previous, type});
}

void StubSlotServiceCommon::beginGame(std::int64_t wager) {
    _isInPlay = true;
    setCredits(_credits - wager, ChangeType::Instant);
}

engine::Task<> StubSlotServiceCommon::endGame(std::shared_ptr<ISlotGameResult> result) {
    _isInPlay = false;
    gamesPaid++;
    setCredits(_credits + result->TotalWin, ChangeType::RollingSilent);
    co_return;
}

}  // namespace Kelvra::Pyxa
