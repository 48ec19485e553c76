#pragma once
#include "app/api/records/Player.h"
#include "app/session/ReactiveDictionary.h"
#include "core/operations/Operation.h"

namespace pyxa {

// Sends changes of statistics until the server has them, whatever the network does: the progress that a machine keeps.
class IStatsReliableSender {
public:
    virtual ~IStatsReliableSender() = default;

    // Changes of one statistic arrive in order; a new "set" makes those before it needless.
    virtual void postStat(const std::string& key, POSTStatOperation operation, std::int64_t value) = 0;
    virtual bool isBusy() const = 0;  // something has not arrived yet
};

// What the game remembers about the player: numbers that the server keeps, and the device has at hand.
class IStatsService {
public:
    virtual ~IStatsService() = default;

    virtual const ReactiveDictionary<std::int64_t>& stats() const = 0;  // at hand, to look and to follow
    std::int64_t getStat(std::string_view key) const {                  // 0 where it isn't at hand
        const std::int64_t* value = stats().find(key);
        return value ? *value : 0;
    }

    // Asks the server where one is not at hand, or in any case.
    virtual std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> getStats(std::vector<std::string> keys,
                                                                                       bool forceRefresh) = 0;

    // Changes it here at once and then on the server, which answers with its value. Not tried again: see
    // getReliableSender.
    virtual std::shared_ptr<Operation<std::int64_t>> postStat(std::string key, POSTStatOperation operation,
                                                              std::int64_t value) = 0;
    virtual void setStat(std::string_view key, std::int64_t value) = 0;  // only here
    virtual void incStat(std::string_view key, std::int64_t by) = 0;

    virtual IStatsReliableSender& getReliableSender(const std::string& id) = 0;  // the same one for an id
};

}  // namespace pyxa
