/*
 * Turns a float into whole digits and a count of decimals, rounds that pair, and gives it back as
 * text or as a double.
 */
#include "core/utility/Decimal.h"

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "core/utility/MathUtil.h"
#include "engine/base/Format.h"

namespace pyxa {

Decimal Decimal::of(float number) {
    if (!std::isfinite(number)) throw std::overflow_error("The number has no decimal form");
    char buffer[32];  // "-1.234500e+00"
    const char* end = std::to_chars(buffer, std::end(buffer), number, std::chars_format::scientific, 6).ptr;
    const std::string_view text(buffer, end);
    const std::size_t mark = text.find('e');
    Decimal result;
    for (char c : text.substr(0, mark)) {
        if (c >= '0' && c <= '9') result.digits = result.digits * 10 + (c - '0');
    }
    if (number < 0) result.digits = -result.digits;
    int exponent = 0;
    // from_chars accepts a minus but no plus, so a plus is stepped over.
    std::from_chars(buffer + mark + (text[mark + 1] == '+' ? 2 : 1), end, exponent);
    // Six digits follow the point: 12.5 is written 1.250000e+01, which gives 1250000 with 5
    // decimals, and the loop shortens that to 125 with 1.
    result.decimals = 6 - exponent;
    if (result.decimals < 0) return result.rounded(0);
    for (; result.decimals > 0 && result.digits % 10 == 0; result.decimals--) result.digits /= 10;
    return result;
}

Decimal Decimal::rounded(int toDecimals) const {
    int surplus = decimals - toDecimals;
    if (surplus <= 0) return {MathUtil::product(digits, MathUtil::powerOfTen(-surplus)), toDecimals};
    if (surplus > 18) return {0, toDecimals};
    const std::int64_t unit = MathUtil::powerOfTen(surplus), twiceRest = std::abs(digits % unit) * 2;
    std::int64_t whole = digits / unit;
    // Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4, and -3.5 gives -4.
    if (twiceRest > unit || (twiceRest == unit && whole % 2 != 0)) whole += digits < 0 ? -1 : 1;
    return {whole, toDecimals};
}

std::string Decimal::text() const {
    std::string text = engine::numberText(digits);
    if (decimals <= 0) return text;
    const std::size_t sign = digits < 0 ? 1 : 0, places = static_cast<std::size_t>(decimals);
    // Zeros go in behind the sign until a digit stands before the point: -5 with 2 decimals
    // becomes -005, then -0.05.
    if (text.size() - sign <= places) text.insert(sign, places + 1 + sign - text.size(), '0');
    return text.insert(text.size() - places, 1, '.');
}

double Decimal::real() const {
    return static_cast<double>(digits) / std::pow(10, decimals);
}

}  // namespace pyxa
