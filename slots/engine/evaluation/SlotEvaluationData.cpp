/*
 * Fills the result of a spin and answers questions about it. Reels are set up first, then wins and
 * jackpots are added, and TotalWin() turns the final factor into coins. All combos share one list,
 * with those on lines in front and _reelsCombosCount marking where features begin, so every
 * insertion has to keep that border. Coins are rounded and capped in one place, for the total as
 * for its parts.
 */
#include "slots/engine/evaluation/SlotEvaluationData.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace Kelvra::Pyxa::Slots {
namespace {

double sumOf(std::span<const Combo> combos) {
    double factor = 0;
    for (const Combo& combo : combos) factor += combo.Factor;
    return factor;
}

// Half a coin goes to the even neighbour. What 64 bits can't hold is paid as the most that they can.
std::int64_t coins(double factor, std::int64_t wager) {
    const double exact = factor * static_cast<double>(wager);
    // The largest 64-bit integer has no exact double, and the nearest one is 2^63, already one too
    // many. Casting a double out of range is undefined, so the limits are tested before it.
    if (exact >= 0x1p63) return std::numeric_limits<std::int64_t>::max();
    if (exact <= -0x1p63) return std::numeric_limits<std::int64_t>::min();
    return static_cast<std::int64_t>(std::nearbyint(exact));
}

}  // namespace

bool Combo::hits(Cell cell) const {
    if (!Line) return false;
    auto at = std::ranges::find(Line->Cells, cell);
    // The position of the cell on the line is the number of its bit: with Hits 0b101 the first and
    // third cells belong to the win, the second does not. A line may thus have 64 cells at most.
    return at != Line->Cells.end() && (Hits >> (at - Line->Cells.begin()) & 1) != 0;
}

std::int64_t SlotEvaluationData::TotalWin() const {
    // TotalFactor is zero until finalizeTotalFactor() or the machine sets it, and then only
    // jackpots count here.
    std::int64_t win = coins(TotalFactor, Wager);
    for (const auto& [name, contribution] : _progressiveJackpotContributions) {
        if (__builtin_add_overflow(win, contribution, &win)) return std::numeric_limits<std::int64_t>::max();
    }
    return win;
}

void SlotEvaluationData::initializeReelsData(const std::vector<SlotReel>& reels,
                                               const LockedReels& lockedReelsData) {
    _reelsData.resize(reels.size());
    auto data = _reelsData.begin();
    for (const SlotReel& reel : reels) {
        // The key is the reel's own index, not its place in the list. Where no lock applies, a use
        // count of 1 means that only this result holds the record, which can then be overwritten.
        // An empty place counts 0 and a record that somebody else still holds counts more: both
        // get a new record, and the holder's stays as it was.
        if (const auto* locked = lockedReelsData.find(reel.Index)) {
            *data = *locked;
        } else if (data->use_count() == 1) {
            (*data)->restart(reel);
        } else {
            *data = std::make_shared<ReelEvaluationData>(reel);
        }
        ++data;
    }
}

std::vector<Symbol> SlotEvaluationData::getAllVisibleSymbols() const {
    std::vector<Symbol> symbols;
    for (const auto& reel : _reelsData) {
        symbols.insert(symbols.end(), reel->VisibleStops().begin(), reel->VisibleStops().end());
    }
    return symbols;
}

std::vector<int> SlotEvaluationData::getAllVisibleIndexes() const {
    std::vector<int> indexes;
    for (const auto& reel : _reelsData) {
        indexes.insert(indexes.end(), reel->VisibleStopsIndexes().begin(), reel->VisibleStopsIndexes().end());
    }
    return indexes;
}

std::size_t SlotEvaluationData::countVisible(Symbol symbol, std::size_t reels) const {
    std::ptrdiff_t count = 0;
    // first() does not check its argument: there must be at least so many reels.
    for (const auto& reel : std::span(_reelsData).first(reels)) {
        count += std::ranges::count_if(reel->VisibleStops(), [symbol](Symbol visible) { return *visible == *symbol; });
    }
    return static_cast<std::size_t>(count);
}

