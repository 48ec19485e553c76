#include "app/api/records/Bonuses.h"

#include <cmath>

namespace pyxa {

// Each range adds to those before it, fast at first and then ever more slowly.
std::int64_t NeverEndingResponseData::grownAfter(double seconds) const {
    double credits = 0;
    for (const Range& range : Ranges) {
        const double from = std::max(range.From - 1, 1);
        const double to = range.To < 1 ? seconds : std::min(static_cast<double>(range.To), seconds);
        if (to > from) credits += range.Multiplier * std::log(to / from);
    }
    return static_cast<std::int64_t>(std::ceil(std::min(credits, static_cast<double>(Limit))));
}

}  // namespace pyxa
