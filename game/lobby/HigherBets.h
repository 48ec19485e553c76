#pragma once
#include "core/runtime/Service.h"

namespace pyxa {

struct HighestBetSignal;
class Navigation;
class OverrideBetsDataModel;
struct SlotGameBeginSignal;
struct SlotGameBeginSignalArgs;
class WorldMapSubSystem;

// Tells whoever wants to bet more than they may in which world they can.
class HigherBets : public Service {
protected:
    void construct() override;

private:
    void onHighestBet();
    void onGameBegin(const SlotGameBeginSignalArgs&);

    Inject<HighestBetSignal> _highestBetSignal{this};
    Inject<Navigation> _navigation{this};
    Inject<OverrideBetsDataModel> _ownBets{this};
    Inject<SlotGameBeginSignal> _gameBeginSignal{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Ref<SceneObject> _place;
};

}  // namespace pyxa
