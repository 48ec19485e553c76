#pragma once
#include <cstdint>

namespace pyxa {

// The mini game that runs now: a spin may leave a watermark, and enough of them give a pick.
class IMiniGameModel {
public:
    static constexpr const char* COLLECTABLE = "mini_game";  // as games name the watermark that they have left

    virtual ~IMiniGameModel() = default;
    virtual bool isEligible(std::int64_t bet) const = 0;  // takes part
    virtual bool lastWatermarkState() const = 0;          // the last spin drew a watermark
    virtual bool isServerClaimState() const = 0;          // the server has been told of all that are needed
    virtual void increaseServerProgress() = 0;            // one more is on its way to the server
};

class IMiniGameData {
public:
    virtual ~IMiniGameData() = default;
    virtual IMiniGameModel* model() const = 0;  // none while no mini game runs
};

}  // namespace pyxa
