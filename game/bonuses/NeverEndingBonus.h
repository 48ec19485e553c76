#pragma once
#include "app/api/IServerAPI.h"
#include "app/api/records/Bonuses.h"
#include "core/runtime/Service.h"
#include "engine/base/Geometry.h"

namespace pyxa {

class NeverEndingCounter;
struct WorldNavigationMoveArgs;

// Coins that grow all the time, fast at first and then ever more slowly, until the player collects them. A world brings
// them. They are seen on a counter in the lobby, and wherever else somebody adds one.
class NeverEndingBonus : public Service {
public:
    bool isOpen() const { return _config.has_value(); }
    std::int64_t grown() const;  // by now
    bool isNew() const { return _config && _config->LastClaimAt == 0; }
    std::int64_t limit() const { return _config ? _config->Limit : 0; }
    std::shared_ptr<Operation<>> claim(Vec2 from);

    NeverEndingCounter& addCounter(SceneObject& parent, Vec2 at);
    NeverEndingCounter& counter() const { return *_counter; }  // in the lobby

protected:
    void construct() override;

private:
    std::shared_ptr<Operation<>> load();
    Reply<NeverEndingClaimResponseData> send() const;
    void sync();  // asks how they grow, until there is an answer
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<class IServerAPI> _api{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class Rewards> _rewards{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<struct SharedSecrets> _secrets{this};
    Inject<class TimersManager> _timersManager{this};
    Inject<struct FeatureSettingsUpdateSignal> _featureSettingsUpdateSignal{this};
    Inject<struct NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<struct PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::optional<NeverEndingResponseData> _config;
    double _claimedAt = 0;     // on the clock of this device
    std::int32_t _claims = 0;  // numbers them, as the server does
    bool _isClaiming = false;
    RoutineHandle _loading;
    Ref<SceneObject> _place;  // in the lobby
    Ref<NeverEndingCounter> _counter;
};

}  // namespace pyxa
