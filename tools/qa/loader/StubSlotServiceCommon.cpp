/*
 * Moves coins in and out of a purse as the games of one machine begin and end. beginGame settles
 * the game before it, takes the price of the new one and holds its result; endGame lets go of that
 * result and pays its win. Listeners hear of both through setCredits, which is also called once at
 * the start so that they know the first balance.
 */
#include "tools/qa/loader/StubSlotServiceCommon.h"

#include "core/presentation/UIUtility.h"

namespace pyxa {

void StubSlotServiceCommon::construct() {
    _spaceBarSignal->addListener<&StubSlotServiceCommon::onSpaceBar>(*this);
    setCredits(_credits, ChangeType::FirstUpdate);
}

// A pay table or a celebration that lies over the machine keeps it from playing.
void StubSlotServiceCommon::onSpaceBar(const SpaceBarSignalArgs& args) {
    ISlotGame* game = _currentSlotGame;
    // A missing machine is tested first, as the later conditions ask it about its state.
    if (!args.IsDown || !game || game->isInteractionLocked() || game->isPlayingBonusGame()) return;
    if (_uiManager && (_uiManager->isAnyGameDialogsActive() ||
                       _uiManager->getLayer(UIUtility::PAYTABLES_LAYER).shouldLockLowerLayers()))
        return;
    if (game->isPlaying() || game->isIdle() || game->isWin()) game->play();
}

void StubSlotServiceCommon::activateSlot(ISlotGame& slotGame) {
    _currentSlotGame = &slotGame;
    // The wager of the machine left last goes before the bet this one has gathered, and the
    // default of 500 is used when there is neither.
    slotGame.setCurrentWager(_lastWager > 0 ? _lastWager : slotGame.gatheredBet().value_or(getDefaultWager()));
}

void StubSlotServiceCommon::deactivateSlot(ISlotGame& slotGame) {
    _lastWager = slotGame.currentWagerAmount();
    // A game still in play is paid here, so leaving in the middle of it loses no win.
    endGame();
    _currentSlotGame = nullptr;
}

std::vector<std::int64_t> StubSlotServiceCommon::getBetsSteps(std::string_view) const {
    return {50,         100,        250,           500,           1'000,         5'000,         10'000,
            25'000,     50'000,     100'000,       250'000,       500'000,       1'000'000,     2'000'000,
            10'000'000, 10'500'400, 1'000'000'000, 2'500'000'000, 5'000'000'000, 10'000'000'000};
}

// What machines sell besides has to be there.
bool StubSlotServiceCommon::canWager(std::int64_t amount) const {
    // The wager already set on the machine passes even when the purse is too small for it, because
    // beginGame fills the purse.
    return amount <= _credits || (_currentSlotGame && amount <= _currentSlotGame->currentWagerAmount());
}

void StubSlotServiceCommon::setCredits(std::int64_t credits, ChangeType type) {
    const std::int64_t previous = std::exchange(_credits, credits);
    _creditsChangedSignal->dispatch({previous, credits, credits - previous, type});
}

void StubSlotServiceCommon::beginGame(std::shared_ptr<ISlotGameResult> game) {
    // The game before must be paid first: changeGame overwrites _game, and its win would go with
    // it.
    endGame();
    changeGame(std::move(game));
    const std::int64_t price = _game->Wager + _game->Surcharge;
    // With 300 coins and a price of 500 the purse becomes 6'000'500, and 6'000'000 after paying.
    // Listeners are told of the second step only.
    if (price > _credits) _credits = startingCredits + price;
    setCredits(_credits - price, ChangeType::Instant);
}

// Replaces the result without taking a price, so endGame pays the win of the result that came
// last.
void StubSlotServiceCommon::changeGame(std::shared_ptr<ISlotGameResult> game) {
    _game = std::move(game);
    const std::string& machine = _game->ProgressOf.empty() ? _game->Game : _game->ProgressOf;
    if (!_game->Progress.text.empty()) _progress->keep(machine, _game->Progress.text);
}

void StubSlotServiceCommon::endGame() {
    // _game is emptied before anyone is told, so a second call pays nothing.
    const auto game = std::exchange(_game, nullptr);
    if (!game) return;
    gamesPaid++;
    setCredits(_credits + game->TotalWin, ChangeType::RollingSilent);
}

}  // namespace pyxa
