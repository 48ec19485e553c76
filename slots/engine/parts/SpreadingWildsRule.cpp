/*
 * Finds out which of the chosen reels a wild covers, and fills these with it in the sight. Either
 * the reels decide by showing the wild, or chance does: then `cover` draws a bit mask, from a
 * chance for each reel or from a number of reels, and records it as the spin's decision. `spreads`
 * answers from that mask or from the symbols, so whoever asks later learns the same as `spread`
 * did.
 */
#include "slots/engine/parts/SpreadingWildsRule.h"

#include <algorithm>
#include <bit>

#include "slots/engine/math/TextTable.h"

namespace pyxa {

SpreadingWildsRule::SpreadingWildsRule(Rules& rules, const SpreadingWilds& options)
    : Deciding(rules, options.Name),
      Wild(rules.Tables.symbol(options.Wild)),
      GrowsEarly(options.GrowsEarly),
      Stays(options.Stays),
      _in(rules, options.In),
      _isWholeOnly(options.IsWholeOnly),
      _count(options.Count.empty() ? WeightedValues<double>{{}, {{}}} : rules.Tables.weightedNumbers(options.Count)) {
    for (std::string_view reel : split(options.Reels)) Reels.push_back(rules.reel(reel));
    rules.Tables.record(options.Wild, options.Reels, options.IsWholeOnly);
    if (!options.Count.empty()) rules.Tables.record(options.Count);
    if (options.Chances.empty()) return;
    rules.Tables.record(options.Chances);
    for (std::string_view text : split(options.Chances, ",")) {
        const std::vector<std::string_view> words = split(text);
        if (words.size() != 3 || words[1] != "in")
            throw std::invalid_argument("'" + std::string(text) + "' is no chance such as 1 in 5");
        _chances.push_back({wholeNumber(words[0]), wholeNumber(words[2])});
    }
    if (_chances.size() != Reels.size()) throw std::invalid_argument("Each reel needs a chance of its own");
}

std::vector<std::string> SpreadingWildsRule::cheats() const {
    std::vector<std::string> texts;
    if (!isDrawn()) return texts;
    texts.emplace_back("rnd");
    for (unsigned reels = 0; reels < 1U << Reels.size(); reels++) {
        texts.emplace_back();
        // Character i stands for Reels[i]: three reels give eight texts, from "000" to "111".
        for (std::size_t i = 0; i < Reels.size(); i++) texts.back() += (reels >> i & 1) != 0 ? '1' : '0';
    }
    return texts;
}

void SpreadingWildsRule::force(std::string_view text) {
    _fixed = text == "rnd" ? "" : text;
}

bool SpreadingWildsRule::spreads(const Spin& spin, std::size_t reel) const {
    if (isDrawn()) return in(spin) && (in(spin)->Reels >> reel & 1) != 0;
    const SpunReel& spun = spin.Reels[reel];
    const bool isCell = spun.symbols().size() == 1;  // of a board that takes the reels' place
    if (isCell || !spun.shows(Wild) || !_in(spin)) return false;
    return !_isWholeOnly || std::ranges::all_of(spun.symbols(), [this](Symbol shown) { return shown->is(Wild); });
}

void SpreadingWildsRule::cover(Spin& spin) {
    if (!_in(spin)) return;
    // The greater of the awarded and the drawn number holds, so an award of 2 still gives two
    // reels if 0 is drawn. The exchange uses the award up.
    const std::uint64_t reels =
        _count.Values.empty() ? drawReels()
                              : drawSoMany(std::max(std::exchange(_awarded, 0), static_cast<int>(_rules.draw(_count))));
    if (reels == 0) return;
    decide(spin).Reels = reels;
    // Has to happen before `spread` fills the sight, or what lies beneath the wilds would be lost.
    _rules.Beneath = _rules.Sight;
}

std::uint64_t SpreadingWildsRule::drawReels() {
    std::uint64_t reels = 0;
    for (std::size_t i = 0; i < Reels.size(); i++) {
        const bool isDrawn = _rules.Randomizer.below(static_cast<std::uint32_t>(_chances[i].Of)) <
                             static_cast<std::uint32_t>(_chances[i].Hits);
        // The bit is the reel's own index, not its position in `Reels`: with reels 1 and 3, a
        // fixed "01" gives 1 << 3 = 8.
        reels |= std::uint64_t{_fixed.empty() ? isDrawn : _fixed[i] == '1'} << Reels[i];
    }
    return reels;
}

std::uint64_t SpreadingWildsRule::drawSoMany(int count) {
    std::uint64_t reels = 0;
    for (std::size_t i = 0; i < _fixed.size(); i++) reels |= std::uint64_t{_fixed[i] == '1'} << Reels[i];
    // A reel drawn twice sets the same bit again, so drawing goes on until `count` different ones
    // are found; `count` may not exceed their number.
    while (_fixed.empty() && std::popcount(reels) < count)
        reels |= std::uint64_t{1} << Reels[_rules.Randomizer.below(static_cast<std::uint32_t>(Reels.size()))];
    return reels;
}

void SpreadingWildsRule::spread(Spin& spin) {
    // Must come first, because `spreads` reads the decision made there.
    if (isDrawn()) cover(spin);
    for (std::size_t reel : Reels) {
        if (spreads(spin, reel)) _rules.Sight.fill(reel, Wild->Kind, spin.Reels[reel].reel().Offsets.size());
    }
}

}  // namespace pyxa
