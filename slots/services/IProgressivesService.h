#pragma once
#include <limits>

#include "app/api/records/Slots.h"
#include "app/session/ReactiveDictionary.h"
#include "core/operations/Operation.h"
#include "core/signals/Signal.h"
#include "slots/services/ISlotGame.h"

namespace pyxa {

PYXA_ENUM(ProgSubscriptionPriority, std::int32_t, Low, High);

// The jackpots that many machines feed, and that of the daily wheel.
class IProgressivesService {
public:
    virtual ~IProgressivesService() = default;

    // As long as somebody holds the result, the server is asked for this jackpot: every 5 seconds, or 30 with Low.
    [[nodiscard]] virtual std::shared_ptr<const void> subscribe(std::string key, ProgSubscriptionPriority priority) = 0;

    // What the server last said, and what meters show, which climbs there smoothly. To look and to follow.
    virtual const ReactiveDictionary<ProgressiveData>& progressives() const = 0;
    virtual const ReactiveDictionary<std::int64_t>& meters() const = 0;

    // Asks once.
    virtual std::shared_ptr<Operation<std::vector<ProgressiveData>>> fetchSWProgressiveValue(
        std::vector<std::string> keys) = 0;

    virtual void forceUpdate() = 0;  // asks now
    virtual void deactivate() = 0;   // asks no more: the session is over
};

}  // namespace pyxa
