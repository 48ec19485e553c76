/*
 * Turns a trigger's operator and text into the levels it means, and gives none unless the two
 * agree.
 */
#include "app/api/records/Offers.h"

#include <limits>

#include "engine/base/Members.h"

namespace pyxa {

std::optional<std::pair<std::int32_t, std::int32_t>> DynamicPopupTriggersData::levels() const {
    constexpr std::int32_t highest = std::numeric_limits<std::int32_t>::max();
    const std::size_t dash = LevelXValue.find('-');
    const bool isRange = dash != std::string::npos;
    const auto first = engine::readInteger(LevelXValue.substr(0, dash));
    const auto last = isRange ? engine::readInteger(LevelXValue.substr(dash + 1)) : first;
    const auto isLevel = [](const auto& number) { return number && *number >= 0 && *number <= highest; };
    // These checks come before the casts, which would change a number that doesn't fit into 32
    // bits.
    if (!isLevel(first) || !isLevel(last) || *first > *last) return std::nullopt;
    // "12-20" with "equal" gives none, and so does "12" with "range".
    if (isRange != (LevelXOperator == "range")) return std::nullopt;
    const std::pair named(static_cast<std::int32_t>(*first), static_cast<std::int32_t>(*last));
    if (isRange || LevelXOperator == "equal") return named;
    // From "12", "equal+" makes 12 up to the highest number and "upto" makes 0 to 12.
    if (LevelXOperator == "equal+") return std::pair(named.first, highest);
    if (LevelXOperator == "upto") return std::pair(0, named.second);
    return std::nullopt;
}

}  // namespace pyxa
