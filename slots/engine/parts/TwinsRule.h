/*
 * Declares the rule behind Twins, which swaps symbols for their twins both in a spin's result and,
 * through passing, in single symbols that others ask about.
 */
#pragma once
#include "slots/engine/parts/Twins.h"
#include "slots/engine/rules/During.h"

namespace pyxa {

class TwinsRule : public Part {
public:
    TwinsRule(Rules& rules, const Twins& options);

    Symbol without(Symbol twin) const;  // what it comes with

    void join(Order& order) override;
    std::vector<std::string> cheats() const override { return {"rnd", "all"}; }
    // Any text but "all" goes back to chance.
    void force(std::string_view text) override { _areAll = text == "all"; }
    Symbol passing(const Spin& spin, Symbol symbol, engine::Random& random) const override {
        return _in(spin) ? twinOf(symbol, random) : symbol;
    }

private:
    Symbol twinOf(Symbol symbol, engine::Random& random) const;
    void turn(Spin& spin);

    const std::vector<Symbol> _symbols;
    // The twin at an index belongs to the symbol at that index in _symbols.
    std::vector<Symbol> _twins;
    const Twins _options;
    During _in;
    bool _areAll = false;
};

}  // namespace pyxa
