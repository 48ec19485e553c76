/*
 * Counts tokens in two parts, those the server has booked and those still on their way to it.
 * IncreaseServerProgress() adds one that stays hidden on the reels until TakeToken(), and
 * OnBooked() moves it into the booked part. Either may come first, as the hidden one is subtracted
 * separately.
 */
#include "game/boxes/MGModel.h"

#include <limits>

namespace Kelvra::Pyxa {

MGModel::MGModel(MGGameResponseData game) : _game(std::move(game)), _booked(_game.Progress) {
    _isFull = IsClaimState();  // which the server has counted
    auto& odds = _game.SpinOdds;
    // A last range that ends at 0 is open upwards, so that high bets still find their odds.
    if (!odds.empty() && odds.back().To == 0) odds.back().To = std::numeric_limits<std::int64_t>::max();
}

const SpinOdd* MGModel::OddsOf(std::int64_t bet) const {
    const auto odds =
        std::ranges::find_if(_game.SpinOdds, [&](const SpinOdd& each) { return each.From <= bet && bet <= each.To; });
    return odds == _game.SpinOdds.end() ? nullptr : &*odds;
}

bool MGModel::IsEligible(std::int64_t bet) const {
    return bet >= _game.EligibleBet && OddsOf(bet);
}

void MGModel::BeginGame(std::int64_t bet) {
    const SpinOdd* odds = OddsOf(bet);
    _hasToken = odds && _random.real() <= odds->Percent;
    _countsToken = _hasToken && !IsServerClaimState();
}

bool MGModel::TakeToken() {
    const bool isTaken = std::exchange(_isOnReels, false);
    countRounds();
    return isTaken;
}

void MGModel::countRounds() {
    const bool wasFull = std::exchange(_isFull, IsClaimState());
    // Counts only the step from not full to full, so repeated calls add nothing.
    if (_isFull && !wasFull) _game.GameCountersNumber++;
}

void MGModel::IncreaseServerProgress() {
    _onTheWay++;
    _isOnReels = true;
}

// Tokens of an earlier run may be booked now, too.
void MGModel::OnBooked(bool hadToken, std::int32_t progress) {
    _booked = progress;
    if (hadToken && _onTheWay > 0) _onTheWay--;
    countRounds();
}

void MGModel::SetAllProgress(std::int32_t progress) {
    _booked = progress;
    _onTheWay = 0;
    _isOnReels = false;
    countRounds();
}

}  // namespace Kelvra::Pyxa
