#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/topbar/SignRow.h"

namespace pyxa {

struct ReceivedBenefitArgs;
class Timer;
struct TimerData;
struct VIPTierChangedArgs;

// A bonus that comes again after a while. It stands in a corner of the row of signs, which says COLLECT or how long
// it still takes. A claim ends with the coins or with a reason, and nothing is locked meanwhile.
class ClaimBonus : public Service {
public:
    bool isReady() const { return _isReady; }
    bool isNew() const { return _isReady && _isFirst; }  // the player has never had it
    std::int32_t secondsLeft() const;                    // until it is ready
    SceneObject& place() const { return *_object; }
    void sync();                           // asks the server when that is, until it answers
    std::shared_ptr<Operation<>> claim();  // done when the server has booked it

protected:
    struct State {
        bool IsReady = false;
        std::int64_t ReadyAt = 0;
        std::int64_t Now = 0;  // on the server's clock
    };

    ClaimBonus(std::string title, Sign sign) : _title(std::move(title)), _sign(sign) {}
    void construct() override;

    virtual void paint(SceneObject& medal) = 0;
    virtual std::string describe() const = 0;  // what there will be to collect
    virtual std::shared_ptr<Operation<State>> ask() = 0;
    virtual std::shared_ptr<Operation<TimerData>> book() = 0;  // done when it is booked; its coins are on their way

    Ref<SceneObject> _medal;
    std::string _bonusTriggerID = "map";  // where the player collects it, as reports call it
    Inject<class ClaimFaults> _faults{this};

private:
    void build();
    Routine update();
    void waitFor(std::int64_t milliseconds, std::int64_t readyAt);
    void show(std::string_view text, bool isReady = false);
    void onClicked(Button&);
    void onElapsed(std::int32_t seconds);
    void onFinished();
    void onMoved(const WorldNavigationMoveArgs& place);
    void onBenefit(const ReceivedBenefitArgs&) { onChanged(); }
    void onTier(const VIPTierChangedArgs&) { onChanged(); }
    void onChanged();  // what the player gets and when, or who plays

    Inject<class TimersManager> _timersManager{this};
    Inject<struct BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<struct ShowAlertSignal> _showAlertSignal{this};
    Inject<struct VIPTierChangedSignal> _vipTierChangedSignal{this};

    const std::string _title;
    const Sign _sign;
    Ref<SceneObject> _object;
    Ref<Image> _button;
    Ref<Label> _text;
    RoutineHandle _update;
    std::shared_ptr<Timer> _timer;
    bool _isReady = false;
    bool _isFirst = false;
    bool _isClaiming = false;
    bool _isKnown = false;
};

}  // namespace pyxa