std::size_t SlotEvaluationData::countInWin(Symbol symbol, const Combo& combo) const {
    std::size_t count = 0;
    // Each round clears the lowest bit set: 0b1011 visits cells 0, 1 and 3. A win of a feature has
    // no hits by default, so its missing line is never read.
    for (std::uint64_t hits = combo.Hits; hits; hits &= hits - 1) {
        const Cell cell = combo.Line->Cells[static_cast<std::size_t>(std::countr_zero(hits))];
        count += *_reelsData[cell.Reel]->VisibleStops()[cell.Row] == *symbol;
    }
    return count;
}

void SlotEvaluationData::anticipate(std::size_t reel, Symbol symbol) {
    // Needs two reels to the left, so reel must be 2 or more. The flag is also cleared if either
    // lacks the symbol.
    _reelsData[reel]->Anticipation = _reelsData[reel - 2]->shows(symbol) && _reelsData[reel - 1]->shows(symbol);
}

void SlotEvaluationData::anticipateThird(Symbol symbol) {
    for (std::size_t reel = 2; reel < _reelsData.size(); reel++) {
        // Exactly two, since a third one has already won. If the reels show 1, 0, 1, 1 and 0 of
        // the symbol, only reel 3 is flagged: 1, 2 and 3 stand to the left of reels 2, 3 and 4.
        _reelsData[reel]->Anticipation = countVisible(symbol, reel) == 2;
    }
}

Combo& SlotEvaluationData::addReelsCombo(const SlotLine& line) {
    // Goes behind the last win on a line and before the first of a feature. The insertion may move
    // the others, so references, pointers and spans from earlier calls must not be used after it.
    Combo& combo = *_combos.emplace(_combos.begin() + static_cast<std::ptrdiff_t>(_reelsCombosCount));
    combo.Line = &line;
    _reelsCombosCount++;
    return combo;
}

Combo* SlotEvaluationData::getCombo(std::string_view ruleName) {
    auto at = std::ranges::find(_combos, ruleName, &Combo::RuleName);
    return at == _combos.end() ? nullptr : &*at;
}

Combo* SlotEvaluationData::getCombo(int ruleSetId) {
    // Combos without a rule set carry -1, so asking for -1 finds the first of those.
    auto at = std::ranges::find(_combos, ruleSetId, &Combo::RuleSetId);
    return at == _combos.end() ? nullptr : &*at;
}

void SlotEvaluationData::addProgressiveJackpot(std::string_view jackpotName) {
    if (std::ranges::find(_progressiveJackpots, jackpotName) == _progressiveJackpots.end()) {
        _progressiveJackpots.emplace_back(jackpotName);
    }
}

void SlotEvaluationData::addProgressiveJackpotContribution(std::string_view jackpotName, std::int64_t contribution) {
    // The first contribution of a jackpot stands, and later ones under the same name are ignored.
    if (!_progressiveJackpotContributions.contains(jackpotName)) {
        _progressiveJackpotContributions[std::string(jackpotName)] = contribution;
    }
}

double SlotEvaluationData::getReelsCombosTotalFactor() const {
    return sumOf(std::span(_combos).first(_reelsCombosCount));
}

double SlotEvaluationData::getFeaturesCombosTotalFactor() const {
    return sumOf(std::span(_combos).subspan(_reelsCombosCount));
}

std::int64_t SlotEvaluationData::getReelsCombosTotalWin() const {
    // Rounded by itself, so the two parts need not add up to TotalWin(): at a wager of 10, factors
    // of 0.25 on lines and 0.25 from features give 2 and 2 coins, but 5 together.
    return coins(getReelsCombosTotalFactor(), Wager);
}

std::int64_t SlotEvaluationData::getFeaturesCombosTotalWin() const {
    return coins(getFeaturesCombosTotalFactor(), Wager);
}

}  // namespace Kelvra::Pyxa::Slots
