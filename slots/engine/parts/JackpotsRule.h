#pragma once
#include "slots/engine/parts/Jackpots.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {

struct JackpotsWon : Decision {
    std::vector<std::int64_t> Coins;    // that each tier pays in this spin, 0 where it isn't won
    std::vector<std::int64_t> Emptied;  // what the meter of each tier has to give: its first amount and all it gathered
    int Drawn = -1;                     // the tier on which the light rests

    void members(engine::Members& m) override { m("Coins", Coins)("Emptied", Emptied)("Drawn", Drawn); }
};

// Every win of a jackpot pays its first amount. The first one of a game also pays what has been gathered, by its own
// meter or by those that it consists of.
class JackpotsRule : public Deciding<JackpotsWon> {
public:
    JackpotsRule(Rules& rules, const Jackpots& options);

    struct Tier {
        std::string Name;
        std::string Key;                     // on the server
        std::string Reported;                // where games are
        double Factor = 0;                   // the first amount, in bets
        double Share = 0;                    // of each bet
        std::int64_t From = 0;               // the least bet
        std::vector<std::size_t> Pays = {};  // the tiers that have gathered what it pays: itself, or others
    };
    const std::vector<Tier>& tiers() const { return _tiers; }
    std::size_t find(std::string_view name) const;
    // What its meters hold above its first amount, in this game.
    std::int64_t gathered(std::string_view name) const;
    // What the server's meter has to give for this game; none if that jackpot wasn't won.
    std::optional<std::int64_t> claimed(Rules::Game game, std::size_t tier) const;

    // Some parts let a jackpot begin higher than its machine's file says.
    void begin(std::string_view jackpot, double bets) { _tiers[find(jackpot)].Factor = bets; }

    const Trigger When;
    bool isAnnounced(const Tier& tier) const {
        return _announced.empty() || std::ranges::count(_announced, tier.Name) > 0;
    }
    bool areDrawn() const { return _draws.has_value(); }
    const bool ShineForCoins;
    const bool CountsAtOnce;

    void join(Order& order) override;
    void award(Spin& spin, int count) override;
    std::optional<double> worth(std::string_view name) const override;
    std::string won(const Spin& spin) const;  // as games are reported: "jackpot_mini+jackpot_major"

private:
    Tier read(std::string_view text, std::string_view keys) const;
    void draw(Spin& spin);
    void claim(Spin& spin);
    std::int64_t empty(Spin& spin, std::size_t tier);

    std::vector<Tier> _tiers;
    const std::vector<std::string_view> _announced;  // open: all
    std::optional<Prizes> _draws;
    std::uint64_t _emptied = 0;  // bit i: this game has won tier i
};

std::string titleOfJackpot(std::string_view name);  // "MINOR_A" is "MINOR A" for the players

// The part of each bet that the machine's jackpots gather. They give it back, too, beside their first amounts, which
// are all that simulations pay.
double growthOfJackpots(const Rules& machine);

}  // namespace pyxa
