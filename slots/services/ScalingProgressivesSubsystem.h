#pragma once
#include "app/api/records/Slots.h"
#include "app/session/ReactiveDictionary.h"
#include "core/runtime/Service.h"

namespace pyxa {

class IServerAPI;

// The jackpots of single machines, whose amounts depend on the bet. The server is asked every few seconds for those
// that somebody follows:
//
//   _service->jackpots().bind<&JackpotMeter::update>("machine134-jackpot-grand", *this);
class ScalingProgressivesSubsystem : public Service {
public:
    const ReactiveDictionary<ScalingProgressiveData>& jackpots() const { return _jackpots; }
    void forceUpdate() { _isForced = true; }  // asks now
    void deactivate() { _polling.stop(); }    // asks no more: the session is over

protected:
    void construct() override { _polling = start(poll()); }

private:
    Routine poll();
    Routine fetch(std::string key);

    Inject<IServerAPI> _api{this};

    ReactiveDictionary<ScalingProgressiveData> _jackpots;
    RoutineHandle _polling;
    bool _isForced = false;
};

}  // namespace pyxa
