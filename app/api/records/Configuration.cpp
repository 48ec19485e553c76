/*
 * Turns the text of a setting into a typed value and tells whether a text suits its type. fits
 * chooses a C++ type for the SettingType and tries to read the text into a throwaway value,
 * scalars through readSetting and lists as JSON.
 */
#include "app/api/records/Configuration.h"

#include <charconv>
#include <cmath>

#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"

namespace pyxa {

bool readSetting(const std::string& text, engine::Field into) {
    using Kind = engine::Field::Kind;
    switch (into.kind()) {
        case Kind::Flag: {
            const bool isTrue = text == "true" || text == "True";
            into.setFlag(isTrue);
            return isTrue || text == "false" || text == "False";
        }
        case Kind::Integer: {
            const auto number = engine::readInteger(text);
            return number && into.setInteger(*number);
        }
        case Kind::Real: {
            double number = 0;
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
            into.setReal(number);
            // from_chars stops at the first character that it can't use, so "1.5x" fails on the
            // end. The stored value is tested, not number, because 1e39 is finite as a double but
            // not in a float field.
            return error == std::errc() && end == text.data() + text.size() && std::isfinite(into.real());
        }
        default:
            into.text() = text;
            return true;
    }
}

namespace {

template <class T>
bool parses(const std::string& text) {
    T value{};
    return readSetting(text, engine::Field::of(value));
}

template <class T>
bool lists(const std::string& text) {
    T value;
    // An empty text counts as an empty list and skips the JSON reader. fromJson returns an error
    // text, so an empty one means success.
    return text.empty() || engine::fromJson(text, value).empty();
}

}  // namespace

bool fits(const std::string& text, SettingType type) {
    using enum SettingType;
    if (type != Text && text.find('-') != std::string::npos) return false;  // no number is below 0
    switch (type) {
        case Flag:
            return parses<bool>(text);
        case Int32:
            return parses<std::int32_t>(text);
        case Int64:
            return parses<std::int64_t>(text);
        case Float:
            return parses<float>(text);
        case Machines:
            return lists<std::vector<std::string>>(text);
        case MachineShares:
            return lists<engine::OrderedMap<std::string, float>>(text);
        default:
            return true;
    }
}

}  // namespace pyxa
