#pragma once
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

struct WorldNavigationMoveArgs;

// How far the current challenge is: a ring round its sign, beside the reels and in the lobby. A press tells more.
class MiniChallengeIcon : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onMoved(const WorldNavigationMoveArgs& place);
    void onProgressChanged();
    void onClicked(Button&);
    void showSign();
    void place(bool isSmall);
    Routine close(float from);

    Inject<class MiniChallengeSubsystem> _challenges{this};
    Inject<class MachineSides> _sides{this};
    Inject<class Painter> _painter{this};
    Inject<struct MiniChallengeProgressChangedSignal> _progressChangedSignal{this};
    Inject<struct NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};

    Ref<SceneObject> _room, _icon, _medal;
    Ref<Image> _sign;
    Ref<Label> _count, _time;
    Ref<class Ring> _ring;
    RoutineHandle _closing;
    bool _isAtMachine = false, _isSmall = false;
    std::string _shownId;  // of the challenge whose sign it bears
    std::string _done;     // "3 / 15"
};

}  // namespace pyxa
