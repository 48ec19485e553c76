#pragma once
#include "core/runtime/Service.h"

namespace pyxa {

struct SlotGameBeginSignalArgs;

// Tells whoever wants to bet more than they may in which world they can.
class HigherBets : public Service {
protected:
    void construct() override;

private:
    void onHighestBet();
    void onGameBegin(const SlotGameBeginSignalArgs&);

    Inject<struct HighestBetSignal> _highestBetSignal{this};
    Inject<class Navigation> _navigation{this};
    Inject<class OverrideBetsDataModel> _ownBets{this};
    Inject<struct SlotGameBeginSignal> _gameBeginSignal{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Ref<SceneObject> _place;
};

}  // namespace pyxa
