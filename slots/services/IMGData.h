#pragma once
#include <cstdint>

namespace Kelvra::Pyxa {

// The mini game that runs now: a spin may leave a watermark, and enough of them give a pick.
class IMGModel {
public:
    static constexpr const char* COLLECTABLE = "mini_game";  // as games name the watermark that they have left

    virtual ~IMGModel() = default;
    virtual bool IsEligible(std::int64_t bet) const = 0;  // takes part
    virtual bool LastWatermarkState() const = 0;          // the last spin drew a watermark
    virtual bool IsServerClaimState() const = 0;          // the server has been told of all that are needed
    virtual void IncreaseServerProgress() = 0;            // one more is on its way to the server
};

class IMGData {
public:
    virtual ~IMGData() = default;
    virtual IMGModel* Model() const = 0;  // none while no mini game runs
};

}  // namespace Kelvra::Pyxa
