#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Light around the reels on which a great win lies, as long as its line is shown. Old-timers have it.
class GreatWinLights : public Component {
public:
    explicit GreatWinLights(SlotGameController& game);

private:
    void light(const WinData& shown);
    void rest();

    SlotGameController& _game;
    const std::vector<Ref<SceneObject>> _lights;  // one for each reel
};

}  // namespace pyxa
