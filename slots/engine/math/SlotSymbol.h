#pragma once
#include <algorithm>
#include <cstdint>
#include <span>
#include <string>

namespace pyxa {

// A symbol of one machine. Its mathematics own it; strips, rules and windows point to it.
class SlotSymbol {
public:
    SlotSymbol(std::string name, double factor, bool isBonus, std::uint8_t kind, std::string title = {})
        : Name(std::move(name)), IsBonus(isBonus), Kind(kind), Title(std::move(title)), _factor(factor) {}

    const std::string Name;
    const bool IsBonus;
    const std::uint8_t Kind;  // what rules tell apart within one machine, from 1 on; coins of any value are of one kind
    const std::string Title;  // of a coin that wins something with a name, such as a jackpot

    // What the symbol multiplies a win by, or what it is worth in bets. NaN for a symbol without a factor.
    double factor() const { return _factor; }

    // Whether both are of one kind, whatever they are worth; pointers tell even coins of two values apart. No symbol is
    // like a null one: parts may ask for symbols that a machine doesn't have.
    bool is(const SlotSymbol* other) const { return other && Kind == other->Kind; }
    bool isAnyOf(std::span<SlotSymbol* const> others) const {
        return std::ranges::any_of(others, [this](const SlotSymbol* other) { return is(other); });
    }

private:
    const double _factor;
};

using Symbol = SlotSymbol*;

// What the symbols of a win make of its factor. Symbols without a factor are skipped.
double multiplyFactors(std::span<const Symbol> symbols);
double sumFactors(std::span<const Symbol> symbols);   // only what is above 0; 1 if there is nothing
double readFactors(std::span<const Symbol> symbols);  // the number their names spell; 0 if they spell none

}  // namespace pyxa
