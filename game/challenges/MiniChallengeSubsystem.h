#pragma once
#include "app/api/records/Challenges.h"
#include "app/api/records/Inbox.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Geometry.h"
#include "slots/services/IMiniChallengeSubsystem.h"

namespace pyxa {

struct ReceivedBenefitArgs;
class Timer;
struct WorldNavigationMoveArgs;
struct WagerClaimedArgs;

struct MiniChallengeDialogData {
    std::optional<InboxItem> Reward = {};  // of the challenge that has just been completed
    std::string Trigger = "MANUAL";        // what has led the player here
};

struct MiniChallengeProgressChangedSignal : Signal<> {};  // there is another challenge, or more of it is done

// The mini challenge that the player has now, a task of some batch. The server judges it; the device counts along, so
// that each game is seen to count at once. What a challenge brings comes as a message.
class MiniChallengeSubsystem : public Service, public IMiniChallengeSubsystem {
public:
    bool isMiniChallengeActive() const override { return _type != ChallengeType::None; }
    std::string miniChallengeType() const override;
    std::int64_t askedBet() const override;

    const MiniChallengeResponseData& challenge() const { return _challenge; }  // of the last one, if there is none now
    ChallengeType type() const { return _type; }
    std::int64_t goal() const { return _challenge.Target.empty() ? 0 : _challenge.Target[0]; }
    float progress() const;      // from 0 to 1
    std::string slotId() const;  // of the only machine where it counts; empty: it counts everywhere
    std::int32_t secondsLeft() const;
    std::int64_t takeSeenProgress();                               // as the player knew it until now
    bool takeIsFirst() { return std::exchange(_isFirst, false); }  // dialog of this run that is reported
    bool areNew() const { return _areNew; }                        // to the player: a world has just brought them

    std::shared_ptr<Operation<>> load();
    void showCurrentInfoPopUp(std::string trigger);
    void goToSpecificSlot();

    // Done when the player has all of it and the next challenge is there.
    std::shared_ptr<Operation<>> claimReward(InboxItem reward, Vec2 from);

protected:
    void construct() override;

private:
    void onBenefit(const ReceivedBenefitArgs& benefit);
    void onTrack(const MiniChallengeTrackData& event);
    void onWagerClaimed(const WagerClaimedArgs& args);
    void onTimeOver();
    std::shared_ptr<Operation<>> fetch();
    void take(MiniChallengeResponseData challenge);
    void setProgress(std::int64_t progress);
    bool isReached() const { return isMiniChallengeActive() && _challenge.Progress >= goal(); }
    bool countsHere() const;
    Routine fetchReward();
    Routine begin();
    void introduceOne();
    Routine introduce();
    Routine loadLater(float wait);
    Routine show(MiniChallengeDialogData data);
    Routine present(MiniChallengeDialogData data);

    Inject<class IServerAPI> _api{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class Navigation> _navigation{this};
    Inject<class PlayerNotificationSubsystem> _notifications{this};
    Inject<class TimersManager> _timers{this};
    Inject<class IWagerRequestsSender> _wagers{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<MiniChallengeProgressChangedSignal> _progressChangedSignal{this};
    Inject<MiniChallengeTrackSignal> _trackSignal{this};
    Inject<struct WagerClaimedSignal> _wagerClaimedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    MiniChallengeResponseData _challenge;
    std::pair<std::string, std::int64_t> _seen;  // a challenge, and how much of it the player knows to be done
    ChallengeType _type = ChallengeType::None;
    std::shared_ptr<Timer> _timer;
    RoutineHandle _beginning, _loading, _showing;
    bool _isIntroduced = false;
    bool _isFirst = true, _areNew = false;
};

}  // namespace pyxa
