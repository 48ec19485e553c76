#pragma once
#include "app/api/records/Slots.h"
#include "app/session/ReactiveDictionary.h"

namespace pyxa {

// The jackpots of single machines, whose amounts depend on the bet. The server is asked every few seconds for those
// that somebody follows:
//
//   _service->jackpots().bind<&JackpotMeter::update>("machine134-jackpot-grand", *this);
class IScalingProgressiveService {
public:
    virtual ~IScalingProgressiveService() = default;

    virtual const ReactiveDictionary<ScalingProgressiveData>& jackpots() const = 0;
    virtual void forceUpdate() = 0;  // asks now
    virtual void deactivate() = 0;   // asks no more: the session is over
};

}  // namespace pyxa
