#pragma once

namespace Kelvra::Pyxa {

// The mini challenges, as a machine sees them.
class IMCSubsystem {
public:
    virtual ~IMCSubsystem() = default;
    virtual bool IsMiniChallengeActive() const = 0;
};

}  // namespace Kelvra::Pyxa
