#pragma once
#include <deque>

#include "app/session/ShellSignals.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/runtime/Service.h"
#include "slots/services/IWagerRequestsSender.h"

namespace Kelvra::Pyxa {

struct RebootSignal;
class IAnalyticsProvider;
class IPlayerResources;
class IServerAPIv2;
class ISlotServiceCommon;
class SessionInfoModel;

// The games that the player has finished and the server doesn't know yet. They go there one by one, in their order, and
// each until the server has answered: it books a game once, however often it arrives.
class PyxaWagerRequestsSender : public Service, public IWagerRequestsSender {
public:
    void KeepWager(WagerRequestData wager) override { _shown = std::move(wager); }
    void PostKeptWager() override;
    bool HasPendingOrActiveRequests() const override { return _isSending; }

protected:
    void Construct() override;

private:
    static constexpr std::size_t MAX_QUEUE_SIZE = 10;
    static constexpr int MAX_SYNC_ERROR_IN_SERIES = 5;

    struct Game {
        WagerRequestData wager;
        std::string id;  // by which the server knows it again, also in another session
    };

    Routine send();
    Routine sendFirst();
    Routine holdUntilSent();
    void claim(const WagerResponse& reply);
    void followServer(std::int64_t credits);
    void adjustCounter();
    void postErrorEvent(std::int32_t code, std::string title, std::string message, std::string metaData);

    Inject<IServerAPIv2> _api{this};
    Inject<SharedSecrets> _secrets{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<IPlayerResources> _resources{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<WagerClaimedSignal> _wagerClaimedSignal{this};
    Inject<UILockingOperationSignal> _uiLockingSignal{this};
    Inject<RebootSignal> _rebootSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::optional<WagerRequestData> _shown;  // the game that is played
    std::deque<Game> _games;                 // the first one is on its way
    std::int32_t _counter = 0;               // the server expects it in the next checksum
    int _errorsInSeries = 0;
    bool _isSending = false;
    bool _isHolding = false;
    bool _isSessionOver = false;
};

}  // namespace Kelvra::Pyxa
