#pragma once
#include "app/api/records/Challenges.h"
#include "core/runtime/Service.h"
#include "slots/services/ITournamentInfo.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct ReceivedBenefitArgs;
class Timer;

// Expired: it is over, and the winners are being found. Disabled: there is none, or nobody knows.
enum class TournamentState { None, Active, Expired, Finished, Disabled };

// Follows the tournament while the player sits at a machine: their games count toward it, and the server knows their
// place. Its prize comes as a message.
class TournamentSubsystem : public Service, public ITournamentInfo {
public:
    Event<> OnChanged;  // there is news, or the player has come or gone

    std::string tournamentId() const override;

    TournamentState state() const { return _state; }
    bool counts() const;  // what the player wins; as before while the winners are being found
    const TournamentResponseData& data() const { return _data; }  // as it was last heard of
    std::int32_t secondsLeft() const;                             // to its end, or to the next one

protected:
    void construct() override;

private:
    void onEntered(const SlotGameEnterStartArgs&) { begin(); }
    void onLeft(const SlotGameExitArgs&);
    void onBenefit(const ReceivedBenefitArgs& benefit);
    void begin();
    Routine follow();
    void take(TournamentResponseData data);
    void countDown(std::int64_t from, std::int64_t to);
    float untilNextLook() const;

    Inject<class IServerAPI> _api{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class IUnbookedGames> _games{this};
    Inject<class PlayerNotificationSubsystem> _notifications{this};
    Inject<class TimersManager> _timers{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<SlotGameExitSignal> _slotGameExitSignal{this};

    TournamentState _state = TournamentState::None;
    TournamentResponseData _data;
    RoutineHandle _following;
    std::shared_ptr<Timer> _timer;
    std::int64_t _timerEnd = 0;
};

}  // namespace pyxa
