#pragma once
#include <deque>

#include "app/session/ShellSignals.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/runtime/Service.h"
#include "platform/store/KeptRecords.h"
#include "slots/services/IWagerRequestsSender.h"

namespace pyxa {

class IAnalyticsProvider;
class PlayerResources;
class IServerAPI;
class ISlotServiceCommon;
struct RebootSignal;
class SessionInfoModel;

// The games that the player has had and the server doesn't know yet. Each is on the disk from the moment at which it is
// decided until the server has booked it, so that it counts whatever becomes of the game or the network. They go to the
// server one by one, in their order, and each until there is an answer: it books a game once, however often it arrives.
class PyxaWagerRequestsSender : public Service, public IWagerRequestsSender {
public:
    explicit PyxaWagerRequestsSender(const std::string& folder) : _records(folder) {}

    void keepWager(WagerRequestData wager) override;
    void postKeptWager() override;
    std::string progressOf(std::string_view machine) const override;
    bool haveWon(std::string_view jackpot) const override;
    bool hasPendingOrActiveRequests() const override { return _isSending; }

    std::shared_ptr<void> holdBack() override;
    bool isOneUnderWay() const override;
    std::int64_t credits() const override;
    std::int64_t experience() const override;

protected:
    void construct() override;

private:
    static constexpr std::size_t MAX_QUEUE_SIZE = 10;
    static constexpr int MAX_SYNC_ERROR_IN_SERIES = 5;

    struct Game {
        std::string ID;  // by which the server knows it again, also in another session
        std::string Player;
        std::string Refusal;  // why the server didn't want it when it was sent the last time
        WagerRequestData Wager;
        bool isFormer = false;  // an earlier run has left it behind

        void members(Members& m) { m("ID", ID)("Player", Player)("Refusal", Refusal)("Wager", Wager); }
    };

    void takeOver(const KeptRecords::Record& record);
    void keep(Game& game);
    bool isPlayerKnown() const;
    Routine sendFormer();
    Routine send();
    Routine sendFirst();
    Routine holdUntilSent();
    void claim(const WagerResponse& reply);
    void takeBack(const WagerResponse& reply);
    void adjustCounter(const WagerResponse& reply);
    void postErrorEvent(std::int32_t code, std::string title, std::string message, std::string metaData);

    Inject<IServerAPI> _api{this};
    Inject<SharedSecrets> _secrets{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<PlayerResources> _resources{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<WagerClaimedSignal> _wagerClaimedSignal{this};
    Inject<WinRefusedSignal> _winRefusedSignal{this};
    Inject<GameNotKeptSignal> _gameNotKeptSignal{this};
    Inject<UILockingOperationSignal> _uiLockingSignal{this};
    Inject<RebootSignal> _rebootSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    KeptRecords _records;
    std::optional<Game> _shown;      // the game that is played
    std::deque<Game> _games;         // the first one is on its way
    std::optional<double> _askedAt;  // when the first one was sent, until there is an answer
    std::weak_ptr<void> _hold;
    std::int32_t _counter = 0;  // the server expects it in the next checksum
    int _errorsInSeries = 0;
    bool _isKeeping = true;  // the latest record has found room
    bool _isSending = false;
    bool _isHolding = false;
    bool _isSessionOver = false;
};

}  // namespace pyxa
