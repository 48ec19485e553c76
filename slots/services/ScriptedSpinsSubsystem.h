#pragma once
#include "app/api/records/Slots.h"
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class ISlotServiceCommon;
class IStatsService;

// Lets a new player's first games end as the server has set down.
class ScriptedSpinsSubsystem : public Service {
public:
    void init();  // once FTUEResponseData is filled

private:
    void onGameStateChanged(const GameStateChangedArgs& args);

    Inject<FTUEResponseData> _ftueData{this};
    Inject<IStatsService> _statsService{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<SlotGameStateChangedSignal> _gameStateChangedSignal{this};

    bool _isScripted = false;  // the current game
};

}  // namespace pyxa
