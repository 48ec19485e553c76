/*
 * Turns the symbols of a stopped spin into wins. For each rule set, look translates the visible
 * symbols into masks with one bit per rule, and the matcher then tells for each line which rules
 * match. For each such rule, findWays or findCells collects the winning cells, symbolFactor reads
 * the factors on the symbols, and the result is added to the spin's data.
 */
#include "slots/v2/engine/evaluation/Evaluators.h"

#include "slots/v2/engine/math/RuleMatcher.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

using Mask = RuleMatcher::Mask;

// Fills the window with the rules that accept each visible symbol. Cells that no reel shows keep none.
void look(const SlotEvaluationDataV2::Reels& reels, const RuleMatcher& matcher, RuleMatcher::Window& window) {
    for (std::size_t reel = 0; reel < reels.size(); reel++) {
        const std::vector<Symbol>& symbols = reels[reel]->VisibleStops();
        for (std::size_t row = 0; row < symbols.size(); row++) window[reel][row] = matcher.accepting(symbols[row]);
    }
}

// The line's cells that make up a win, and in how many ways they do.
struct Win {
    std::uint64_t hits = 0;
    double ways = 1;
};

// Bit i of hits stands for the line's cell i. If cells 0, 1 and 3 are accepted, a run ends at the
// gap and gives 0b0011, while other rules give 0b1011.
Win findCells(const SlotRuleV2& rule, Mask bit, const SlotLineV2& line, const RuleMatcher::Window& window) {
    const bool isRun = rule.Type == SlotRuleV2::CountInSequential || rule.Type == SlotRuleV2::MinCountInSequence;
    Win win;
    for (std::size_t i = 0; i < line.Cells.size(); i++) {
        if (window[line.Cells[i].Reel][line.Cells[i].Row] & bit) {
            win.hits |= std::uint64_t{1} << i;
        } else if (isRun) {
            break;
        }
    }
    return win;
}

// Multiplies the numbers of accepted symbols on each reel, up to the first reel without one: 2, 1
// and 3 make 6 ways. The line must list the cells of a reel next to each other, or the reel would
// be taken for several.
Win findWays(Mask bit, const SlotLineV2& line, const RuleMatcher::Window& window) {
    Win win;
    for (std::size_t i = 0; i < line.Cells.size();) {
        const std::uint8_t reel = line.Cells[i].Reel;
        int symbols = 0;
        for (; i < line.Cells.size() && line.Cells[i].Reel == reel; i++) {
            if (!(window[reel][line.Cells[i].Row] & bit)) continue;
            win.hits |= std::uint64_t{1} << i;
            symbols++;
        }
        if (symbols == 0) break;
        win.ways *= symbols;
    }
    return win;
}

// All symbols of the line count that the rule accepts, also those behind the run that won.
double symbolFactor(Evaluator evaluator, Mask bit, const SlotLineV2& line, const RuleMatcher::Window& window,
                    const SlotEvaluationDataV2::Reels& reels) {
    if (evaluator == Evaluator::NoSymbolFactor) return 1;
    // Has a fixed size, so a line may not have more than MOST_CELLS accepted cells.
    std::array<Symbol, RuleMatcher::MOST_CELLS> symbols;
    std::size_t count = 0;
    for (Cell cell : line.Cells) {
        if (window[cell.Reel][cell.Row] & bit) symbols[count++] = reels[cell.Reel]->VisibleStops()[cell.Row];
    }
    const std::span accepted(symbols.data(), count);
    if (evaluator == Evaluator::Additive) return sumFactors(accepted);
    if (evaluator == Evaluator::Multiplicative) return multiplyFactors(accepted);
    return readFactors(accepted);
}

}  // namespace

void evaluateRules(const std::vector<const RuleSetV2*>& ruleSets, Evaluator evaluator, GameEvaluationState state,
                   SlotEvaluationDataV2& data) {
    RuleMatcher::Window window{};
    for (const RuleSetV2* ruleSet : ruleSets) {
        look(data.ReelsData(), *ruleSet->Matcher, window);
        for (const Line& line : ruleSet->Lines) {
            Mask matched = ruleSet->Matcher->matching(*line, window);
            while (matched) {
                // Takes the lowest bit, so rules are tried in their order: 0b0110 gives 0b0010 and
                // thus Rules[1], and leaves 0b0100 for the next round.
                const Mask bit = matched & -matched;
                const SlotRuleV2& rule = ruleSet->Rules[static_cast<std::size_t>(std::countr_zero(bit))];
                const Win win =
                    rule.Type == SlotRuleV2::Ways ? findWays(bit, *line, window) : findCells(rule, bit, *line, window);
                const double factor = symbolFactor(evaluator, bit, *line, window, data.ReelsData());
                data.addReelsCombo({.RuleName = rule.Name,
                                    .Factor = rule.Factor * win.ways * factor,
                                    .Type = state,
                                    .Line = line.get(),
                                    .Hits = win.hits,
                                    .RuleSetId = ruleSet->Id});
                // With FIND_FIRST_COMBO the first matching rule ends the line, so the order of the
                // rules decides which one pays.
                matched = ruleSet->MatchType == RuleSetMatchType::FIND_FIRST_COMBO ? 0 : matched & ~bit;
            }
        }
    }
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
