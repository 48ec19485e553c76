#pragma once
#include "core/audio/AudioHandler.h"
#include "engine/base/Sound.h"
#include "slots/v2/engine/dress/WheelController.h"
#include "slots/v2/engine/game/GameWidgetV2.h"
#include "slots/v2/engine/game/SlotThinConfigAssetV2.h"

namespace Kelvra::Zimbre {
class ISoundService;
}
namespace Kelvra::Pyxa {
class WorldCameraController;
}

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The place above a machine where its wheel stands. The player looks up to it while it turns.
class WheelPlace : public GameWidgetV2 {
public:
    Ref<WheelController> Wheel;
    Sound SoundSpin = "wheel_spin";
    Sound SoundWinningWedge = "wheel_winning_wedge";

    Routine LookUp();
    Routine Spin(int toWedge, ISoundService& sounds);
    Routine LookDown();
    void Leave();  // at once, if the player is there

private:
    Ref<WorldCameraController> _camera;  // while the player is there
    AudioHandler _spinSound;
};

// Room for more is left and right of the wheel.
WheelPlace& addWheelPlace(SceneObject& machine, std::vector<std::string> wedges, const SlotThinConfigAssetV2& look);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
