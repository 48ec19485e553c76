/*
 * Keeps the player's stats at hand and in step with the server. Fetched values go through take
 * into _stats, whose followers hear of each. A post changes _stats at once and then tells the
 * server: postStat tries a single time and returns the error, while a ReliableSender repeats until
 * the newest value has arrived.
 */
#include "app/session/StatsService.h"

#include "app/api/IServerAPI.h"
#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"

namespace pyxa {

// The server is always told the newest value as a whole. So it doesn't matter which of several attempts has reached it.
class StatsService::ReliableSender : public IStatsReliableSender {
public:
    ReliableSender(StatsService& service, std::string id) : _service(service), _id(std::move(id)) {}

    void postStat(const std::string& key, POSTStatOperation operation, std::int64_t value) override {
        // An entry in _unsent means that a routine is already sending this key, so only the first
        // post starts one. With 5 at hand, an incr by 1 starts sending 6; another one meanwhile
        // just makes the entry 7.
        const auto [unsent, isFirst] = _unsent.try_emplace(key, _service.getStat(key));
        unsent->second = operation == POSTStatOperation::incr ? unsent->second + value : value;
        _service.setStat(key, unsent->second);
        if (isFirst) _service.start(send(key));
    }
    bool isBusy() const override { return !_unsent.empty(); }

private:
    Routine send(std::string key) {
        static ILog& log = LogMan::getClassLogger<StatsService>();
        for (;;) {
            const std::int64_t value = _unsent[key];
            // Sent as set even after an incr, so that a repeated attempt can't count twice.
            const auto post = _service._api->ask(calls::postStat, {enumName(POSTStatOperation::set), value}, key);
            co_await post;
            if (post->isError()) {
                log.e("[{0}]: Error sending request. Waiting to retry", {_id});
                co_await seconds(1);
            } else if (value == _unsent[key]) {
                break;
            }
        }
        _service.setStat(key, _unsent[key]);  // what was fetched meanwhile is older
        _unsent.erase(key);
    }

    StatsService& _service;
    const std::string _id;
    std::map<std::string, std::int64_t> _unsent;
};

std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> StatsService::getStats(std::vector<std::string> keys,
                                                                                         bool forceRefresh) {
    // One missing key is enough to ask for all of them again. An empty list of keys asks for
    // nothing.
    const bool areAtHand = std::ranges::all_of(keys, [this](const std::string& key) { return _stats.find(key); });
    if (forceRefresh || !areAtHand) {
        const auto reply = _api->ask(calls::getStats, StringUtil::join(keys));
        co_await reply;
        if (reply->isError()) co_return Failure{reply->error()};
        take(reply->result());
    }
    OrderedMap<std::string, std::int64_t> values;
    for (const std::string& key : keys) values[key] = getStat(key);
    co_return values;
}

void StatsService::take(const Response<ListOf<Stat>>& reply) {
    if (!reply.Data) return;
    for (const Stat& stat : reply.Data->Items) setStat(stat.Key, stat.Value);
}

std::shared_ptr<Operation<>> StatsService::fetchAll() {
    const auto reply = _api->ask(calls::getStats);
    co_await reply;
    if (reply->isError()) co_return Failure{reply->error()};
    // Only after a good reply, so a failure leaves the old values. Stats that the reply lacks are
    // gone afterwards, but their followers stay bound.
    _stats.clear();
    take(reply->result());
    co_return Success{};
}

std::shared_ptr<Operation<std::int64_t>> StatsService::postStat(std::string key, POSTStatOperation operation,
                                                                std::int64_t value) {
    // Shown before the server has answered, and not taken back on failure.
    setStat(key, operation == POSTStatOperation::incr ? getStat(key) + value : value);
    const auto reply = _api->ask(calls::postStat, {enumName(operation), value}, key);
    co_await reply;
    if (reply->isError()) co_return Failure{reply->error()};
    // The server's own value goes to the caller only; _stats keeps the one reckoned here.
    co_return reply->result().Data ? reply->result().Data->Value : getStat(key);
}

// The same id gets the same sender each time, and none is ever removed, so the reference holds as
// long as the service. Each sender has its own unsent values.
IStatsReliableSender& StatsService::getReliableSender(const std::string& id) {
    auto& sender = _existingSenders[id];
    if (!sender) sender = std::make_unique<ReliableSender>(*this, id);
    return *sender;
}

}  // namespace pyxa
