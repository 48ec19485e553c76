#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// An enumeration whose names can be read and printed. The values are counted, or plain numbers:
//
//   PYXA_ENUM(WinType, int, ignore, no_win, small_win, free_game = 8);
//   enumName(WinType::no_win)            "no_win"
//   enumValue<WinType>("free_game")      WinType::free_game
#define PYXA_ENUM(Name, Type, ...)                            \
    enum class Name : Type { __VA_ARGS__ };                   \
    inline const ::engine::EnumNames& enumNamesOf(Name) {     \
        static const ::engine::EnumNames names(#__VA_ARGS__); \
        return names;                                         \
    }                                                         \
    static_assert(true)

namespace engine {

// The names and values of one enumeration in the order in which they are declared.
class EnumNames {
public:
    struct Entry {
        std::string name;
        std::int64_t value;
    };

    explicit EnumNames(std::string_view declaration);

    const std::vector<Entry>& entries() const { return _entries; }
    std::string nameOf(std::int64_t value) const;  // the number itself where it has no name
    std::optional<std::int64_t> valueOf(std::string_view name) const;

private:
    std::vector<Entry> _entries;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) { enumNamesOf(e); };

template <NamedEnum E>
std::string enumName(E value) {
    return enumNamesOf(value).nameOf(static_cast<std::int64_t>(value));
}

template <NamedEnum E>
std::optional<E> enumValue(std::string_view name) {
    auto value = enumNamesOf(E{}).valueOf(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

}  // namespace engine
