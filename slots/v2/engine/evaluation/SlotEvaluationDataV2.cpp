/*
 * Holds what a spin shows and wins, and answers questions about both. The reels' records are set
 * up first; combos are then added and their factors summed, and only the sums are turned into
 * coins. All combos share one list, with those of the reels at the front and those of features
 * behind, parted by _reelsCombosCount.
 */
#include "slots/v2/engine/evaluation/SlotEvaluationDataV2.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

double sumOf(std::span<const ComboV2> combos) {
    double factor = 0;
    for (const ComboV2& combo : combos) factor += combo.Factor;
    return factor;
}

// Half a coin goes to the even neighbour. What 64 bits can't hold is paid as the most that they can.
std::int64_t coins(double factor, std::int64_t wager) {
    // Limits are checked before the cast, since casting a double that doesn't fit is undefined. A
    // factor of 0.5 on a wager of 5 makes 2.5 and pays 2.
    const double exact = factor * static_cast<double>(wager);
    if (exact >= 0x1p63) return std::numeric_limits<std::int64_t>::max();
    if (exact <= -0x1p63) return std::numeric_limits<std::int64_t>::min();
    return static_cast<std::int64_t>(std::nearbyint(exact));
}

}  // namespace

// Bit i of Hits belongs to the cell at place i in the line. A combo without a line hits no cell.
bool ComboV2::hits(Cell cell) const {
    if (!Line) return false;
    auto at = std::ranges::find(Line->Cells, cell);
    return at != Line->Cells.end() && (Hits >> (at - Line->Cells.begin()) & 1) != 0;
}

// Jackpot contributions are whole coins already, so they are added after the rounding. A sum that
// overflows is paid as the highest number.
std::int64_t SlotEvaluationDataV2::TotalWin() const {
    std::int64_t win = coins(TotalFactor, Wager);
    for (const auto& [name, contribution] : _progressiveJackpotContributions) {
        if (__builtin_add_overflow(win, contribution, &win)) return std::numeric_limits<std::int64_t>::max();
    }
    return win;
}

void SlotEvaluationDataV2::initializeReelsData(const std::vector<SlotReelV2>& reels,
                                               const LockedReels& lockedReelsData) {
    _reelsData.resize(reels.size());
    auto data = _reelsData.begin();
    for (const SlotReelV2& reel : reels) {
        // A locked reel keeps its earlier record. Another record is used again only if nobody else
        // holds it; otherwise a new one is made, so that a result still held elsewhere doesn't
        // change.
        if (const auto* locked = lockedReelsData.find(reel.Index)) {
            *data = *locked;
        } else if (data->use_count() == 1) {
            (*data)->restart(reel);
        } else {
            *data = std::make_shared<ReelEvaluationDataV2>(reel);
        }
        ++data;
    }
}

std::vector<Symbol> SlotEvaluationDataV2::getAllVisibleSymbols() const {
    std::vector<Symbol> symbols;
    for (const auto& reel : _reelsData) {
        symbols.insert(symbols.end(), reel->VisibleStops().begin(), reel->VisibleStops().end());
    }
    return symbols;
}

std::vector<int> SlotEvaluationDataV2::getAllVisibleIndexes() const {
    std::vector<int> indexes;
    for (const auto& reel : _reelsData) {
        indexes.insert(indexes.end(), reel->VisibleStopsIndexes().begin(), reel->VisibleStopsIndexes().end());
    }
    return indexes;
}

// Looks at the first reels only, as many as asked for, which may not be more than there are.
std::size_t SlotEvaluationDataV2::countVisible(Symbol symbol, std::size_t reels) const {
    std::ptrdiff_t count = 0;
    for (const auto& reel : std::span(_reelsData).first(reels)) {
        count += std::ranges::count_if(reel->VisibleStops(), [symbol](Symbol visible) { return *visible == *symbol; });
    }
    return static_cast<std::size_t>(count);
}

std::size_t SlotEvaluationDataV2::countInWin(Symbol symbol, const ComboV2& combo) const {
    std::size_t count = 0;
    // Each step clears the lowest set bit, so 0b1011 visits the cells 0, 1 and 3. A combo with
    // hits must have a line.
    for (std::uint64_t hits = combo.Hits; hits; hits &= hits - 1) {
        const Cell cell = combo.Line->Cells[static_cast<std::size_t>(std::countr_zero(hits))];
        count += *_reelsData[cell.Reel]->VisibleStops()[cell.Row] == *symbol;
    }
    return count;
}

// Needs two reels before this one, so reel must be at least 2.
void SlotEvaluationDataV2::anticipate(std::size_t reel, Symbol symbol) {
    _reelsData[reel]->Anticipation = _reelsData[reel - 2]->shows(symbol) && _reelsData[reel - 1]->shows(symbol);
}

void SlotEvaluationDataV2::anticipateThird(Symbol symbol) {
    // Symbols are counted on all reels to the left. With one each on reels 0, 2 and 3, reel 3
    // turns longer, but reel 2 has seen only one and reel 4 already three.
    for (std::size_t reel = 2; reel < _reelsData.size(); reel++) {
        _reelsData[reel]->Anticipation = countVisible(symbol, reel) == 2;
    }
}

// Inserts behind the last combo of the reels and before those of features, which keeps the two
// parts apart. The next insertion may move the list, so the reference is good only until then.
ComboV2& SlotEvaluationDataV2::addReelsCombo(const SlotLineV2& line) {
    ComboV2& combo = *_combos.emplace(_combos.begin() + static_cast<std::ptrdiff_t>(_reelsCombosCount));
    combo.Line = &line;
    _reelsCombosCount++;
    return combo;
}

// Gives the first match, so a combo of the reels goes before one of a feature; null if there is
// none.
ComboV2* SlotEvaluationDataV2::getCombo(std::string_view ruleName) {
    auto at = std::ranges::find(_combos, ruleName, &ComboV2::RuleName);
    return at == _combos.end() ? nullptr : &*at;
}

ComboV2* SlotEvaluationDataV2::getCombo(int ruleSetId) {
    auto at = std::ranges::find(_combos, ruleSetId, &ComboV2::RuleSetId);
    return at == _combos.end() ? nullptr : &*at;
}

void SlotEvaluationDataV2::addProgressiveJackpot(std::string_view jackpotName) {
    if (std::ranges::find(_progressiveJackpots, jackpotName) == _progressiveJackpots.end()) {
        _progressiveJackpots.emplace_back(jackpotName);
    }
}

// The first contribution to a jackpot stays, and later ones under the same name are ignored.
void SlotEvaluationDataV2::addProgressiveJackpotContribution(std::string_view jackpotName, std::int64_t contribution) {
    if (!_progressiveJackpotContributions.contains(jackpotName)) {
        _progressiveJackpotContributions[std::string(jackpotName)] = contribution;
    }
}

double SlotEvaluationDataV2::getReelsCombosTotalFactor() const {
    return sumOf(std::span(_combos).first(_reelsCombosCount));
}

double SlotEvaluationDataV2::getFeaturesCombosTotalFactor() const {
    return sumOf(std::span(_combos).subspan(_reelsCombosCount));
}

// Rounds once, after summing: three combos of 0.5 on a wager of 1 make 1.5 and pay 2, whereas each
// rounded alone would pay nothing.
std::int64_t SlotEvaluationDataV2::getReelsCombosTotalWin() const {
    return coins(getReelsCombosTotalFactor(), Wager);
}

std::int64_t SlotEvaluationDataV2::getFeaturesCombosTotalWin() const {
    return coins(getFeaturesCombosTotalFactor(), Wager);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
