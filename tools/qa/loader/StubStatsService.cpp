/*
 * Answers for numbers by key from memory and keeps them on the device if there is one. getStats
 * fills memory from there when it has to and then reads memory alone; postStat writes to both.
 */
#include "tools/qa/loader/StubStatsService.h"

#include <algorithm>

namespace pyxa {

std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> StubStatsService::getStats(
    std::vector<std::string> keys, bool forceRefresh) {
    const auto isAtHand = [this](const std::string& key) { return _stats.find(key) != nullptr; };
    // One lacking key is enough to read all of them again, which replaces values that setStat had
    // put in memory only.
    if (forceRefresh || !std::ranges::all_of(keys, isAtHand)) {
        for (const std::string& key : keys) setStat(key, keptStat(key));
    }
    OrderedMap<std::string, std::int64_t> values;
    for (const std::string& key : keys) values[key] = getStat(key);
    co_return values;
}

std::shared_ptr<Operation<std::int64_t>> StubStatsService::postStat(std::string key, POSTStatOperation operation,
                                                                    std::int64_t value) {
    const bool isAdded = operation == POSTStatOperation::incr;
    // This must come before incStat. Without a device keptStat reads memory, so 5 increased by 3
    // would give 11 instead of 8.
    const std::int64_t kept = isAdded ? keptStat(key) + value : value;
    isAdded ? incStat(key, value) : setStat(key, value);
    if (_device) _device->set(key, static_cast<std::int32_t>(kept));
    co_return kept;
}

}  // namespace pyxa
