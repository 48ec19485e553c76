#pragma once
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {

// What wedges, chests and their like hold, with weights:
//
//     25:10 100:2            so many bets
//     5000000coins:1         so many coins, whatever the bet
//     1+:3                   the same, and what gives it may give another one
//     FreeSpins*12:50        another part of the machine: 12 free spins
//     GRAND:1                a jackpot, or whatever a part calls so
//     NEXT:30                a word that the part itself knows
class Prizes : public Fixable {
public:
    struct Prize {
        std::string_view Text;   // as the machine's file has it
        std::string_view Name;   // where it has one
        double Factor = 0;       // in bets
        std::int64_t Coins = 0;  // or this
        Part* Opens = nullptr;
        int Count = 1;
        bool IsFree = false;  // "1+"

        bool isPaid() const { return Opens == nullptr; }
        bool isPlain() const { return isPaid() && Name.empty(); }  // bets or coins, and no jackpot
    };

    Prizes(Rules& rules, std::string_view table);
    void connect(std::string_view ownWords = {});  // once the machine has all its parts

    std::size_t size() const { return _prizes.size(); }
    int weight(std::size_t index) const { return _weights[index]; }
    const Prize& operator[](std::size_t index) const { return _prizes[index]; }
    bool isPossible(std::size_t index) const { return _weights[index] > 0; }  // at this bet
    auto begin() const { return _prizes.begin(); }
    auto end() const { return _prizes.end(); }

    std::size_t draw() { return draw(_weights); }
    std::size_t draw(const WeightList& weights);  // by others
    // For the show alone, as often as it may be won.
    std::size_t any(engine::Random& random) const {
        return static_cast<std::size_t>(std::max(_weights.draw(random), 0));
    }
    void fix(std::string_view words, const std::vector<std::string>& others = {}) override;
    std::vector<std::string> cheats() const override;

    // Pays it, so many times over, or begins what it wins. Own words are the part's to deal with.
    void give(Spin& spin, const Prize& prize, std::string_view giver, double times = 1) const;

private:
    Rules& _rules;
    WeightList _weights{{}};
    std::vector<Prize> _prizes;
    FixedOrder _fixed;
};

}  // namespace pyxa
