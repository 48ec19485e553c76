/*
 * Writes numbers as text and fills the places in braces of a format string. format copies plain
 * characters and gives each place to fillPlace, which picks the value, has TextValue::text apply
 * the specifier and pads the result. Specifiers work on a number that is text already, not on its
 * binary value. Malformed places and braces end in std::invalid_argument.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "engine/base/Text.h"

namespace engine {
namespace {

template <class T, class... How>
std::string digitsOf(T number, How... how) {
    char digits[512];
    return std::string(digits, std::to_chars(digits, std::end(digits), number, how...).ptr);
}

template <class T>
std::string realText(T number) {
    T size = std::abs(number);
    // Within these limits a number is written without an exponent: 0.00001 stays so instead of
    // becoming "1e-05". Outside them the shorter form is taken, so 1e20 gives "1e+20". NaN fails
    // both comparisons and goes that way too.
    bool isPlain = size == 0 || (size >= T(1e-5) && size < T(1e15));
    return isPlain ? digitsOf(number, std::chars_format::fixed) : digitsOf(number);
}

[[noreturn]] void fail(std::string_view why) {
    throw std::invalid_argument(std::string(why));
}

// Takes -99 to 99, and the digits must fill the whole text: an empty one, a space or a plus sign
// fails.
int readNumber(std::string_view text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    bool isValid = error == std::errc{} && end == text.data() + text.size() && number > -100 && number < 100;
    if (!isValid) fail("A place in braces has no valid number");
    return number;
}

std::string withDecimals(const std::string& number, int decimals) {
    // Whole numbers get their zeros as text, "500" becoming "500.00", because a large 64-bit
    // integer would lose digits as a double. Anything else is parsed and rounded, which also
    // writes out an exponent.
    bool isWhole = number.find_first_not_of("-0123456789") == std::string::npos;
    if (isWhole) return decimals > 0 ? number + '.' + std::string(static_cast<std::size_t>(decimals), '0') : number;
    double value = 0;
    std::from_chars(number.data(), number.data() + number.size(), value);
    return digitsOf(value, std::chars_format::fixed, decimals);
}

// The pattern 000.0: at least three digits and exactly one decimal.
std::string withDigits(const std::string& number, std::string_view pattern) {
    // For "-7.5" and the pattern 000.0, whole is 3 and one decimal is kept. One digit stands
    // before the point, so two zeros go in after the sign: "-007.5".
    std::size_t whole = std::min(pattern.find('.'), pattern.size());
    std::string text = withDecimals(number, whole < pattern.size() ? static_cast<int>(pattern.size() - whole - 1) : 0);
    std::size_t first = text.starts_with('-') ? 1 : 0;
    std::size_t digits = std::min(text.find('.'), text.size()) - first;
    return digits < whole ? text.insert(first, whole - digits, '0') : text;
}

// A positive width puts the spaces in front, a negative one behind. Longer text is never cut.
std::string aligned(std::string text, int width) {
    std::size_t length = characterCount(text), least = static_cast<std::size_t>(std::abs(width));
    if (length >= least) return text;
    return text.insert(width < 0 ? text.size() : 0, least - length, ' ');
}

// What stands between two braces: a value's number, its width and its specifier.
std::string fillPlace(std::string_view place, std::initializer_list<TextValue> values) {
    // "0,8:N0" splits into value 0, width 8 and specifier "N0". The colon is sought first, so a
    // comma behind it can't pass for a width. Without a colon the specifier is empty.
    std::size_t colon = std::min(place.find(':'), place.size());
    std::string_view specifier = place.substr(std::min(colon + 1, place.size()));
    place = place.substr(0, colon);
    std::size_t comma = std::min(place.find(','), place.size());
    int index = readNumber(place.substr(0, comma));
    if (index < 0 || static_cast<std::size_t>(index) >= values.size()) fail("There is no value for a place in braces");
    std::string text = values.begin()[index].text(specifier);
    return comma < place.size() ? aligned(std::move(text), readNumber(place.substr(comma + 1))) : text;
}

}  // namespace

std::string numberText(std::int64_t number) {
    return digitsOf(number);
}
std::string numberText(std::uint64_t number) {
    return digitsOf(number);
}
std::string numberText(double number) {
    return realText(number);
}
std::string numberText(float number) {
    return realText(number);
}

std::string groupThousands(std::string number) {
    std::size_t first = number.starts_with('-') ? 1 : 0;
    // Works from the right, so that earlier insertions don't shift the places still to come:
    // "-1234567.5" becomes "-1234,567.5" and then "-1,234,567.5". Stopping at three digits keeps a
    // comma from the front.
    for (std::size_t at = std::min(number.find('.'), number.size()); at > first + 3;) number.insert(at -= 3, 1, ',');
    return number;
}

std::string TextValue::text(std::string_view specifier) const {
    // Values that aren't numbers ignore the specifier, even an unknown one.
    if (specifier.empty() || !_isNumber) return _text;
    if (specifier.find_first_not_of("0.") == std::string_view::npos) return withDigits(_text, specifier);
    // A letter alone means two decimals: 1234.5 gives "1,234.50" with N and "1234.50" with F.
    int decimals = specifier.size() > 1 ? readNumber(specifier.substr(1)) : 2;
    if (decimals < 0) fail("A place in braces has no valid number");
    switch (specifier[0]) {
        case 'N':
        case 'n':
            return groupThousands(withDecimals(_text, decimals));
        case 'F':
        case 'f':
            return withDecimals(_text, decimals);
        default:
            fail("A place in braces has an unknown specifier");
    }
}

std::string format(std::string_view text, std::initializer_list<TextValue> values) {
    std::string result;
    for (std::size_t at = 0; at < text.size(); at++) {
        char c = text[at];
        if (c != '{' && c != '}') {
            result += c;
        } else if (at + 1 < text.size() && text[at + 1] == c) {
            // A doubled brace stands for one plain brace.
            result += text[++at];
        } else {
            // A lone closing brace has no partner by definition, so it fails just like an opening
            // one that is never closed.
            std::size_t end = c == '{' ? text.find('}', at) : std::string_view::npos;
            if (end == std::string_view::npos) fail("A brace has no partner");
            result += fillPlace(text.substr(at + 1, end - at - 1), values);
            at = end;
        }
    }
    return result;
}

}  // namespace engine
