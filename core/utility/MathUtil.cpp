#include "core/utility/MathUtil.h"

#include <cmath>
#include <limits>
#include <stdexcept>

#include "core/utility/Decimal.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"

namespace pyxa::MathUtil {

bool nearEqual(double currValue, double value) {
    return std::abs(currValue - value) < 1e-6;
}

std::int64_t roundToEven(double value) {
    using Limits = std::numeric_limits<std::int64_t>;
    double rounded = std::nearbyint(value);
    if (std::isnan(rounded)) return 0;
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

std::int64_t multiply(std::int64_t value, float multiplier, float secondMultiplier, int arithmeticPrecisionLevel) {
    const int level = arithmeticPrecisionLevel < 1 ? 1 : arithmeticPrecisionLevel;
    const std::int64_t scale = powerOfTen(level);
    for (float factor : {multiplier, secondMultiplier}) {
        value = product(value, Decimal::of(factor).rounded(level).digits) / scale;
    }
    return value;
}

std::int64_t getRoundedCredits(std::int64_t value) {
    return value % 10 == 0 ? value : value / 10 * 10 + 10;
}

float centsToDollars(std::int64_t cents) {
    return static_cast<float>(cents) / 100.0F;
}

std::int64_t calculateRandomlyRoundedAverage(std::int64_t totalNumbers, std::int64_t sum, std::int64_t step) {
    if (totalNumbers == 0) return 0;
    const std::int64_t average = sum / totalNumbers, rest = average % step;
    const bool up = engine::Random().real() * static_cast<double>(step) < static_cast<double>(rest);
    return average - rest + (up ? step : 0);
}

std::vector<int> splitIntoDigits(std::int64_t value) {
    std::vector<int> digits;
    for (char c : engine::numberText(value)) {
        if (c != '-') digits.push_back(c - '0');
    }
    return digits;
}

int digitAt(std::int64_t value, int index) {
    if (index < 0) return NO_DIGIT;
    return index > 18 ? 0 : static_cast<int>(value / powerOfTen(index) % 10);
}

int nextDigit(int digit) {
    if (digit < MIN_DIGIT || digit > MAX_DIGIT) return NO_DIGIT;
    return digit == MAX_DIGIT ? MIN_DIGIT : digit + 1;
}

int prevDigit(int digit) {
    if (digit < MIN_DIGIT || digit > MAX_DIGIT) return NO_DIGIT;
    return digit == MIN_DIGIT ? MAX_DIGIT : digit - 1;
}

}  // namespace pyxa::MathUtil
