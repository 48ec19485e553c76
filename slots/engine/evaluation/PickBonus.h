#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots {

// The result of a spin on a machine with a board of hidden prizes. The player uncovers them when the reels have
// stopped, but they are part of the spin's win already.
class PickBonusEvaluationData : public FreeSpinsEvaluationData {
public:
    bool IsBonusTriggered = false;
    std::vector<int> BonusIndexes;        // of the prizes, in the order in which they are uncovered
    std::vector<std::int64_t> BonusWins;  // what each of them pays
    int BonusFactor = 0;
    std::int64_t BonusTotalWin = 0;

    void members(engine::Members& m) override {
        FreeSpinsEvaluationData::members(m);
        m("IsBonusTriggered", IsBonusTriggered)("BonusIndexes", BonusIndexes)("BonusWins", BonusWins);
        m("BonusFactor", BonusFactor)("BonusTotalWin", BonusTotalWin);
    }
};

// Draws what is hidden on such a board: a prize for each pick, the same one maybe several times.
class PickBonus {
public:
    PickBonus(const WeightedValues<double>& prizes, int picks)
        : _prizes(prizes), _fixedIndexes(static_cast<std::size_t>(picks), -1) {}

    void trigger(PickBonusEvaluationData& data, engine::Random& chance) const;

    // Testers fix the prize of a pick for all boards to come, "2: 25", until it is drawn again, "2: rnd".
    void fix(std::string_view pickAndPrize);

private:
    const WeightedValues<double>& _prizes;
    std::vector<int> _fixedIndexes;  // -1: drawn
};

}  // namespace Kelvra::Pyxa::Slots
