#pragma once
#include "engine/base/Sound.h"
#include "engine/ui/Label.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// How a win is told.
struct Telling {
    std::string Title = "YOU WIN";
    Sound Tune = "bonus_popup";
    float Counts = 1;  // seconds
    Vec2 At = reelsWindow.center();
};

// The pop-up of a machine. It tells what a bonus game has won, and counts up to it; or announces what comes.
//
//   co_await game().PopUp->tell(win, {.Title = "FULL BOARD"});
class WinPopUp : public GameWidget {
public:
    explicit WinPopUp(SlotGameController& game) : _game(game) { game.OnSceneHurried.add<&WinPopUp::hurry>(*this); }

    // Until the player has read it, and the sound has come to its last chord. Whoever presses SPIN sees all of the win
    // at once, and only for a moment.
    Routine tell(std::int64_t win, Telling how = {});
    Routine announce(std::string title, std::string text);
    void write(std::string_view title, std::string_view text);  // without a title, the text has the plate for itself

private:
    friend WinPopUp& addWinPopUp(SlotGameController&);
    Routine countUp(std::int64_t win, float duration);
    void hurry() { _isHurried = true; }
    bool isHurried() const { return _isHurried || _game.isHurried(); }

    SlotGameController& _game;
    Ref<Label> _title, _text;
    bool _isHurried = false;
};

WinPopUp& addWinPopUp(SlotGameController& game);

// The plate of all pop-ups. Who tells more than two lines has one of their own.
SceneObject& addBanner(const SlotGameController& game, std::string name);

std::string timesBet(double bets, std::int64_t bet);  // "25 X 500", a title that tells how a win comes about

}  // namespace pyxa
