#pragma once
#include "app/session/ShellSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/bingo/BallMachineView.h"
#include "game/bingo/GameCardView.h"
#include "game/ui/Guards.h"

namespace pyxa {

struct BingoBallsChangeArgs;

class BingoWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Stage;
    Ref<Image> Hall;
    Ref<GameCardView> Card;
    Ref<BallMachineView> BallMachine;
    Ref<SceneObject> Prize, Next;  // what the card wants and gives; which comes after it
    Ref<Label> TimeText;
    Ref<ButtonWidget> InfoButton, CloseButton;
};

// The bingo hall. Each press of PLAY lets one ball out, which lands on the card or rolls away; who presses on sees them
// faster. A card that is won brings its gift, one whose time is over goes, and the next one comes. Whoever leaves finds
// all as it was.
class BingoWidgetController : public WidgetController<BingoWidget> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onWidgetActivated(Widget&) override { start(play()); }
    void onDestroyed() override { _music.release(); }
    Routine play();
    Routine greet();
    Routine deal();
    Routine drawBalls();
    Routine drawBall();
    Routine openPlay();
    Routine land(std::int32_t ball, std::int32_t cell);
    Routine rollAway(std::int32_t ball);
    Routine end();
    Routine celebrate();
    Routine dealNext();
    Routine run(float seconds, std::function<void(float)> show);
    SceneObject& addFlyingBall(std::int32_t ball);
    PicturePtr drawHall() const;
    void showHall();
    void showPrize();
    void showPatterns();
    void showNext();
    void onPlay();
    void onInfo();
    void onBallsChanged(const BingoBallsChangeArgs&) { countBalls(); }
    void countBalls();
    void missBalls();
    void say(std::string_view text);

    Inject<class BingoSubsystem> _bingo{this};
    Inject<class BingoTutorial> _tutorial{this};
    Inject<Guards> _guards{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<struct BingoBallsChangedSignal> _bingoBallsChangedSignal{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};

    Guard _popups, _music;
    RoutineHandle _rules;  // while the player reads them
    int _presses = 0;      // that haven't had their ball yet
    float _speed = 1;
    bool _isCardThere = false;
    std::int32_t _shownHint = 0;
    Ref<SceneObject> _patterns;
};

void registerBingoHall(WidgetPrefabs& widgets);

}  // namespace pyxa
