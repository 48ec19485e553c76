#pragma once
#include "slots/v2/engine/game/GameWidgetV2.h"
#include "slots/v2/engine/game/SlotThinConfigAssetV2.h"

namespace Kelvra::Pyxa {
class WorldCameraController;
}

namespace Kelvra::Pyxa::Slot::v2::Framework {

// A place above a machine, such as that of its wheel, to which the player looks up for a while.
class OverheadPlace : public GameWidgetV2 {
public:
    Routine LookUp();
    Routine LookDown();
    void Leave();  // at once, if the player is there

private:
    Ref<WorldCameraController> _camera;  // while the player is there
};

// Behind the place, and behind the machine's body, too.
void addSky(SceneObject& place, const SlotThinConfigAssetV2& look);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
