#pragma once
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/base/Enum.h"

namespace engine {

// As the game writes numbers everywhere: "-5", "0.25", "1000000". Real numbers take the shortest text that
// reads back to the same value.
std::string numberText(std::int64_t number);
std::string numberText(std::uint64_t number);
std::string numberText(double number);
std::string numberText(float number);

// Puts a comma between thousands: "1234567.5" becomes "1,234,567.5".
std::string groupThousands(std::string number);

// A text, number, flag or enumeration that another text mentions. All of them turn into it by themselves.
class TextValue {
public:
    TextValue(std::string text) : _text(std::move(text)) {}
    TextValue(std::string_view text) : _text(text) {}
    TextValue(const char* text) : _text(text) {}
    TextValue(std::same_as<bool> auto flag) : _text(flag ? "True" : "False") {}
    TextValue(std::signed_integral auto number) : _text(numberText(std::int64_t{number})), _isNumber(true) {}
    TextValue(std::unsigned_integral auto number)
        requires(!std::same_as<decltype(number), bool>)
        : _text(numberText(std::uint64_t{number})), _isNumber(true) {}
    TextValue(std::floating_point auto number) : _text(numberText(number)), _isNumber(true) {}
    TextValue(NamedEnum auto value) : _text(enumName(value)) {}

    // Specifiers: N0 groups thousands and keeps no decimals, F2 keeps two, 000 and 0.0 give the least digits.
    std::string text(std::string_view specifier) const;

private:
    std::string _text;
    bool _isNumber = false;
};

// Fills the numbered places of a text:
//
//   format("{0} wins {1:N0}", {name, 1500})    "Ann wins 1,500"
//
// A place may have a least width, {0,8} or {0,-8}, before its specifier; doubled braces stand for a brace.
// Throws where the text and the values don't fit.
std::string format(std::string_view text, std::initializer_list<TextValue> values);

}  // namespace engine
