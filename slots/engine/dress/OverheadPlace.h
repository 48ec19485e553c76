#pragma once
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {
class WorldCameraController;

// A place above a machine, such as that of its wheel, to which the player looks up for a while.
class OverheadPlace : public GameWidget {
public:
    Routine lookUp(float duration = 1.5F);
    Routine lookDown(float duration = 1.5F);
    void drawNear();  // to what is decided there
    void stepBack(float duration);
    Routine giveWayTo(OverheadPlace& other);  // the player stays up there, and looks at that one now
    bool isSeen() const { return static_cast<bool>(_camera); }
    void leave() override;

private:
    Ref<WorldCameraController> _camera;  // while the player is there
};

// Behind the place, which is the storey above the machine's own: its "above", or once more what is seen around it.
void addSky(SceneObject& place, const SlotThinConfigAsset& look);

}  // namespace pyxa
