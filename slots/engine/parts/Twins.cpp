/*
 * Turns symbols in sight into their twins by chance. The constructor pairs each symbol with the
 * twin named after it plus the suffix, and turn replaces symbols at Step::Values in spins that _in
 * admits.
 */
#include "slots/engine/parts/TwinsRule.h"

namespace pyxa {

Part* Twins::make(Rules& rules) const {
    return new TwinsRule(rules, *this);
}

TwinsRule::TwinsRule(Rules& rules, const Twins& options)
    : Part(rules, options.Name), _symbols(rules.Tables.symbols(options.Of)), _options(options), _in(rules, options.In) {
    // Kept in the order of _symbols, for without and twinOf find the partner by the same index.
    for (Symbol symbol : _symbols) _twins.push_back(rules.Tables.symbol(symbol->Name + std::string(options.Suffix)));
    rules.Tables.record(options.Of, options.Suffix, options.Hits, options.Among);
}

void TwinsRule::join(Order& order) {
    _in.connect();
    order.at<&TwinsRule::turn>(Step::Values, *this);
}

Symbol TwinsRule::without(Symbol twin) const {
    const auto found = std::ranges::find_if(_twins, [=](Symbol each) { return each->is(twin); });
    // What is no twin comes back as it is.
    return found == _twins.end() ? twin : _symbols[static_cast<std::size_t>(found - _twins.begin())];
}

Symbol TwinsRule::twinOf(Symbol symbol, engine::Random& random) const {
    const auto found = std::ranges::find(_symbols, symbol);
    if (found == _symbols.end()) return symbol;
    // With 1 of 10, only a 0 among 0 to 9 hits. The number is drawn even if _areAll decides, so
    // forcing twins takes no fewer draws.
    const bool isDrawn =
        random.below(static_cast<std::uint32_t>(_options.Among)) < static_cast<std::uint32_t>(_options.Hits);
    return isDrawn || _areAll ? _twins[static_cast<std::size_t>(found - _symbols.begin())] : symbol;
}

void TwinsRule::turn(Spin& spin) {
    if (!_in(spin)) return;
    for (SpunReel& reel : spin.Reels) {
        for (std::size_t row = 0; row < reel.symbols().size(); row++) {
            const Symbol landed = reel.symbols()[row], twin = twinOf(landed, _rules.Randomizer);
            if (twin != landed) reel.replace(row, twin);
        }
    }
}

}  // namespace pyxa
