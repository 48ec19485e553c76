#pragma once
#include <cstdint>
#include <vector>

namespace pyxa::MathUtil {

constexpr int MIN_DIGIT = 0, MAX_DIGIT = 9;
constexpr int NO_DIGIT = INT32_MIN;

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

float centsToDollars(std::int64_t cents);

// The average as a multiple of step, up or down at random so that it is right in the long run.
std::int64_t calculateRandomlyRoundedAverage(std::int64_t totalNumbers, std::int64_t sum, std::int64_t step);

// Digits of counters, the units being digit 0. What is no digit gives NO_DIGIT.
std::vector<int> splitIntoDigits(std::int64_t value);  // the highest first, without sign
int digitAt(std::int64_t value, int index);            // negative for negative values
int nextDigit(int digit);
int prevDigit(int digit);

}  // namespace pyxa::MathUtil
