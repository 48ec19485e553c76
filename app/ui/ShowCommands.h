/*
 * Commands that take the arguments of a request and present a widget for it through the UI
 * manager. The two dialogs name their widget themselves, while the trails share one base class
 * that gets a widget and a sound from each derived command.
 */
#pragma once
#include "app/ui/DialogsSignals.h"
#include "app/ui/IPyxaUIManager.h"
#include "core/audio/ISoundService.h"
#include "core/commands/Command.h"

// Shows what others ask for by signals.
namespace Kelvra::Pyxa {

class ShowAlertCommand : public Command {
    Inject<IPyxaUIManager> _uiManager{this};
    Argument<ShowAlertArgs> _args{this};
    void startExecution() override { _uiManager->Present(WidgetName::DialogAlert, _args->DisplayOptions, *_args); }
};

class ShowNoConnectionCommand : public Command {
    Inject<IPyxaUIManager> _uiManager{this};
    Argument<ShowNoConnectionArgs> _args{this};
    void startExecution() override {
        using enum WidgetDisplayOptions;
        // Unlike an alert, whose arguments bring their own display options, this dialog has fixed
        // ones.
        _uiManager->Present(WidgetName::DialogNoConnection, Additive | Animated, *_args);
    }
};

class ShowTrailCommand : public Command {
protected:
    // Protected, as a trail makes sense just with the widget and sound that a derived command
    // names. Both are const from then on.
    ShowTrailCommand(WidgetName name, Sound sound) : _name(name), _sound(std::move(sound)) {}

private:
    void startExecution() override;

    const WidgetName _name;
    const Sound _sound;
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<ISoundService> _soundService{this};
    Argument<TrailData> _args{this};
};
struct ShowCoinsTrailCommand : ShowTrailCommand {
    ShowCoinsTrailCommand() : ShowTrailCommand(WidgetName::ViewCoinsTrail, "coin_count") {}
};
struct ShowBingoBallsTrailCmd : ShowTrailCommand {
    ShowBingoBallsTrailCmd() : ShowTrailCommand(WidgetName::BingoBallsTrail, "bingo_ball_fly") {}
};

}  // namespace Kelvra::Pyxa
