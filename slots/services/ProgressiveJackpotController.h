#pragma once
#include "app/session/WagerClaimedSignal.h"
#include "engine/base/OrderedMap.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/ScalingProgressivesSubsystem.h"

namespace pyxa {

// A jackpot of a machine. It begins at so many times the bet.
struct ProgressiveJackpotData {
    std::string Key;  // "machine134-jackpot-grand"
    double Factor = 0;
    std::int64_t LeastBet = 0;  // whoever bets less sees what it holds there
};

// The jackpot meters of one machine while the player is in it. A jackpot that was won stays at its beginning until the
// server has booked that very game, so nobody wins it twice.
class ProgressiveJackpotController {
public:
    // All may be missing: the jackpots then stay at their beginnings.
    ProgressiveJackpotController(ScalingProgressivesSubsystem* service, WagerClaimedSignal* wagerClaimedSignal,
                                 const IWagerRequestsSender* games = nullptr);
    ProgressiveJackpotController(const ProgressiveJackpotController&) = delete;
    ~ProgressiveJackpotController();

    void subscribe(const std::vector<ProgressiveJackpotData>& jackpotData);

    Event<const std::string&, std::int64_t> JackpotUpdated;  // its key and what its meter shows

    std::int64_t currentBet() const { return _currentBet; }
    void setCurrentBet(std::int64_t bet);

    std::int64_t getJackpotValue(const std::string& key) const;
    std::int64_t getContribution(const std::string& key) const;  // above its beginning

    void resetJackpot(const std::string& key);  // it was won, and begins anew
    bool isJackpotReset(const std::string& key) const { return find(key).isReset; }

private:
    struct Jackpot {
        double factor = 0;
        std::int64_t leastBet = 0;
        std::int64_t value = 0;  // from the server, or the beginning
        bool isReset = false;
        int updatesToCome = 0;  // after a reset was booked, until the server's value can't be an older one
    };

    const Jackpot& find(const std::string& key) const;
    Jackpot& find(const std::string& key) { return const_cast<Jackpot&>(std::as_const(*this).find(key)); }
    std::int64_t betOf(const Jackpot& jackpot) const { return std::max(_currentBet, jackpot.leastBet); }
    std::int64_t seedOf(const Jackpot& jackpot) const;
    void onUpdate(const std::string& key, const ScalingProgressiveData& data);
    void take(const std::string& key, const ScalingProgressiveData& data);
    void onWagerClaimed(const WagerClaimedArgs& args);

    ScalingProgressivesSubsystem* const _service;
    WagerClaimedSignal* const _wagerClaimedSignal;
    const IWagerRequestsSender* const _games;
    OrderedMap<std::string, Jackpot> _jackpots;
    std::int64_t _currentBet = 0;
};

}  // namespace pyxa
