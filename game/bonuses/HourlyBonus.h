#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Kelvra::Pyxa {

struct BenefitReceivedSignal;
struct ReceivedBenefitArgs;
struct WFAchievementTrackSignal;
class IServerAPIv2;
class Rewards;
class Timer;
class TimersManager;

// The coins that the casino gives each hour: a bag in the lower corner of map and worlds, or the time until it is full
// again.
class HourlyBonus : public Service {
public:
    bool IsReady() const { return _isReady; }
    int MinutesLeft() const;               // until it is ready
    std::shared_ptr<Operation<>> Fetch();  // asks when it will be ready
    std::shared_ptr<Operation<>> Claim();

protected:
    void Construct() override;

private:
    void build();
    void waitFor(std::int64_t milliseconds, std::int64_t readyAt);
    void show(bool isReady);
    void onClicked(Button&) { Claim(); }
    void onElapsed(std::int32_t seconds);
    void onFinished() { show(true); }
    void onMoved(const WFNavigationMoveArgs& place);
    void onBenefit(const ReceivedBenefitArgs& args);

    Inject<IServerAPIv2> _api{this};
    Inject<Rewards> _rewards{this};
    Inject<TimersManager> _timersManager{this};
    Inject<BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<WFAchievementTrackSignal> _achievementTrackSignal{this};

    Ref<SceneObject> _object, _bag;
    Ref<Image> _button;
    Ref<Label> _text;
    std::shared_ptr<Timer> _timer;
    bool _isReady = false;
    bool _isClaiming = false;
    bool _isKnown = false;
};

}  // namespace Kelvra::Pyxa
