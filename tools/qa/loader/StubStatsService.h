/*
 * Holds a player's numbers in memory, with an optional store on the device behind them. setStat
 * and incStat change memory only, while postStat, called directly or through the sender, reaches
 * the device too. keptStat chooses which of the two a fresh read or an increase starts from.
 */
#pragma once
#include "app/session/IStatsService.h"
#include "core/injection/Inject.h"
#include "platform/store/LocalDataService.h"

namespace pyxa {

// What machines keep about a player who has no account. The device stands in for the server, if there is room on it,
// and holds 32 bits of each number.
class StubStatsService : public Injectable, public IStatsService {
public:
    const ReactiveDictionary<std::int64_t>& stats() const override { return _stats; }
    std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> getStats(std::vector<std::string> keys,
                                                                               bool forceRefresh) override;
    std::shared_ptr<Operation<std::int64_t>> postStat(std::string key, POSTStatOperation operation,
                                                      std::int64_t value) override;
    void setStat(std::string_view key, std::int64_t value) override { _stats.set(key, value); }
    void incStat(std::string_view key, std::int64_t by) override { _stats.set(key, getStat(key) + by); }

    // One sender serves for every argument, so callers who ask for different ones share it.
    IStatsReliableSender& getReliableSender(const std::string&) override { return _sender; }

private:
    // Passes each number straight on to the service and drops the operation it returns, so the
    // caller learns neither the sum nor the end of it.
    struct Sender : IStatsReliableSender {
        StubStatsService& service;

        explicit Sender(StubStatsService& service) : service(service) {}
        void postStat(const std::string& key, POSTStatOperation operation, std::int64_t value) override {
            service.postStat(key, operation, value);
        }
        bool isBusy() const override { return false; }
    };

    std::int64_t keptStat(std::string_view key) const {
        // A key that the device lacks counts as 0. Without a device, memory is the only source.
        return _device ? _device->get(key, std::int32_t{0}) : getStat(key);
    }

    Inject<LocalDataService> _device{this, InjectionObligationType::Optional};
    ReactiveDictionary<std::int64_t> _stats;
    Sender _sender{*this};
};

}  // namespace pyxa
