#pragma once
#include <cstdint>

namespace pyxa {

enum class AdVideoTrigger : std::int32_t { Panel, DynamicPopup };  // who offers the film

// Shows short films, which bring coins to those who watch them to the end.
class IAdsSubsystem {
public:
    virtual ~IAdsSubsystem() = default;

    virtual bool showRewardedVideo(AdVideoTrigger trigger) = 0;  // whether one begins
    virtual bool isRewardedVideoAvailable(AdVideoTrigger trigger) = 0;
};

}  // namespace pyxa
