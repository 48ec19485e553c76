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
class Ring;
class MachineSides;

// The tokens of the mini-game beside the reels, a lamp for each. New ones fly there from the reels, and a press leads
// to the boxes or tells how to get there. Where the machine needs that room it is smaller, or only a medal.
class BoxesPanel : public Service {
public:
    void onUpdate() override;

protected:
    void Construct() override;

private:
    enum class Size { Full, Narrow, Medal };

    void build();
    void buildMedal();
    void fit();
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

    Ref<SceneObject> _panel, _board, _narrow, _medal, _gift, _lampRow;
    Ref<Ring> _ring;
    Ref<Label> _countText, _hintText, _timeText;
    std::vector<Ref<Image>> _lamps;
    RoutineHandle _flying;
    int _lit = 0;  // tokens that the player has seen arrive
    Size _size = Size::Full;
};

}  // namespace Kelvra::Pyxa
