/*
 * Keeps the progressives and their meters in reactive dictionaries that others read by reference,
 * so they see the values held here and not a copy. A key is subscribed to with a priority, and
 * keys are gathered and polled for one priority at a time.
 */
#pragma once
#include <array>
#include <set>

#include "core/runtime/Service.h"
#include "slots/services/IProgressivesService.h"

namespace pyxa {

class IServerAPI;

class ProgressivesSubsystem : public Service, public IProgressivesService {
public:
    std::shared_ptr<const void> subscribe(std::string key, ProgSubscriptionPriority priority) override;
    const ReactiveDictionary<ProgressiveData>& progressives() const override { return _progressives; }
    const ReactiveDictionary<std::int64_t>& meters() const override { return _meters; }

    std::shared_ptr<Operation<std::vector<ProgressiveData>>> fetchSWProgressiveValue(
        std::vector<std::string> keys) override {
        return fetch(std::move(keys));
    }

    // Only raises the flags of both priorities and returns; it fetches nothing by itself.
    void forceUpdate() override { _isForced = {true, true}; }
    void deactivate() override;

    void onUpdate() override;

protected:
    void construct() override;

private:
    struct Subscription {
        std::string Key;
        ProgSubscriptionPriority Priority;
    };

    Routine poll(ProgSubscriptionPriority priority);
    std::vector<std::string> keysOf(ProgSubscriptionPriority priority) const;
    std::shared_ptr<Operation<std::vector<ProgressiveData>>> fetch(std::vector<std::string> keys);
    void roll(const ProgressiveData& progressive);

    Inject<IServerAPI> _api{this};

    ReactiveDictionary<ProgressiveData> _progressives;
    ReactiveDictionary<std::int64_t> _meters;
    OrderedMap<std::string, float> _rollPerSecond;  // of meters on their way up
    // Weak, so that this list keeps no subscription alive: an entry expires with its last owner,
    // and must be locked and checked before its key is read.
    std::vector<std::weak_ptr<const Subscription>> _subscriptions;
    std::array<bool, 2> _isForced{};  // by priority
};

}  // namespace pyxa
