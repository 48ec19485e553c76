#pragma once
#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Slots.h"
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Random.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class PlayerResources;
class IServerAPI;
class ISlotServiceCommon;
class PlayerDataModel;
class SessionInfoModel;

enum class ScriptedWinsType { None, ScriptedWin, Threshold };

// Grants the player a win now and then, by a schedule that the server sets: on which machines, after how many spins,
// how often, and not while the player has plenty.
class ScriptedWinsSubSystem : public Service {
public:
    std::shared_ptr<Operation<>> init();

    ScriptedWinsType type() const { return _type; }           // of the latest spin
    bool available() const { return _isAvailable; }           // on the current machine
    bool configureIsActive() const { return _isConfigured; }  // there is a schedule, and it isn't used up
    std::int32_t counter() const { return _counter; }
    std::int32_t triggerSpinNumber() const { return _triggerSpinNumber; }

    // What became of the latest game, for the report of a granted win.
    void setWagerData(std::int64_t winAmount, std::string spinId, std::string locationName);

private:
    void onNavigated(const WorldNavigationMoveArgs& args);
    void onGameStateChanged(const GameStateChangedArgs& args);
    bool hasPlenty() const;
    std::int32_t drawTrigger(std::int32_t from);
    Routine report();

    Inject<IServerAPI> _api{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<PlayerResources> _resources{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<SlotGameStateChangedSignal> _gameStateChangedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    Random _random;
    ScriptedWinsResponseData _schedule;  // its counts go on here
    std::string _currentMachine;
    std::int32_t _counter = 0;  // spins since the last trigger
    std::int32_t _triggerSpinNumber = 0;
    ScriptedWinsType _type = ScriptedWinsType::None;
    bool _isAvailable = false;
    bool _isConfigured = false;
    bool _isUsedUp = false;
    std::optional<ScriptedWinsData> _wagerData;  // of the latest game
};

}  // namespace pyxa
