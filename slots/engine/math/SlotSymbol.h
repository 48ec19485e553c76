#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace Kelvra::Pyxa::Slots {

// A symbol of one machine. Its math config creates and owns it; strips, rules and windows point to it.
class SlotSymbol {
public:
    SlotSymbol(std::string name, double factor, bool isBonus, std::uint8_t kind)
        : Name(std::move(name)), IsBonus(isBonus), Kind(kind), _factor(factor) {}

    const std::string Name;
    const bool IsBonus;
    const std::uint8_t Kind;  // numbers what rules tell apart within one machine, from 1 on

    // What the symbol multiplies a win by, or what it is worth. NaN for a symbol without a factor.
    double Factor() const { return _factor; }

    // An ordinary symbol equals only itself. Dynamic symbols of one name equal each other, whatever their factors.
    bool operator==(const SlotSymbol& other) const { return Kind == other.Kind; }

protected:
    double _factor;
};

// A symbol whose value changes during play, such as a star that carries another prize each time it lands.
class DynamicSlotSymbol : public SlotSymbol {
public:
    DynamicSlotSymbol(std::string name, double factor, bool isBonus, std::uint8_t kind)
        : SlotSymbol(std::move(name), factor, isBonus, kind), _baseFactor(factor) {}

    double BaseFactor() const { return _baseFactor; }
    void SetFactor(double factor) { _factor = factor; }
    void SetBaseFactor(double factor) { _factor = _baseFactor = factor; }

private:
    double _baseFactor;
};

using Symbol = SlotSymbol*;

// What the symbols of a win make of its factor. Symbols without a factor are skipped.
double multiplyFactors(std::span<const Symbol> symbols);
double sumFactors(std::span<const Symbol> symbols);   // only what is above 0; 1 if there is nothing
double readFactors(std::span<const Symbol> symbols);  // the number their names spell; 0 if they spell none

}  // namespace Kelvra::Pyxa::Slots
