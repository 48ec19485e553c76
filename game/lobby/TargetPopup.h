#pragma once
#include "core/commands/Command.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

struct AchievementProgressUpdateArgs;
struct WorldAchievementModel;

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
    // Somebody explains it: first how goals are reached, then what they bring. Then it tells the truth again.
    enum class Lesson { Goals, Benefits, Over };
    engine::Event<Lesson> OnLesson;

    Ref<SceneObject> Goals, Benefits;  // none where another world comes first
    Ref<ButtonWidget> CloseButton, ShroudButton, GotItButton;
};

// The goals of the next world and what it will bring. One that lies further off tells which comes first.
class TargetPopupController : public WidgetController<TargetPopupWidget, TargetPopupWidgetData> {
public:
    void onUpdate() override { countDown(); }

private:
    void onCreated() override;
    void onWidgetSeen(Widget&) override;
    void onWidgetDeactivationBegin(Widget&) override;
    void onWidgetDeactivated(Widget&) override { widget().Content->place.position = {}; }
    Vec3 home() const;
    void showGoals(SceneObject& panel);
    void listGoals(const std::vector<WorldAchievementModel>& goals);
    void countDown();
    void showBenefits(SceneObject& parent, Vec2 at);
    void onProgress(const AchievementProgressUpdateArgs&);
    void onLesson(TargetPopupWidget::Lesson lesson);
    Routine reachGoals();
    Routine bringBenefits();
    void agree();
    void close();
    void onShroudClicked();
    void leave(int pressed);

    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class DailyBonus> _dailyBonus{this};
    Inject<struct AchievementProgressUpdateSignal> _progressUpdateSignal{this};
    Inject<struct GlobalBenefitsData> _player{this};
    Inject<class Navigation> _navigation{this};
    Inject<ScreenPositionsModel> _screenPositions{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    std::vector<Ref<SceneObject>> _benefits;
    Ref<Label> _nextBonus;  // when it comes, beside the goal that counts them
    RoutineHandle _lesson;
};

// Above whatever the player has asked in.
class ShowTargetPopupCommand : public Command {
    void startExecution() override;

    Inject<class PyxaUISubsystem> _uiManager{this};
    Argument<TargetPopupWidgetData> _data{this};
};

void registerTargetPopup(WidgetPrefabs& widgets);

}  // namespace pyxa
