#pragma once
#include <memory>
#include <optional>

#include "engine/base/Members.h"
#include "slots/engine/math/SlotLine.h"
#include "slots/engine/rules/SpunReel.h"

namespace pyxa {

// One win of a spin. Wins of features lie on no line. The name is that of a rule, a symbol or a part of the machine.
struct Combo {
    std::string_view RuleName;
    double Factor = 0;       // in multiples of the bet
    std::int64_t Coins = 0;  // besides, such as what a jackpot has gathered
    const SlotLine* Line = nullptr;
    std::uint64_t Hits = 0;  // bit i: cell i of the line belongs to the win
    int RuleSetId = -1;
    bool IsHidden = false;  // until the wheel or board that pays it has shown it
    bool IsTold = false;    // by that wheel itself, if it is a jackpot
    bool IsMore = false;    // of the jackpot paid before it, which is told and reported once

    bool hits(Cell cell) const;
};

// So many bets in coins, as they are paid: half a coin goes to the even neighbour.
std::int64_t inCoins(double factor, std::int64_t bet);

// What a part of the machine has decided in one spin, for its show.
struct Decision {
    virtual ~Decision() = default;
    virtual void members(engine::Members&) {}
    bool IsMade = false;
};

// One mode that has begun and not yet ended, such as free spins. What began later is played first.
struct RunningMode {
    std::size_t Mode = 0;    // of the machine's game modes
    std::size_t Part = 0;    // that plays it
    std::size_t Number = 0;  // within the game, so that two of one kind can be told apart
    bool operator==(const RunningMode&) const = default;
};

// The complete result of one spin, free spin or respin, decided before a reel moves.
class Spin {
public:
    void restart(std::int64_t bet, const std::vector<RunningMode>& modes);  // makes the record new for another spin

    std::int64_t Bet = 1;      // every factor is paid against it
    std::int64_t GiftBet = 0;  // the average of those that have gathered a gift, if this spin brings one
    std::vector<SpunReel> Reels;
    std::vector<RunningMode> Modes;  // from the base game up; the last one is played
    std::size_t mode() const { return Modes.back().Mode; }
    bool isBaseGame() const { return Modes.size() == 1; }
    bool CutsWins = false;  // each of them to whole coins
    // If only the sum of a game is cut to whole coins: what it has won before this spin, in bets.
    std::optional<double> WonBefore;
    bool HasNext = false;   // another spin of the same game follows
    bool IsForced = false;  // by testers or a script: the stops were not drawn

    // What has won: first on lines, then by features.
    std::span<Combo> allCombos() { return _combos; }
    std::span<const Combo> allCombos() const { return _combos; }
    std::span<Combo> reelsCombos() { return allCombos().first(_reelsCombosCount); }
    std::span<const Combo> reelsCombos() const { return allCombos().first(_reelsCombosCount); }
    std::span<const Combo> featuresCombos() const { return allCombos().subspan(_reelsCombosCount); }
    Combo& addReelsCombo(const SlotLine& line);  // to be filled in
    void pay(std::string_view name, double factor, std::int64_t coins = 0) {
        _combos.push_back({.RuleName = name, .Factor = factor, .Coins = coins});
    }
    const Combo* getCombo(std::string_view ruleName) const;  // the first one, or none
    const Combo* getCombo(int ruleSetId) const;
    std::size_t countInWin(Symbol symbol, const Combo& combo) const;  // on the cells that make up the win

    double totalFactor() const;
    std::int64_t totalWin() const;  // in coins
    std::int64_t lineWin() const;   // the part of it won on the reels
    std::int64_t worth(const Combo& win) const;

    // Each part has one, at its own place.
    std::vector<std::unique_ptr<Decision>> Decisions;

private:
    std::vector<Combo> _combos;
    std::size_t _reelsCombosCount = 0;
};

}  // namespace pyxa
