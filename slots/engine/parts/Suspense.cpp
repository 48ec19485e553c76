/*
 * Tells which reels to hold back while a great win seems near. The rule joins no step and changes
 * nothing: it only reads the symbols of a spin that is already settled. The show draws once in
 * begin whether this spin gets suspense, and holdsBack then asks the rule reel by reel. Without
 * begin, the draw of the spin before would still count.
 */
#include "slots/engine/parts/Suspense.h"

#include <algorithm>

#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

class SuspenseRule : public Part {
public:
    SuspenseRule(Rules& rules, const Suspense& options)
        : Part(rules, options.Name),
          Chance(options.Chance),
          ChanceInFeatures(options.ChanceInFeatures),
          _before(rules.Tables.symbols(options.Before)),
          _isOnLine(options.OnLine) {
        // "WILD WILD, H7 WILD100X" becomes two patterns of two entries, and each entry is a list
        // of symbols that fit there.
        for (std::string_view text : split(options.After, ",\n")) {
            auto& pattern = _after.emplace_back();
            for (std::string_view names : split(text)) pattern.push_back(rules.Tables.symbols(names));
        }
        for (std::string_view reel : split(options.Reels)) _reels.push_back(rules.reel(reel));
    }

    const double Chance, ChanceInFeatures;
    bool isFelt(const Spin& spin, std::size_t reel) const {
        if (!_reels.empty() && std::ranges::find(_reels, reel) == _reels.end()) return false;
        // A pattern of two entries covers reels 0 and 1, so it is felt from reel 2 on. The size is
        // tested first, which also keeps liesOnLine to cells before this reel.
        const auto lies = [&](const Pattern& pattern) { return pattern.size() <= reel && liesOnLine(pattern, spin); };
        const auto lands = [&](Symbol symbol) {
            const auto isOn = [&](Cell cell) { return spin.Reels[cell.Reel].symbols()[cell.Row]->is(symbol); };
            const auto shows = [=](const SpunReel& each) { return each.shows(symbol); };
            // All reels are searched, also those yet to stop, so this answer is the same for each
            // reel that may be held back.
            return _isOnLine ? std::ranges::any_of(_rules.lines().front()->Cells, isOn)
                             : std::ranges::any_of(spin.Reels, shows);
        };
        return std::ranges::any_of(_after, lies) || std::ranges::any_of(_before, lands);
    }

    void join(Order&) override {}

private:
    using Pattern = std::vector<std::vector<Symbol>>;  // what may lie on each reel

    // Entry i is held against cell i of the first line, so the line needs at least as many cells
    // as the pattern has entries.
    bool liesOnLine(const Pattern& pattern, const Spin& spin) const {
        const std::vector<Cell>& cells = _rules.lines().front()->Cells;
        for (std::size_t i = 0; i < pattern.size(); i++) {
            const Symbol shown = spin.Reels[cells[i].Reel].symbols()[cells[i].Row];
            if (!shown->isAnyOf(pattern[i])) return false;
        }
        return true;
    }

    const std::vector<Symbol> _before;
    const bool _isOnLine;  // where they must land
    std::vector<Pattern> _after;
    std::vector<std::size_t> _reels;
};

class SuspenseShow : public Show {
public:
    SuspenseShow(SlotGameController& game, const SuspenseRule& rule) : Show(game, rule), _rule(rule) {}

    Routine begin(const Spin& spin) override {
        _isDrawn = _random.real() < (spin.isBaseGame() ? _rule.Chance : _rule.ChanceInFeatures);
        co_return;
    }
    bool holdsBack(const Spin& spin, std::size_t reel) const override { return _isDrawn && _rule.isFelt(spin, reel); }

private:
    const SuspenseRule& _rule;
    engine::Random _random;  // for the show alone
    bool _isDrawn = false;
};

}  // namespace

Part* Suspense::make(Rules& rules) const {
    return new Shown<SuspenseRule, SuspenseShow>(rules, *this);
}

}  // namespace pyxa
