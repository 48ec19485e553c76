/*
 * Keeps the wins of one spin and turns their factors into coins. Line wins lie before those of
 * features in one list, and a count marks the border, so either group can be summed alone. Coins
 * are worked out anew at each call, in one of three ways: each win cut, their sum rounded, or the
 * growth of a game's cut sum. A record is used for many spins, and restart() empties it in
 * between.
 */
#include "slots/engine/rules/Spin.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>

namespace pyxa {
namespace {

constexpr std::int64_t MOST_COINS = std::numeric_limits<std::int64_t>::max();

// Without what a coin is short of by the way in which fractions are stored: 0.29 bets of 100 are 29 coins.
std::int64_t cutToCoins(double factor, std::int64_t bet) {
    constexpr double tolerance = 8 * std::numeric_limits<double>::epsilon();
    // 0.29 * 100 is stored as 28.999999999999996, which a plain cast would make 28. The tolerance
    // is relative, so it grows with the win.
    const double exact = factor * static_cast<double>(bet) * (1 + tolerance);
    // 2^63 is the first double beyond the range, and casting it or more would be undefined.
    return exact >= 0x1p63 ? MOST_COINS : static_cast<std::int64_t>(exact);
}

// What 64 bits can't hold is paid as the most that they can.
std::int64_t coinsOf(std::span<const Combo> combos, std::int64_t bet, bool areCut) {
    double factor = 0;
    std::int64_t coins = 0;
    bool isTooMuch = false;
    for (const Combo& combo : combos) {
        // Cut one by one, two wins of half a bet at 5 coins pay 2 + 2 = 4; summed first, they pay
        // 5.
        if (areCut)
            isTooMuch = __builtin_add_overflow(coins, cutToCoins(combo.Factor, bet), &coins) || isTooMuch;
        else
            factor += combo.Factor;
        // Once set, the flag must stay: after an overflow coins has wrapped round, and later
        // additions that fit would hide it.
        isTooMuch = __builtin_add_overflow(coins, combo.Coins, &coins) || isTooMuch;
    }
    // If each win was cut, factor is still 0 and adds nothing here.
    isTooMuch = __builtin_add_overflow(inCoins(factor, bet), coins, &coins) || isTooMuch;
    return isTooMuch ? MOST_COINS : coins;
}

// What these wins add to the coins of a game whose sum is cut.
std::int64_t addedTo(double before, std::span<const Combo> combos, std::int64_t bet) {
    const auto cut = [bet](double factor) {
        constexpr double tolerance = 0.001;  // of a coin, since the sum of many fractions is never exact
        return static_cast<std::int64_t>(factor * static_cast<double>(bet) + tolerance);
    };
    double factor = before;
    for (const Combo& combo : combos) factor += combo.Factor;
    // Taking the difference lets the spins add up to the cut sum of the game. At a bet of 10, two
    // spins of 0.25 bets pay 2 and then 5 - 2 = 3, together the 5 coins of half a bet.
    return cut(factor) - cut(before);
}

}  // namespace

std::int64_t inCoins(double factor, std::int64_t bet) {
    const double exact = factor * static_cast<double>(bet);
    return exact >= 0x1p63 ? MOST_COINS : static_cast<std::int64_t>(std::nearbyint(exact));
}

bool Combo::hits(Cell cell) const {
    if (!Line) return false;
    auto at = std::ranges::find(Line->Cells, cell);
    // The place of the cell in the line is the number of its bit. The end is tested first, since a
    // cell off the line has no bit.
    return at != Line->Cells.end() && (Hits >> (at - Line->Cells.begin()) & 1) != 0;
}

// Decisions stay allocated and are just marked as not made, so parts can fill them again. CutsWins
// and WonBefore are left as they were.
void Spin::restart(std::int64_t bet, const std::vector<RunningMode>& modes) {
    Bet = bet;
    Modes = modes;
    Reels.clear();
    HasNext = IsForced = false;
    GiftBet = 0;
    for (const auto& decision : Decisions) {
        if (decision) decision->IsMade = false;
    }
    _combos.clear();
    _reelsCombosCount = 0;
}

Combo& Spin::addReelsCombo(const SlotLine& line) {
    // Goes in at the border, so wins of features already there move back. The reference holds
    // until the next win is added, as the vector may then move.
    Combo& combo = *_combos.emplace(_combos.begin() + static_cast<std::ptrdiff_t>(_reelsCombosCount));
    combo.Line = &line;
    _reelsCombosCount++;
    return combo;
}

const Combo* Spin::getCombo(std::string_view ruleName) const {
    auto at = std::ranges::find(_combos, ruleName, &Combo::RuleName);
    return at == _combos.end() ? nullptr : &*at;
}

const Combo* Spin::getCombo(int ruleSetId) const {
    auto at = std::ranges::find(_combos, ruleSetId, &Combo::RuleSetId);
    return at == _combos.end() ? nullptr : &*at;
}

std::size_t Spin::countInWin(Symbol symbol, const Combo& combo) const {
    std::size_t count = 0;
    // Each round clears the lowest bit: hits of 0b1010 visit the cells 1 and 3. A feature's win
    // without a line has no hits, so its line isn't touched.
    for (std::uint64_t hits = combo.Hits; hits; hits &= hits - 1) {
        const Cell cell = combo.Line->Cells[static_cast<std::size_t>(std::countr_zero(hits))];
        count += Reels[cell.Reel].symbols()[cell.Row]->is(symbol);
    }
    return count;
}

double Spin::totalFactor() const {
    double factor = 0;
    for (const Combo& combo : _combos) factor += combo.Factor;
    return factor;
}

std::int64_t Spin::totalWin() const {
    return WonBefore ? addedTo(*WonBefore, _combos, Bet) : coinsOf(_combos, Bet, CutsWins);
}

std::int64_t Spin::worth(const Combo& win) const {
    // Rounded by itself, so these need not add up to totalWin(): at a bet of 10, two wins of 0.25
    // bets are worth 2 coins each, but 5 together if wins aren't cut.
    return coinsOf({&win, 1}, Bet, CutsWins);
}

std::int64_t Spin::lineWin() const {
    return WonBefore ? addedTo(*WonBefore, reelsCombos(), Bet) : coinsOf(reelsCombos(), Bet, CutsWins);
}

}  // namespace pyxa
