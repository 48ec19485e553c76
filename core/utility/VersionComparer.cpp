/*
 * Compares two versions from left to right, taking one number off each per round until they differ
 * or both have ended. What follows the first difference is not read, so "2.x" is greater than
 * "1.0" and no error.
 */
#include "core/utility/VersionComparer.h"

#include <charconv>
#include <cstdint>
#include <optional>

namespace pyxa {
namespace {

// Takes the first number off a version; one that has come to its end has only zeros left.
std::optional<std::int32_t> takeNumber(std::string_view& version, bool& isOver) {
    if (isOver) return 0;
    std::size_t dot = version.find('.');
    std::string_view piece = version.substr(0, dot);
    isOver = dot == std::string_view::npos;
    version.remove_prefix(isOver ? version.size() : dot + 1);
    std::int32_t number = 0;
    auto [end, error] = std::from_chars(piece.data(), piece.data() + piece.size(), number);
    // The whole piece must be a number that fits 32 bits: "3b" fails, and so does the empty piece
    // after the dot in "1.".
    if (error != std::errc{} || end != piece.data() + piece.size()) return std::nullopt;
    return number;
}

}  // namespace

VersionComparisonResult VersionComparer::compare(std::string_view version1, std::string_view version2) {
    using enum VersionComparisonResult;
    if (version1.empty() || version2.empty()) return Error;
    // Equal texts are equal even if they hold no numbers.
    if (version1 == version2) return Equal;
    // The shorter version goes on with zeros, which makes "1" and "1.0" equal.
    for (bool isOver1 = false, isOver2 = false; !isOver1 || !isOver2;) {
        auto number1 = takeNumber(version1, isOver1), number2 = takeNumber(version2, isOver2);
        if (!number1 || !number2) return Error;
        if (*number1 != *number2) return *number1 > *number2 ? FirstGreater : FirstLower;
    }
    return Equal;
}

}  // namespace pyxa
