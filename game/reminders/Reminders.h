#pragma once
#include "core/runtime/Service.h"
#include "engine/base/Clock.h"
#include "engine/base/InputEvent.h"

namespace pyxa {

struct DynamicPopupTriggeringArgs;

// Tells players who do something else meanwhile that their daily bonus is ready, if they want that. They are asked
// after their wheel, twice at most for each version of the game.
class Reminders : public Service {
public:
    void askNow() { _asking = start(offer()); }  // now, whatever else there is

protected:
    void construct() override;

private:
    bool areWanted() const;
    void onInput(const InputEvent& event);
    Routine remind(UtcTime due);
    void onTriggered(const DynamicPopupTriggeringArgs& moment);
    Routine invite();
    Routine offer();
    void report(const std::string& button, bool isPressed);

    Inject<class DailyBonus> _dailyBonus{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class LocalDataService> _localData{this};
    Inject<class Navigation> _navigation{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    RoutineHandle _reminder, _asking;
};

}  // namespace pyxa
