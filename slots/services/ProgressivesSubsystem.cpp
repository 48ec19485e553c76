/*
 * Fetches jackpot values for whoever subscribes and lets the shown meters roll toward them. Two
 * endless routines share the subscriptions, a quick one and a slow one, and each asks for its own
 * keys in a single request. Replies land in one table, and onUpdate moves the meters after it, so
 * the network sets the targets and the frames do the motion.
 */
#include "slots/services/ProgressivesSubsystem.h"

#include "app/api/IServerAPI.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

using enum ProgSubscriptionPriority;

constexpr double HIGH_PRIORITY_PROGRESSIVES_FETCH_INTERVAL_S = 5;
constexpr double LOW_PRIORITY_PROGRESSIVES_FETCH_INTERVAL_S = 30;
constexpr float MAX_ROLLING_TIME_S = 10;

}  // namespace

void ProgressivesSubsystem::construct() {
    start(poll(Low));
    start(poll(High));
}

void ProgressivesSubsystem::deactivate() {
    // Ends both polling routines, which have no exit of their own.
    stopAllRoutines();
    setEnabled(false);
}

std::shared_ptr<const void> ProgressivesSubsystem::subscribe(std::string key, ProgSubscriptionPriority priority) {
    // A key that already has a value can wait for the next regular round.
    if (!_progressives.find(key)) forceUpdate();
    auto subscription = std::make_shared<const Subscription>(std::move(key), priority);
    // The list holds weak pointers only: a subscription lasts as long as the caller keeps the
    // returned pointer, and dead ones are swept out here.
    std::erase_if(_subscriptions, [](const auto& each) { return each.expired(); });
    _subscriptions.push_back(subscription);
    return subscription;
}

Routine ProgressivesSubsystem::poll(ProgSubscriptionPriority priority) {
    bool& isForced = _isForced[static_cast<std::size_t>(priority)];
    for (;;) {
        // Cleared before the fetch, not after it: a request that arrives during the fetch then
        // ends the wait below at once instead of being lost.
        isForced = false;
        if (auto keys = keysOf(priority); !keys.empty()) co_await fetch(std::move(keys));
        co_await WaitUntilWithTimeout([&] { return isForced; }, priority == High
                                                                    ? HIGH_PRIORITY_PROGRESSIVES_FETCH_INTERVAL_S
                                                                    : LOW_PRIORITY_PROGRESSIVES_FETCH_INTERVAL_S);
    }
}

// What somebody needs often is no business of the slower routine.
std::vector<std::string> ProgressivesSubsystem::keysOf(ProgSubscriptionPriority priority) const {
    OrderedMap<std::string, ProgSubscriptionPriority> priorities;
    for (const auto& each : _subscriptions) {
        const auto subscription = each.lock();
        if (!subscription) continue;
        auto& highest = priorities[subscription->Key];
        // One Low and one High subscription to the same key make it High, so it is fetched by one
        // routine only.
        highest = std::max(highest, subscription->Priority);
    }
    std::vector<std::string> keys;
    for (const auto& [key, highest] : priorities) {
        if (highest == priority) keys.push_back(key);
    }
    return keys;
}

std::shared_ptr<Operation<std::vector<ProgressiveData>>> ProgressivesSubsystem::fetch(std::vector<std::string> keys) {
    const auto reply = _api->ask(calls::getProgressives, StringUtil::join(keys));
    co_await reply;
    // On failure the table stays as it was, and the meters keep their last targets.
    if (reply->isError() || !reply->result().Data) {
        LogMan::getClassLogger<ProgressivesSubsystem>().e("Could not get progressives: {0}", {reply->error()});
        co_return Failure{"Could not fetch progressives. Error: " + reply->error()};
    }
    const std::vector<ProgressiveData>& items = reply->result().Data->Items;
    for (const ProgressiveData& item : items) _progressives.set(item.KeyName, item);
    co_return items;
}

void ProgressivesSubsystem::onUpdate() {
    // Goes through all fetched values, including those whose subscribers have gone.
    _progressives.forEach([this](const std::string&, const ProgressiveData& progressive) { roll(progressive); });
}

// A meter falls at once, but rises within some ten seconds.
void ProgressivesSubsystem::roll(const ProgressiveData& progressive) {
    const std::string& key = progressive.KeyName;
    const std::int64_t* shown = _meters.find(key);
    if (shown && *shown == progressive.Value) {
        // The target is reached; the next rise works out its own speed.
        _rollPerSecond.erase(key);
        return;
    }
    if (!shown || *shown > progressive.Value) return _meters.set(key, progressive.Value);

    const auto difference = static_cast<float>(progressive.Value - *shown);
    float& step = _rollPerSecond[key];
    // The speed may grow but not shrink during a rise. 1000 behind gives 100 a second; with 400
    // left the quotient is only 40, and without the maximum the meter would creep ever slower
    // toward its target.
    step = std::max(step, difference / MAX_ROLLING_TIME_S);
    const auto increment = static_cast<std::int64_t>(step * world().time().delta);
    // At least one coin each time, since 10 a second over 0.016 seconds would be cut to 0 and the
    // meter would stand still. The minimum keeps it from overshooting.
    _meters.set(key, std::min(*shown + std::max<std::int64_t>(1, increment), progressive.Value));
}

}  // namespace pyxa
