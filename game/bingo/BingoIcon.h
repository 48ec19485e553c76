/*
 * Declares the top bar's bingo ball as a service driven by signals and clicks.
 */
#pragma once
#include <map>

#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

struct BingoBallsChangeArgs;

// The way to the bingo hall: a ball on the top bar that says how many the player has. Balls that are won fly there.
class BingoIcon : public Service {
public:
    // Needs construct() to have run, since that is where _place is set.
    SceneObject& place() const { return *_place; }

protected:
    void construct() override;

private:
    struct Tip {
        // Only a view: the characters must outlive the waiting routine and also _toldAt, which
        // keeps the view as its key. String literals do.
        std::string_view text;
        // They fill {0} and {1}; a text without those leaves them at 0.
        std::int64_t number = 0, most = 0;  // in it
    };

    void show();
    void showGain(std::int64_t gain);
    void onClicked(Button&);
    Routine openHall();
    void onBallsChanged(const BingoBallsChangeArgs& args);
    void onMoved(const WorldNavigationMoveArgs& place);
    void tellOfBalls(bool isGain);
    void tell(Tip tip);
    Routine tellLater(Tip tip);

    Inject<class BingoSubsystem> _bingo{this};
    Inject<class Guards> _guards{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<class TopBar> _topBar{this};
    Inject<struct BingoBallsChangedSignal> _bingoBallsChangedSignal{this};
    Inject<struct FeatureSettingsUpdateSignal> _featureSettingsUpdateSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<struct ShowAlertSignal> _showAlertSignal{this};
    // May be absent, so it has to be checked before each use.
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    Ref<SceneObject> _place;
    Ref<Image> _button;
    Ref<Label> _count;
    // Kept so that a new roll or tip can stop the one still running.
    RoutineHandle _rolling, _tip;
    // When each tip was last told, in the world's seconds.
    std::map<std::string_view, double> _toldAt;
    bool _isOpen = false;
};

}  // namespace pyxa
