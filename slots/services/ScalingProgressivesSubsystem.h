#pragma once
#include "core/runtime/Service.h"
#include "slots/services/IScalingProgressiveService.h"

namespace pyxa {

class IServerAPIv2;

class ScalingProgressivesSubsystem : public Service, public IScalingProgressiveService {
public:
    const ReactiveDictionary<ScalingProgressiveData>& jackpots() const override { return _jackpots; }
    void forceUpdate() override { _isForced = true; }
    void deactivate() override { _polling.stop(); }

protected:
    void construct() override { _polling = start(poll()); }

private:
    Routine poll();
    Routine fetch(std::string key);

    Inject<IServerAPIv2> _api{this};

    ReactiveDictionary<ScalingProgressiveData> _jackpots;
    RoutineHandle _polling;
    bool _isForced = false;
};

}  // namespace pyxa
