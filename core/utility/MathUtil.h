#pragma once
#include <cstdint>

namespace pyxa::MathUtil {

// Whether two factors or places count as the same.
bool nearEqual(double currValue, double value);

// The nearest whole number, halves to the even one: how every win is rounded. Clamped to 64 bits; not-a-number is 0.
std::int64_t roundToEven(double value);

// Coins that don't fit 64 bits throw instead of wrapping round.
std::int64_t product(std::int64_t a, std::int64_t b);
std::int64_t powerOfTen(int power);

// A number of coins times two factors that count with so many decimals, at least one; what is below a coin is cut.
std::int64_t multiply(std::int64_t value, float multiplier, float secondMultiplier, int arithmeticPrecisionLevel);

// The next multiple of ten: packages never show odd coins.
std::int64_t getRoundedCredits(std::int64_t value);

}  // namespace pyxa::MathUtil
