#pragma once
#include <functional>

#include "app/session/WagerClaimedSignal.h"
#include "engine/base/OrderedMap.h"
#include "slots/services/IScalingProgressiveService.h"
#include "slots/services/ISlotGameResult.h"

namespace Kelvra::Pyxa {

// A jackpot of a machine. It begins at so many times the bet. Most are kept by the server; one that consists of others
// shows its own beginning and what those have gathered above theirs.
struct ProgressiveJackpotData {
    std::string Key;  // "machine134-jackpot-grand"
    double Factor = 0;
    std::vector<std::string> ConstitutiveJackpots = {};

    // What the others add, where that isn't simply their sum.
    std::function<std::int64_t(const std::vector<std::string>& jackpotKeys)> ContributionSolver = {};
};

// The jackpot meters of one machine while the player is in it. A jackpot that was won stays at its beginning until the
// server has booked that very game, so nobody wins it twice.
class ProgressiveJackpotController {
public:
    // Both may be missing: the jackpots then stay at their beginnings.
    ProgressiveJackpotController(IScalingProgressiveService* service, WagerClaimedSignal* wagerClaimedSignal);
    ProgressiveJackpotController(const ProgressiveJackpotController&) = delete;
    ~ProgressiveJackpotController();

    void Subscribe(const std::vector<ProgressiveJackpotData>& jackpotData);
    void Unsubscribe();

    Event<const std::string&, std::int64_t> JackpotUpdated;  // its key and what its meter shows

    std::int64_t CurrentBet() const { return _currentBet; }
    void setCurrentBet(std::int64_t bet);

    std::vector<std::string> JackpotKeys() const;
    std::int64_t GetJackpotValue(const std::string& key) const;
    std::int64_t GetContribution(const std::string& key) const;  // above its beginning
    double GetSeedFactor(const std::string& key) const { return find(key).data.Factor; }
    std::int64_t GetSeedValue(const std::string& key) const { return seedOf(find(key)); }

    // A jackpot was won, and begins anew. The result of the game that won it, and of no later one, tells the server.
    void ResetJackpot(const std::string& key, bool reset);
    bool IsJackpotReset(const std::string& key) const { return find(key).isReset; }
    void ContributeToScalingProgressive(ISlotGameResult& result);

    // Keeps a meter as it is while a win is shown, at most until the server has booked a game.
    void LockJackpotUpdate(const std::string& key, bool locked);
    bool IsJackpotUpdateLocked(const std::string& key) const { return find(key).isLocked; }

private:
    struct Jackpot {
        ProgressiveJackpotData data;
        std::int64_t value = 0;  // from the server, or the beginning
        bool isReset = false;
        bool isResetToTell = false;
        bool isLocked = false;
        int updatesToCome = 0;  // after a reset was booked, until the server's value can't be an older one

        bool isReal() const { return data.ConstitutiveJackpots.empty(); }
    };

    const Jackpot& find(const std::string& key) const;
    Jackpot& find(const std::string& key) { return const_cast<Jackpot&>(std::as_const(*this).find(key)); }
    void check(const std::string& key, std::size_t depth) const;
    std::int64_t seedOf(const Jackpot& jackpot) const;
    void onUpdate(const std::string& key, const ScalingProgressiveData& data);
    void take(Jackpot& jackpot, const ScalingProgressiveData& data);
    void onWagerClaimed(const WagerClaimedArgs& args);
    void NotifyJackpotUpdated(const std::string& key);

    IScalingProgressiveService* const _service;
    WagerClaimedSignal* const _wagerClaimedSignal;
    OrderedMap<std::string, Jackpot> _jackpots;
    std::int64_t _currentBet = 0;
};

}  // namespace Kelvra::Pyxa
