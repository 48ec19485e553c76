/*
 * Folds the factors or the names of a win's symbols into one number, by product, sum or reading.
 */
#include "slots/engine/math/SlotSymbol.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace pyxa {

double multiplyFactors(std::span<const Symbol> symbols) {
    double product = 1;
    for (Symbol symbol : symbols) {
        if (!std::isnan(symbol->factor())) product *= symbol->factor();
    }
    return product;
}

double sumFactors(std::span<const Symbol> symbols) {
    double sum = 0;
    for (Symbol symbol : symbols) {
        // A comparison with NaN is false, so this skips symbols without a factor, too.
        if (symbol->factor() > std::numeric_limits<double>::denorm_min()) sum += symbol->factor();
    }
    return sum > 0 ? sum : 1;
}

double readFactors(std::span<const Symbol> symbols) {
    char digits[16];
    std::size_t length = 0;
    for (Symbol symbol : symbols) {
        for (char c : symbol->Name) {
            if (length == sizeof digits) return 0;
            digits[length++] = c;
        }
    }
    int number = 0;
    auto [end, error] = std::from_chars(digits, digits + length, number);
    // "1" and "0" spell 10; a name such as "BAR", or no symbols at all, leaves 0.
    return error == std::errc{} && end == digits + length ? number : 0;
}

}  // namespace pyxa
