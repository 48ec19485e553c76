/*
 * Declares the trail widget, its controller and the commands that show it. A command hands its
 * TrailData on to the widget; the controller flies the Pieces and calls CompletionCallback through
 * land() at the first arrival or, failing that, on dismissal.
 */
#pragma once
#include "core/audio/ISoundService.h"
#include "core/commands/Command.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {

// A handful of coins or bingo balls on their way to where they are counted.
class TrailWidget : public BasicCanvasWidget {
public:
    std::vector<Ref<SceneObject>> Pieces;
};

class TrailWidgetController : public WidgetController<TrailWidget, TrailData> {
    void onCreated() override;
    void onWidgetDismissed(Widget& widget) override { land(); }
    Routine fly();
    void land();

    // Keeps CompletionCallback from being called again when the dismissal follows the landing.
    bool _hasLanded = false;
};

// Lets them fly when someone asks for it.
class ShowTrailCommand : public Command {
protected:
    // Each derived command fixes the widget and the sound that goes with it.
    ShowTrailCommand(WidgetName name, Sound sound) : _name(name), _sound(std::move(sound)) {}

private:
    void startExecution() override;

    const WidgetName _name;
    const Sound _sound;
    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<ISoundService> _soundService{this};
    Argument<TrailData> _args{this};
};
struct ShowCoinsTrailCommand : ShowTrailCommand {
    ShowCoinsTrailCommand() : ShowTrailCommand(WidgetName::ViewCoinsTrail, "reward_fly") {}
};
struct ShowBingoBallsTrailCmd : ShowTrailCommand {
    ShowBingoBallsTrailCmd() : ShowTrailCommand(WidgetName::BingoBallsTrail, "bingo_ball_fly") {}
};

void registerTrails(WidgetPrefabs& widgets);

}  // namespace pyxa
