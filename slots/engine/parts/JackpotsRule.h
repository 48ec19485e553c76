#pragma once
#include "slots/engine/parts/Jackpots.h"
#include "slots/engine/rules/Rules.h"

namespace Kelvra::Pyxa::Slots {

// The meters of a machine's growing jackpots, which the server keeps. Simulations have none.
class Meters {
public:
    virtual ~Meters() = default;
    // What a jackpot holds at that bet, above its first amount.
    virtual std::int64_t gathered(const std::string& key, std::int64_t bet) = 0;
};

struct JackpotsWon : Decision {
    std::vector<std::int64_t> Coins;  // that each tier pays in this spin, 0 where it isn't won

    void members(engine::Members& m) override { m("Coins", Coins); }
};

// Every win of a jackpot pays its first amount. The first one of a game also pays what has been gathered.
class JackpotsRule : public Deciding<JackpotsWon> {
public:
    JackpotsRule(Rules& rules, const Jackpots& options);

    struct Tier {
        std::string Name;
        std::string Key;    // on the server
        double Factor = 0;  // the first amount, in bets
        double Share = 0;   // of each bet
    };
    const std::vector<Tier>& tiers() const { return _tiers; }
    // What the server's meter has to give for this game: its first amount once, and all that was gathered.
    static std::optional<std::int64_t> claimed(Rules::Game game, const Tier& tier);

    void join(Order& order) override { order.at<&JackpotsRule::claim>(Step::Jackpots, *this); }
    std::optional<double> worth(std::string_view name) const override;
    void show(SlotGameController& game) override;

private:
    void claim(Spin& spin);

    std::vector<Tier> _tiers;
    std::uint64_t _emptied = 0;  // bit i: this game has won tier i
};

}  // namespace Kelvra::Pyxa::Slots
