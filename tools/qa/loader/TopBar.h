/*
 * Declares a bar that listens for changes of credits, shows them beside the level and hands clicks
 * on its menu button to OnMenu. It doesn't leave the machine itself: that is up to whoever listens
 * to the event, as is showing the button through showMenuButton.
 */
#pragma once
#include "app/session/PlayerSignals.h"
#include "core/injection/Inject.h"
#include "core/ui/ScreenPositionsModel.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Kelvra::Pyxa {

class ILevelConfigSubsystem;

// The player's coins and level above whatever is played, and the way back to the menu.
class TopBar : public Component, public Injectable {
public:
    Event<Button&> OnMenu;

    void showMenuButton(bool isShown) { _menu->setActive(isShown); }

    void onCreate() override;
    void onUpdate() override;

protected:
    void Construct() override;

private:
    void onCreditsChanged(const CreditsChangeArgs& args);
    void onMenuClicked(Button& button) { OnMenu(button); }

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    // May be empty, so it has to be tested before the level is asked for.
    Inject<ILevelConfigSubsystem> _levelConfig{this, InjectionObligationType::Optional};
    Inject<ScreenPositionsModel> _screenPositions{this};

    Ref<SceneObject> _menu, _coin, _level;
    Ref<Label> _credits, _levelText;
    Ref<Image> _progress;
    RoutineHandle _rolling;
};

}  // namespace Kelvra::Pyxa
