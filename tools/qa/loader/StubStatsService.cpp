#include "tools/qa/loader/StubStatsService.h"

namespace pyxa {

std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> StubStatsService::getStats(
    std::vector<std::string> keys, bool forceRefresh) {
    OrderedMap<std::string, std::int64_t> values;
    for (const std::string& key : keys) values[key] = getStat(key);
    co_return values;
}

std::shared_ptr<Operation<std::int64_t>> StubStatsService::postStat(std::string key, POSTStatOperation operation,
                                                                    std::int64_t value) {
    setStat(key, operation == POSTStatOperation::incr ? getStat(key) + value : value);
    co_return getStat(key);
}

}  // namespace pyxa
