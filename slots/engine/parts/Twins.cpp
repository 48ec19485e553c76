#include "slots/engine/parts/Twins.h"

#include "slots/engine/rules/During.h"

namespace pyxa {
namespace {

class TwinsRule : public Part {
public:
    TwinsRule(Rules& rules, const Twins& options)
        : Part(rules, options.Name),
          _symbols(rules.Tables.symbols(options.Of)),
          _options(options),
          _in(rules, options.In) {
        for (Symbol symbol : _symbols)
            _twins.push_back(rules.Tables.symbol(symbol->Name + std::string(options.Suffix)));
        rules.Tables.record(options.Of, options.Suffix, options.Hits, options.Among);
    }

    void join(Order& order) override {
        _in.connect();
        order.at<&TwinsRule::turn>(Step::Values, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "all"}; }
    void force(std::string_view text) override { _areAll = text == "all"; }

    Symbol passing(const Spin& spin, Symbol symbol, engine::Random& random) const override {
        return _in(spin) ? twinOf(symbol, random) : symbol;
    }

private:
    Symbol twinOf(Symbol symbol, engine::Random& random) const {
        const auto found = std::ranges::find(_symbols, symbol);
        if (found == _symbols.end()) return symbol;
        const bool isDrawn =
            random.below(static_cast<std::uint32_t>(_options.Among)) < static_cast<std::uint32_t>(_options.Hits);
        return isDrawn || _areAll ? _twins[static_cast<std::size_t>(found - _symbols.begin())] : symbol;
    }
    void turn(Spin& spin) {
        if (!_in(spin)) return;
        for (SpunReel& reel : spin.Reels) {
            for (std::size_t row = 0; row < reel.symbols().size(); row++) {
                const Symbol landed = reel.symbols()[row], twin = twinOf(landed, _rules.Randomizer);
                if (twin != landed) reel.replace(row, twin);
            }
        }
    }

    const std::vector<Symbol> _symbols;
    std::vector<Symbol> _twins;
    const Twins _options;
    During _in;
    bool _areAll = false;
};

}  // namespace

Part* Twins::make(Rules& rules) const {
    return new TwinsRule(rules, *this);
}

}  // namespace pyxa
