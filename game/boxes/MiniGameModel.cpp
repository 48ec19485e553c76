/*
 * Draws tokens by the odds of the bet and keeps the player's count apart from the server's. With 3
 * booked, a new token makes the server's count 4 while progress() stays 3 until takeToken().
 * Booking it then turns 3 + 1 into 4 + 0, so neither count jumps.
 */
#include "game/boxes/MiniGameModel.h"

#include <limits>

namespace pyxa {

MiniGameModel::MiniGameModel(MiniGameResponseData game) : _game(std::move(game)), _booked(_game.Progress) {
    // A game that starts full must not count its round again at the next change.
    _isFull = isClaimState();  // which the server has counted
    auto& odds = _game.SpinOdds;
    if (!odds.empty() && odds.back().To == 0) odds.back().To = std::numeric_limits<std::int64_t>::max();
}

const SpinOdd* MiniGameModel::oddsOf(std::int64_t bet) const {
    const auto odds =
        std::ranges::find_if(_game.SpinOdds, [&](const SpinOdd& each) { return each.From <= bet && bet <= each.To; });
    return odds == _game.SpinOdds.end() ? nullptr : &*odds;
}

bool MiniGameModel::isEligible(std::int64_t bet) const {
    return bet >= _game.EligibleBet && oddsOf(bet);
}

void MiniGameModel::beginGame(std::int64_t bet) {
    const SpinOdd* odds = oddsOf(bet);
    _hasToken = odds && _random.real() <= odds->Percent;
    // Compared before this token is added, so the one that fills the counter still counts and
    // later ones don't.
    _countsToken = _hasToken && !isServerClaimState();
}

bool MiniGameModel::takeToken() {
    const bool isTaken = std::exchange(_isOnReels, false);
    countRounds();
    return isTaken;
}

void MiniGameModel::countRounds() {
    const bool wasFull = std::exchange(_isFull, isClaimState());
    if (_isFull && !wasFull) _game.GameCountersNumber++;
}

void MiniGameModel::increaseServerProgress() {
    _onTheWay++;
    _isOnReels = true;
}

// Tokens of an earlier run may be booked now, too.
void MiniGameModel::onBooked(bool hadToken, std::int32_t progress) {
    _booked = progress;
    if (hadToken && _onTheWay > 0) _onTheWay--;
    countRounds();
}

void MiniGameModel::setAllProgress(std::int32_t progress) {
    _booked = progress;
    _onTheWay = 0;
    _isOnReels = false;
    countRounds();
}

}  // namespace pyxa
