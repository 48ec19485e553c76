/*
 * Teaches the player to collect the coins of the never-ending bonus. On arrival it waits for its
 * turn in the lobby, lets the host speak about the counter's button, and then collects and
 * explains.
 */
#include "game/tutorial/GrownCoinsLesson.h"

#include "game/bonuses/NeverEndingBonus.h"
#include "game/bonuses/NeverEndingCounter.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/Guards.h"

namespace pyxa {

void GrownCoinsLesson::construct() {
    _playerArrivedSignal->addListener<&GrownCoinsLesson::onArrived>(*this);
}

// Whoever has found it by themselves needs no lesson.
Routine GrownCoinsLesson::introduce() {
    // Isn't settled on arrival: it is handed over as a condition, so that it can be asked again
    // while the lesson waits for its turn.
    const auto suits = [this] { return _guards->isInLobby() && _bonus->isNew() && _firstSteps->mayMoreFollow(); };
    const auto turn = _guards->waitToInterrupt({"never_ending_bonus", suits, Interruption::Lesson});
    co_await turn;
    NeverEndingCounter& counter = _bonus->counter();
    const auto heard = speak(*_uiManager, {.Lines = {{.Text = "These coins grow by themselves!",
                                                      .Hint = "Click to collect them.",
                                                      .About = counter.button()}},
                                           .IsPressAwaited = true,
                                           .Skipped = [] {}});
    co_await heard;
    // A skipped lesson answers false, and then the coins stay where they are.
    if (heard->isError() || !heard->result()) co_return;
    counter.collect();
    counter.explain();
}

}  // namespace pyxa
