#pragma once
#include <map>
#include <set>

#include "app/session/InboxModel.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/ui/DialogsSignals.h"

namespace pyxa {

class ClaimFaults;
class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IGiftSubSystem;
class IHttpNetworkService;
class IPyxaUIManager;
class IServerAPIv1;
class ISlotServiceCommon;
class IUnbookedGames;
class LoadingMonitor;
struct MiniChallengeTrackSignal;
struct NavigationMoveFinishedSignal;
struct PlayerReplacedSignal;
class Rewards;
struct WorldAchievementTrackSignal;
struct WorldNavigationMoveArgs;

// The player's mail. What the house celebrates is told as soon as it comes; all else waits in the inbox until the
// player collects it.
class PlayerNotificationSubsystem : public Service {
public:
    // Messages of this kind are not for the inbox: each is told once by this, which then claims it.
    using Teller = std::function<void(const InboxItem& message)>;
    void tellBy(InboxItemType kind, Teller teller) { _tellers[kind] = std::move(teller); }

    std::shared_ptr<Operation<>> fetchInbox();

    // What lies in the message flies from there to the player's counters, and its gifts are opened. Done once they are.
    // A refusal is told.
    std::shared_ptr<Operation<>> claimInboxMessage(InboxItem message, Vec2 from);

protected:
    void construct() override;

private:
    void onMoved(const WorldNavigationMoveArgs&);
    void onPlayerReplaced() { fetchInbox(); }
    Routine poll();
    void sort(const std::vector<InboxItem>& messages);
    Routine tell(Teller teller, InboxItem message);
    void track(InboxItemType type);
    void report(const InboxItem& message);
    std::shared_ptr<Operation<>> handOver(InboxItem message, Vec2 from);
    void tellProgressive(const InboxItem& message);
    void tellTournament(const InboxItem& message);
    Routine tellConnected(InboxItem message);

    Inject<IHttpNetworkService> _network{this};
    Inject<IServerAPIv1> _api{this};
    Inject<ClaimFaults> _faults{this};
    Inject<IGiftSubSystem> _gifts{this, InjectionObligationType::Optional};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<IUnbookedGames> _games{this};
    Inject<InboxModel> _inbox{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<Rewards> _rewards{this};
    Inject<MiniChallengeTrackSignal> _miniChallengeTrackSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<ProgressiveWinSignal> _progressiveWinSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<TournamentWinSignal> _tournamentWinSignal{this};
    Inject<WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::map<InboxItemType, Teller> _tellers;
    std::set<std::string> _handled;  // messages that the casino may still list
    bool _isPolling = false;
};

}  // namespace pyxa
