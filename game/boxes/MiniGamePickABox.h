#pragma once
#include <optional>

#include "app/api/records/MiniGame.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Geometry.h"

namespace pyxa {

// What was in a box. The player gets it from where it is shown, or without a show once nobody holds it any more.
struct BoxPrize {
    std::vector<Resource> Content;
    std::optional<Vec2> From;  // on the screen; set it when it has been seen
    bool IsPaid = false;       // it has arrived, and its gift is open
};

// The gift boxes of a level. Only the server knows what is in them, and it books each prize as its box is opened.
class MiniGamePickABox : public Service {
public:
    const PickABoxResponseData& level() const { return _level; }
    bool isOpening() const { return _opening > 0; }  // a box, and nobody knows yet what is in it
    bool isLevelCompleted() const { return std::ranges::count(_level.Boxes, "") == 0; }
    std::int32_t rounds() const { return static_cast<std::int32_t>(_level.Delivery.size()); }
    std::int32_t roundsBegun() const;   // in which a box is open
    std::int32_t picksOfRound() const;  // how many the open boxes' round has brought, at least those that are left

    std::shared_ptr<Operation<>> load();
    std::shared_ptr<Operation<std::shared_ptr<BoxPrize>>> openBox(std::int32_t index);

private:
    std::int32_t opened() const;
    std::shared_ptr<Operation<std::shared_ptr<BoxPrize>>> open(std::int32_t index);
    Routine pay(std::shared_ptr<BoxPrize> prize, std::shared_ptr<void> isExpected);
    void report(const OpenBoxResponseData& box) const;

    Inject<class ClaimFaults> _faults{this};
    Inject<class Guards> _guards{this};
    Inject<class IServerAPI> _api{this};
    Inject<class Rewards> _rewards{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    PickABoxResponseData _level;
    int _opening = 0;
};

}  // namespace pyxa
