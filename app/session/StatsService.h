/*
 * Declares the store of the player's stats, which others read and follow through stats() and
 * change through the methods here. Some of these touch only the local values, others ask the
 * server as well.
 */
#pragma once
#include <map>

#include "app/session/IStatsService.h"
#include "core/runtime/Service.h"

namespace pyxa {

class IServerAPI;

class StatsService : public Service, public IStatsService {
public:
    const ReactiveDictionary<std::int64_t>& stats() const override { return _stats; }
    std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> getStats(std::vector<std::string> keys,
                                                                               bool forceRefresh) override;
    std::shared_ptr<Operation<std::int64_t>> postStat(std::string key, POSTStatOperation operation,
                                                      std::int64_t value) override;
    // Local only, like incStat: followers are told, but nothing is sent. postStat or a reliable
    // sender does that.
    void setStat(std::string_view key, std::int64_t value) override { _stats.set(key, value); }
    void incStat(std::string_view key, std::int64_t by) override { _stats.set(key, getStat(key) + by); }

    IStatsReliableSender& getReliableSender(const std::string& id) override;

    std::shared_ptr<Operation<>> fetchAll();  // in place of what is at hand

private:
    class ReliableSender;

    void take(const Response<ListOf<Stat>>& reply);

    Inject<IServerAPI> _api{this};

    ReactiveDictionary<std::int64_t> _stats;
    // Held by the interface's type, as ReliableSender is defined only in the .cpp.
    std::map<std::string, std::unique_ptr<IStatsReliableSender>> _existingSenders;
};

}  // namespace pyxa
