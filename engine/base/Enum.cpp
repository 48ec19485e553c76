/*
 * Splits the text of an enumeration's declaration into names and values, and searches them in
 * order of declaration, so the first entry wins where two share a value.
 */
#include "engine/base/Enum.h"

#include <cstdlib>

namespace engine {

EnumNames::EnumNames(std::string_view declaration) {
    std::int64_t next = 0;
    // Counts as the compiler does: "a, b = 8, c" gives 0, 8 and 9.
    while (!declaration.empty()) {
        std::size_t end = declaration.find(',');
        std::string item(declaration.substr(0, end));
        declaration.remove_prefix(end == std::string_view::npos ? declaration.size() : end + 1);
        std::size_t first = item.find_first_not_of(" \n");
        // A comma at the end leaves a blank item, which mustn't use up a value.
        if (first == std::string::npos) continue;
        if (std::size_t equals = item.find('='); equals != std::string::npos) {
            // Base 0 also reads hexadecimal numbers such as 0x10.
            next = std::strtoll(item.c_str() + equals + 1, nullptr, 0);
        }
        _entries.push_back({item.substr(first, item.find_first_of(" =\n", first) - first), next++});
    }
}

std::string EnumNames::nameOf(std::int64_t value) const {
    for (const Entry& entry : _entries) {
        if (entry.value == value) return entry.name;
    }
    return std::to_string(value);
}

std::optional<std::int64_t> EnumNames::valueOf(std::string_view name) const {
    for (const Entry& entry : _entries) {
        if (entry.name == name) return entry.value;
    }
    return std::nullopt;
}

}  // namespace engine
