#pragma once
#include <cstdint>
#include <string>

namespace pyxa {

// A decimal number that keeps its decimals: a price of 4.90 is shown with both.
struct Decimal {
    std::int64_t digits = 0;  // 490
    int decimals = 0;         // 2

    static Decimal of(float number);  // its seven significant digits

    Decimal rounded(int toDecimals) const;  // halves go to the even digit; more decimals are filled with zeros
    std::string text() const;               // "4.90"
    double real() const;
    bool operator==(const Decimal&) const = default;
};

}  // namespace pyxa
