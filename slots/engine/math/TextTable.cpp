/*
 * Cuts the text of tables into pieces and reads numbers from them. The pieces are views into the
 * given text, not copies, so that text must outlive them.
 */
#include "slots/engine/math/TextTable.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace pyxa {
namespace {

template <class T>
T number(std::string_view word) {
    T value{};
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    // The whole word has to be a number: "12x", " 12" and an empty word throw, as does a number
    // out of range.
    if (error != std::errc{} || end != word.data() + word.size()) {
        throw std::invalid_argument("'" + std::string(word) + "' is no number");
    }
    return value;
}

}  // namespace

std::vector<std::string_view> split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find_first_of(separators), text.size());
        if (!trim(text.substr(0, end)).empty()) parts.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

std::pair<std::string_view, std::string_view> divide(std::string_view text, char separator) {
    const std::size_t at = text.find(separator);
    if (at == std::string_view::npos) return {text, {}};
    return {text.substr(0, at), text.substr(at + 1)};
}

std::string_view trim(std::string_view text) {
    const std::size_t start = std::min(text.find_first_not_of(" \n"), text.size());
    // For text of blanks alone the length wraps round to a huge number, but nothing is left after
    // start, so the result is empty.
    return text.substr(start, text.find_last_not_of(" \n") + 1 - start);
}

int wholeNumber(std::string_view word) {
    return number<int>(word);
}

double realNumber(std::string_view word) {
    return number<double>(word);
}

}  // namespace pyxa
