#pragma once
#include "core/runtime/Service.h"
#include "engine/base/Clock.h"

namespace Kelvra::Zimbre {
class LocalDataService;
}

namespace Kelvra::Pyxa {

struct DPTriggeredSignal;
struct DPTriggeringArgs;
class DailyBonus;
class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;

// Tells players who do something else meanwhile that their daily bonus is ready, if they want that. They are asked
// after their wheel, twice at most for each version of the game.
class Reminders : public Service {
public:
    void pause() override;
    void resume() override { _reminder.stop(); }

protected:
    void Construct() override;

private:
    bool areWanted() const;
    Routine remind(UtcTime due);
    void onTriggered(const DPTriggeringArgs& moment);
    Routine invite();
    void report(const std::string& button, bool isPressed);

    Inject<DailyBonus> _dailyBonus{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<Zimbre::LocalDataService> _localData{this};
    Inject<DPTriggeredSignal> _triggeredSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    RoutineHandle _reminder, _asking;
};

}  // namespace Kelvra::Pyxa
