#pragma once
#include "app/session/PlayerSignals.h"
#include "core/ui/ScreenPositionsModel.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/navigation/Navigation.h"

namespace Kelvra::Pyxa {

class ILevelConfigSubsystem;

// The player's coins and level above whatever is played, and the way back.
class TopBar : public Component, public Injectable {
public:
    static TopBar& build();

    void onCreate() override;
    void onUpdate() override;

protected:
    void Construct() override;

private:
    void onCreditsChanged(const CreditsChangeArgs& args);
    void onMoved(const WFNavigationMoveArgs& place);
    void onBack(Button&) { _navigation->goBack(); }

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<ILevelConfigSubsystem> _levelConfig{this, InjectionObligationType::Optional};
    Inject<Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<ScreenPositionsModel> _screenPositions{this};

    Ref<SceneObject> _back, _coin, _level;
    Ref<Label> _credits, _levelText;
    Ref<Image> _progress;
    RoutineHandle _rolling;
};

}  // namespace Kelvra::Pyxa
