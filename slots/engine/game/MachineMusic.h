#pragma once
#include "core/audio/AudioHandler.h"
#include "core/injection/Inject.h"
#include "engine/base/Sound.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

class IMusicService;

// A machine's own music, that of its scenes, which covers it for a while, and the tunes of wins and triggers above
// them.
//
//   game().Music->begin("wheel_music");
//   …
//   game().Music->end();
class MachineMusic : public Component, public Injectable {
public:
    explicit MachineMusic(const SlotGameController& game) : _game(game) {}

    void arrive();
    void leave();
    void hold(bool isHeld);  // the machine's own
    void rest();             // there is silence soon, until somebody plays again

    // A scene's own, until the scene is over. It lets a fanfare end first.
    void begin(const Sound& music);
    void end();
    void endScenes();

    void playTune(double factor, const Sound& own = {});  // of a win of so many bets, if it has no tune of its own
    void playFanfare(const Sound& fanfare);               // of what has won a feature
    void fadeTune() { std::exchange(_tune, {}).fadeOut(0.25F, ActionType::Kill); }

private:
    Routine playAfterFanfare(Sound music);
    Routine restUntilPlayed();

    const SlotGameController& _game;
    int _scenes = 0;  // that have music of their own
    AudioHandler _own, _tune;
    double _fanfareOver = 0;  // in the world's time
    RoutineHandle _beginning;

    Inject<IMusicService> _music{this};
};

}  // namespace pyxa
