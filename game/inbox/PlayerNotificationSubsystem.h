#pragma once
#include <map>
#include <set>

#include "app/session/InboxModel.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/ui/DialogsSignals.h"

namespace pyxa {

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
    void onArrived() { start(poll()); }
    void onPlayerReplaced() { fetchInbox(); }
    Routine poll();
    void sort(const std::vector<InboxItem>& messages);
    Routine tell(Teller teller, InboxItem message);
    void track(InboxItemType type);
    void report(const InboxItem& message);
    void tellProgressive(const InboxItem& message);
    void tellTournament(const InboxItem& message);
    Routine tellConnected(InboxItem message);

    Inject<class HttpNetworkService> _network{this};
    Inject<class IServerAPI> _api{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class IUnbookedGames> _games{this};
    Inject<InboxModel> _inbox{this};
    Inject<class Rewards> _rewards{this};
    Inject<struct MiniChallengeTrackSignal> _miniChallengeTrackSignal{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<struct PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<ProgressiveWinSignal> _progressiveWinSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<TournamentWinSignal> _tournamentWinSignal{this};
    Inject<struct WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::map<InboxItemType, Teller> _tellers;
    std::set<std::string> _handled;  // messages that the casino may still list
};

}  // namespace pyxa
