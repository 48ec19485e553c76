#pragma once
#include "app/api/records/Configuration.h"
#include "core/runtime/Service.h"
#include "core/signals/Signal.h"

namespace pyxa {

class IServerAPI;

struct ServerTimeUpdatedSignal : Signal<TimeResponseData> {};

// Asks for the server's clock, since the player may set that of the device.
class ServerTimeSubsystem : public Service {
public:
    std::optional<TimeResponseData> LastFetchedServerTime;

    void updateTime();
    Routine updateTime_co();  // for those who wait for it

    void pause() override { _updateTime.stop(); }
    void resume() override;

private:
    Inject<IServerAPI> _api{this};
    Inject<ServerTimeUpdatedSignal> _serverTimeUpdatedSignal{this};

    RoutineHandle _updateTime;
    bool _isStarted = false;
};

}  // namespace pyxa
