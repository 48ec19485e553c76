#pragma once
#include "core/commands/Command.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

class AchievementSubsystem;
class IAnalyticsProvider;
class IPyxaUIManager;
class Navigation;
class WorldMapSubSystem;

// Asks what has to be done to open a world.
struct TargetPopupWidgetData {
    std::string WorldId;
    std::string Trigger = "Manually";  // or "Auto"
    std::string Source = {};           // who asks, in reports; otherwise the place where the player is
    std::string ReportedAs = "achievement_progress_popup";
};
struct ShowTargetPopupSignal : Signal<TargetPopupWidgetData> {};

class TargetPopupWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Goals, Benefits;  // none where another world comes first
    Ref<ButtonWidget> CloseButton, ShroudButton, GotItButton;
};

// The goals of the next world and what it will bring. One that lies further off tells which comes first.
class TargetPopupController : public WidgetController<TargetPopupWidget, TargetPopupWidgetData> {
    void onCreated() override;
    void onWidgetSeen(Widget&) override;
    void onWidgetDeactivationBegin(Widget&) override;
    void onWidgetDeactivated(Widget&) override { widget().Content->place.position = {}; }
    Vec3 home() const;
    void showGoals(SceneObject& panel);
    void showBenefits(SceneObject& panel, float y);
    void agree();
    void close();
    void leave(int pressed);

    Inject<AchievementSubsystem> _achievements{this};
    Inject<Navigation> _navigation{this};
    Inject<ScreenPositionsModel> _screenPositions{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

// Above whatever the player has asked in.
class ShowTargetPopupCommand : public Command {
    void startExecution() override;

    Inject<IPyxaUIManager> _uiManager{this};
    Argument<TargetPopupWidgetData> _data{this};
};

void registerTargetPopup(WidgetPrefabs& widgets);

}  // namespace pyxa
