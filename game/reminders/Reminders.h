#pragma once
#include "core/runtime/Service.h"
#include "engine/base/Clock.h"
#include "engine/base/InputEvent.h"

namespace pyxa {

struct DynamicPopupTriggeredSignal;
struct DynamicPopupTriggeringArgs;
class DailyBonus;
class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class LocalDataService;
class Navigation;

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

    Inject<DailyBonus> _dailyBonus{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<LocalDataService> _localData{this};
    Inject<Navigation> _navigation{this};
    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    RoutineHandle _reminder, _asking;
};

}  // namespace pyxa
