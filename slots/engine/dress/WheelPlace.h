#pragma once
#include "core/audio/AudioHandler.h"
#include "core/ui/WheelController.h"
#include "engine/base/Sound.h"
#include "slots/engine/dress/OverheadPlace.h"

namespace Kelvra::Pyxa::Slots {

// Where a machine's wheel stands.
class WheelPlace : public OverheadPlace {
public:
    Ref<WheelController> Wheel;
    Sound SoundSpin = "wheel_spin";
    Sound SoundWinningWedge = "wheel_winning_wedge";

    Routine Spin(int toWedge, const SlotGameController& game) { return Spin(*Wheel, toWedge, game); }
    Routine Spin(WheelController& wheel, int toWedge, const SlotGameController& game);  // of several
    void Leave();

private:
    AudioHandler _spinSound;
};

// Room for more is left and right of the wheel.
WheelPlace& addWheelPlace(SceneObject& machine, std::vector<std::string> wedges, const SlotThinConfigAsset& look,
                          std::string picture = {}, Vec2 position = {}, float size = 740);

// Below the wheel, on a plate.
SceneObject& addWheelSign(WheelPlace& place, std::string_view text, const SlotThinConfigAsset& look);

}  // namespace Kelvra::Pyxa::Slots
