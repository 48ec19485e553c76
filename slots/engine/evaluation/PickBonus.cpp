/*
 * Draws a board of prizes into a spin's result, and lets testers pin single picks. The wins become
 * one combo, through which the board counts towards the spin.
 */
#include "slots/engine/evaluation/PickBonus.h"

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {

// A fixed prize is drawn all the same, so that the spins to come are what they would have been.
void PickBonus::trigger(PickBonusEvaluationData& data, engine::Random& chance) const {
    data.IsBonusTriggered = true;
    for (int fixed : _fixedIndexes) {
        const int drawn = _prizes.Weights.draw(chance);
        const int index = fixed >= 0 ? fixed : drawn;
        const int multiplier = static_cast<int>(_prizes.Values[static_cast<std::size_t>(index)]);
        data.BonusIndexes.push_back(index);
        data.BonusWins.push_back(data.Wager * multiplier);
        // Added to what is there, so the record must be fresh. At a wager of 100, prizes of 5 and
        // 25 pay 500 and 2500, and the factor 30 gives 3000.
        data.BonusFactor += multiplier;
    }
    data.BonusTotalWin = data.Wager * data.BonusFactor;
    data.addFeatureCombo(
        {.RuleName = "Bonus", .Factor = static_cast<double>(data.BonusFactor), .Type = ComboType::BONUS_GAME});
}

void PickBonus::fix(std::string_view pickAndPrize) {
    const auto [pick, prize] = divide(pickAndPrize, ':');
    // Picks are counted from 1, so "2: 25" sets the second entry. A number outside the board
    // throws.
    int& index = _fixedIndexes.at(static_cast<std::size_t>(wholeNumber(trim(pick)) - 1));
    if (trim(prize) == "rnd") {
        index = -1;
        return;
    }
    // The value must equal one in the table; otherwise it throws and the earlier setting stays.
    const auto found = std::ranges::find(_prizes.Values, realNumber(trim(prize)));
    if (found == _prizes.Values.end()) throw std::invalid_argument("No pick wins " + std::string(prize));
    index = static_cast<int>(found - _prizes.Values.begin());
}

}  // namespace Kelvra::Pyxa::Slots
