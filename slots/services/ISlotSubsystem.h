#pragma once
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {

// What the lobby tells the slot service about the world that the player is in.
class ISlotSubsystem {
public:
    virtual ~ISlotSubsystem() = default;

    virtual void setBetsSteps(const std::vector<std::int64_t>& steps) = 0;  // from the least up
    virtual void updateCommonWagerMinValue(std::int64_t wager) = 0;
    virtual void setSiteWideProgressives(std::vector<ProgressiveInfo> progressives) = 0;
};

}  // namespace pyxa
