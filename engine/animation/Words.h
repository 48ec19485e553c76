/*
 * Small helpers that cut a text into trimmed parts and read numbers from it. The parts are views,
 * so the text must outlive them.
 */
#pragma once
#include <algorithm>
#include <charconv>
#include <optional>
#include <string_view>
#include <vector>

namespace engine {

// The parts of a text between separators, without blanks around them. Empty parts are left out.
inline std::vector<std::string_view> split(std::string_view text, char separator) {
    constexpr std::string_view blanks = " \t\r\n";
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(separator), text.size());
        std::string_view part = text.substr(0, end);
        // For a part of nothing but blanks the search finds npos: min then removes all of it, and
        // below npos + 1 wraps to 0.
        part.remove_prefix(std::min(part.find_first_not_of(blanks), part.size()));
        part = part.substr(0, part.find_last_not_of(blanks) + 1);
        if (!part.empty()) parts.push_back(part);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

inline std::optional<float> readFloat(std::string_view text) {
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill the whole text: "0.5x" gives nothing, and neither does an empty text.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

}  // namespace engine
