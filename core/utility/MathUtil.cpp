/*
 * Calculates amounts in 64-bit integers, where a product that doesn't fit throws. Factors become
 * whole numbers of a power of ten before they touch an amount, so no amount passes through a
 * float.
 */
#include "core/utility/MathUtil.h"

#include <cmath>
#include <limits>
#include <stdexcept>

#include "core/utility/Decimal.h"

namespace pyxa::MathUtil {

bool nearEqual(double currValue, double value) {
    return std::abs(currValue - value) < 1e-6;
}

std::int64_t roundToEven(double value) {
    using Limits = std::numeric_limits<std::int64_t>;
    double rounded = std::nearbyint(value);
    if (std::isnan(rounded)) return 0;
    // The largest 64-bit integer has no exact double; 2^63 is the first one too large to convert.
    if (rounded >= 0x1p63) return Limits::max();
    return rounded < -0x1p63 ? Limits::min() : static_cast<std::int64_t>(rounded);
}

std::int64_t product(std::int64_t a, std::int64_t b) {
    std::int64_t result = 0;
    if (__builtin_mul_overflow(a, b, &result)) throw std::overflow_error("The amount is too large");
    return result;
}

std::int64_t powerOfTen(int power) {
    std::int64_t result = 1;
    for (int i = 0; i < power; i++) result = product(result, 10);
    return result;
}

// The fraction is cut after each factor, not once at the end: 15 coins times 1.25 and 1.5 at level
// 2 are 15 * 125 / 100 = 18, then 18 * 150 / 100 = 27, though the exact product is 28.125.
std::int64_t multiply(std::int64_t value, float multiplier, float secondMultiplier, int arithmeticPrecisionLevel) {
    const int level = arithmeticPrecisionLevel < 1 ? 1 : arithmeticPrecisionLevel;
    const std::int64_t scale = powerOfTen(level);
    for (float factor : {multiplier, secondMultiplier}) {
        value = product(value, Decimal::of(factor).rounded(level).digits) / scale;
    }
    return value;
}

// 41 becomes 50, while 40 stays.
std::int64_t getRoundedCredits(std::int64_t value) {
    return value % 10 == 0 ? value : value / 10 * 10 + 10;
}

}  // namespace pyxa::MathUtil
