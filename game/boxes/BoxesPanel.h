#pragma once
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Kelvra::Zimbre {
class ISoundService;
class ScreenPositionsModel;
}  // namespace Kelvra::Zimbre

namespace Kelvra::Pyxa {

class MGSubsystem;
class MachineSides;

// The tokens of the mini-game beside the reels, a lamp for each. New ones fly there from the reels, and a press leads
// to the boxes or tells how to get there.
class BoxesPanel : public Service {
public:
    void onUpdate() override;

protected:
    void Construct() override;

private:
    void build();
    void buildLamps(int count);
    void show();
    void light(int count);
    void onStateChanged();
    void onClicked(Button&);
    Routine fly();

    Inject<ISoundService> _soundService{this};
    Inject<MGSubsystem> _game{this};
    Inject<MachineSides> _sides{this};
    Inject<ScreenPositionsModel> _screenPositions{this};

    Ref<SceneObject> _panel, _gift, _lampRow;
    Ref<Label> _countText, _hintText, _timeText;
    std::vector<Ref<Image>> _lamps;
    RoutineHandle _flying;
    int _lit = 0;  // tokens that the player has seen arrive
};

}  // namespace Kelvra::Pyxa
