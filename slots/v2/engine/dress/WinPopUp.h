#pragma once
#include "engine/base/Sound.h"
#include "engine/ui/Label.h"
#include "slots/v2/engine/game/GameWidgetV2.h"

namespace Kelvra::Zimbre {
class ISoundService;
}

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Tells what a bonus game has won, and counts up to it.
class WinPopUp : public GameWidgetV2 {
public:
    Ref<Label> Text;
    Sound SoundOpen = "bonus_popup";
    float CountingDuration = 3;

    Routine Tell(std::int64_t win, ISoundService& sounds);
};

WinPopUp& addWinPopUp(SceneObject& machine, Vec2 position, std::string_view color);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
