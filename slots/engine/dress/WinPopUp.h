#pragma once
#include "engine/base/Sound.h"
#include "engine/ui/Label.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Tells what a bonus game has won, and counts up to it; or announces what comes.
class WinPopUp : public GameWidget {
public:
    Ref<Label> Title, Text;
    float CountingDuration = 3;

    // Until the player has read it, and the sound has come to its last chord. Whoever presses SPIN sees all of the win
    // at once, and only for a moment.
    Routine tell(std::int64_t win, SlotGameController& game, Sound sound = "bonus_popup");
    Routine announce(std::string text, const SlotGameController& game);

private:
    Routine countUp(std::int64_t win, const SlotGameController& game);
    void hurry() { _isHurried = true; }
    bool isHurried(const SlotGameController& game) const { return _isHurried || game.isHurried(); }

    bool _isHurried = false;
};

std::string timesBet(double bets, std::int64_t bet);  // "25 X 500", a title that tells how a win comes about

WinPopUp& addWinPopUp(SceneObject& machine, Vec2 position, std::string_view color);

}  // namespace pyxa
