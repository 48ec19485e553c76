#pragma once
#include <algorithm>
#include <string_view>

// All texts are UTF-8. What counts or cuts them does so by whole characters.
namespace engine {

inline bool startsCharacter(char c) {
    return (static_cast<unsigned char>(c) & 0xC0) != 0x80;
}

inline std::size_t characterCount(std::string_view text) {
    return static_cast<std::size_t>(std::ranges::count_if(text, startsCharacter));
}

inline std::string_view firstCharacters(std::string_view text, std::size_t count) {
    std::size_t end = 0;
    while (end < text.size() && (count > 0 || !startsCharacter(text[end]))) {
        if (startsCharacter(text[end])) count--;
        end++;
    }
    return text.substr(0, end);
}

}  // namespace engine
