/*
 * Declares the dialog for a new level as a widget that holds its parts, a controller that fills
 * and animates them, and a command that presents it. Creation prepares the texts and prizes, and
 * the animation starts only with activation, so onCreated() must have run before show().
 */
#pragma once
#include "app/session/ShellSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/CommandExecutedNotInSpinMode.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {

// The prefab's build function sets these. Content, which the controller needs too, comes from the
// base class.
class LevelUpWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Star, Ribbon;
    Ref<Label> LevelText;
    Ref<ButtonWidget> TapArea;
};

// A new level and what it brings. It goes by itself, or with a press; the player has the coins already.
class LevelUpController : public WidgetController<LevelUpWidget, ShowLevelUpArgs> {
    void onCreated() override;
    void onWidgetSeen(Widget& widget) override {
        _soundService->stopAll(0.25F);  // the machine's win has been heard
        playSound("level_up");
    }
    void onWidgetActivated(Widget& widget) override { start(show()); }
    SceneObject& addPrize(float place, std::string_view color, std::string_view text, std::string_view title);
    Routine show();
    void onSpaceBar(const SpaceBarSignalArgs& args);

    Inject<class AchievementSubsystem> _achievements{this};
    Inject<ScreenPositionsModel> _screenPositions{this};
    Inject<struct ShowCoinsTrailSignal> _showCoinsTrailSignal{this};
    Inject<SpaceBarSignal> _spaceBarSignal{this};
    // In the order in which they pop up. The first is the coins' prize, from which the trail
    // starts.
    std::vector<Ref<SceneObject>> _prizes;
};

class ShowLevelUpCmd : public CommandExecutedNotInSpinMode {
    Routine startExecutionNotInSpinMode() override;

    Inject<class PyxaUISubsystem> _uiManager{this};
    Argument<ShowLevelUpArgs> _level{this};
};

void registerLevelUpDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
