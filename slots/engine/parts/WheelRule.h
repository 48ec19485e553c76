#pragma once
#include <map>

#include "slots/engine/parts/Wheel.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {

struct WheelTurned : Decision {
    std::vector<int> Wedges;            // on which it stops, turn by turn
    std::vector<double> Times;          // that the prize of each turn is paid
    std::vector<int> Besides;           // that give their prizes, too
    std::vector<std::size_t> Jackpots;  // of the spin's wins, those that a wheel tells itself, since it turns on
    double Bets = 0;                    // that these pay
    std::int64_t Win = 0;               // in coins, but for jackpots, which tell themselves
    std::int64_t Bet = 0;               // at which it is turned
    std::int64_t Found = 0;             // what it multiplies, in coins
    std::int64_t Before = 0;            // of which so many have been paid already
    bool IsPaidLater = false;           // by the part whose coins it multiplies

    void members(engine::Members& m) override {
        m("Wedges", Wedges)("Times", Times)("Besides", Besides)("Bets", Bets)("Win", Win)("Bet", Bet);
    }
};

class WheelRule : public Deciding<WheelTurned> {
public:
    WheelRule(Rules& rules, const Wheel& options);

    const Wheel Look;
    Trigger When;
    Prizes Wedges;

    bool opensItself() const override { return !Look.When.empty(); }
    void join(Order& order) override;
    void award(Spin& spin, int turns) override;
    // Turns it for another part, whose coins it multiplies.
    void multiply(Spin& spin, std::int64_t coins);
    void multiplyBets(Spin& spin, double bets);
    double multiplyCoins(Spin& spin, double bets);     // which the other part then pays so many times
    void multiplyWon(Spin& spin, std::int64_t coins);  // that have been paid already
    std::vector<std::string> cheats() const override;
    void force(std::string_view wedges) override;
    std::string_view bonusGame() const override { return Look.Reported; }
    bool leadsInwards(const Spin& spin) const { return _inner && _inner->in(spin); }
    int turnsLeft(const WheelTurned& turned, std::size_t turn) const;  // with this one, as far as anybody can know
    bool endsWith(const WheelTurned& turned, std::size_t turn) const;  // since its wedge has come before
    const WheelRule* next(const Spin& spin) const;                     // that its last prize has turned; or none
    std::int64_t wonBefore(const Spin& spin) const;                    // by those that have led to it
    std::int64_t wonWithJackpots(const Spin& spin) const;

private:
    During _in;
    std::map<int, double> _timesFor;
    std::vector<const WheelRule*> _unless;
    const WheelRule* _inner = nullptr;

    bool _givesAll = false;

    WheelTurned& begin(Spin& spin);
    void turn(Spin& spin);
    void turnOn(Spin& spin, double times);  // until its wedges let it rest
    void takeNeighbours(Spin& spin, int symbols);
    double turnFor(Spin& spin, double bets);
    const Prizes::Prize& stop(WheelTurned& turned, double times = 1);
    std::size_t next(const WheelTurned& turned);
    std::size_t nextOfAll(const WheelTurned& turned) const;
    bool give(Spin& spin, WheelTurned& turned, double& times);  // whether there is more to come
};

}  // namespace pyxa
