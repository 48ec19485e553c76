/*
 * Writes cents as whole units and two decimals: 405 has the rest "5" and ends in ".05".
 */
#include "game/ui/PlayMoney.h"

#include "core/utility/StringUtil.h"

namespace pyxa {

std::string priceText(std::int64_t cents) {
    const std::string rest = std::to_string(cents % 100);
    return StringUtil::getPriceFormat(cents / 100) + (rest.size() < 2 ? ".0" : ".") + rest;
}

}  // namespace pyxa
