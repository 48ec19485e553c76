/*
 * Turns what the matcher finds into combos of a spin. For a rule set the matcher fills two levels
 * of bit masks, the lines that win and the rules that match on them, and the loops walk their set
 * bits from the lowest up. A match is then looked at again for the cells that take part, the
 * number of ways and the factor of its symbols; the last two, times the rule's own factor, become
 * the combo's factor.
 */
#include "slots/engine/rules/Evaluators.h"

namespace pyxa {
namespace {

using Mask = RuleMatcher::Mask;

bool accepts(const RuleSet& set, std::size_t rule, std::uint8_t kind) {
    return (set.Matcher->accepting(kind) >> rule & 1) != 0;
}

// The line's cells that make up a win, and in how many ways they do.
struct Win {
    std::uint64_t hits = 0;
    double ways = 1;
};

// Bits count along the line, not the window. A count in sequence takes the first cells unread, so
// 3 gives binary 111; a minimum count stops at the first cell that doesn't fit, and other types
// gather fitting cells from the whole line.
Win findCells(const RuleSet& set, std::size_t rule, const SlotLine& line, const Window& window) {
    const SlotRule::Kind type = set.Rules[rule].Type;
    if (type == SlotRule::CountInSequential) return {.hits = (std::uint64_t{1} << set.Rules[rule].Count) - 1};
    Win win;
    for (std::size_t i = 0; i < line.Cells.size(); i++) {
        if (accepts(set, rule, window[line.Cells[i]])) {
            win.hits |= std::uint64_t{1} << i;
        } else if (type == SlotRule::MinCountInSequence) {
            break;
        }
    }
    return win;
}

// Cells of one reel must stand together in the line. Reels with 2, 1 and 3 fitting symbols make 2
// * 1 * 3 = 6 ways, and the first reel without one ends the run.
Win findWays(const RuleSet& set, std::size_t rule, const SlotLine& line, const Window& window) {
    Win win;
    for (std::size_t i = 0; i < line.Cells.size();) {
        const std::uint8_t reel = line.Cells[i].Reel;
        int symbols = 0;
        for (; i < line.Cells.size() && line.Cells[i].Reel == reel; i++) {
            if (!accepts(set, rule, window[line.Cells[i]])) continue;
            win.hits |= std::uint64_t{1} << i;
            symbols++;
        }
        if (symbols == 0) break;
        win.ways *= symbols;
    }
    return win;
}

// All symbols of the line count that the rule accepts, also those behind the run that won.
double symbolFactor(Evaluator evaluator, const RuleSet& set, std::size_t rule, const SlotLine& line,
                    const Window& window, const std::vector<SpunReel>& reels) {
    if (evaluator == Evaluator::NoSymbolFactor || set.Rules[rule].IsFixed) return 1;
    std::array<Symbol, RuleMatcher::MOST_CELLS> symbols;
    std::size_t count = 0;
    for (Cell cell : line.Cells) {
        if (accepts(set, rule, window[cell])) symbols[count++] = reels[cell.Reel].symbols()[cell.Row];
    }
    return symbolsFactor(evaluator, {symbols.data(), count});
}

}  // namespace

void evaluateRules(const EvaluationContext& context, const Window& sight, RuleMatcher::Matches& matches, Spin& spin,
                   const Window* beneath) {
    for (const RuleSet* set : context.Rules) {
        const Window& window = beneath && set->isScattered() ? *beneath : sight;
        set->Matcher->match(window, matches);
        for (std::uint64_t lines = matches.Lines; lines; lines &= lines - 1) {
            const auto lineIndex = static_cast<std::size_t>(std::countr_zero(lines));
            const SlotLine& line = *set->Lines[lineIndex];
            for (Mask matched = matches.Rules[lineIndex]; matched; matched &= matched - 1) {
                const auto index = static_cast<std::size_t>(std::countr_zero(matched));
                const SlotRule& rule = set->Rules[index];
                const Win win =
                    rule.paysWays() ? findWays(*set, index, line, window) : findCells(*set, index, line, window);
                const double factor = symbolFactor(context.Factors, *set, index, line, window, spin.Reels);
                Combo& combo = spin.addReelsCombo(line);
                combo.RuleName = rule.Name;
                combo.Factor = rule.Factor * win.ways * factor;
                combo.Hits = win.hits;
                combo.RuleSetId = set->Id;
                // Otherwise the line pays the first rule that matches, so the order of the rules
                // decides.
                if (set->MatchType != RuleSetMatchType::FIND_ALL_COMBOS) break;
            }
        }
        // A win here keeps later rule sets from being tried.
        if (matches.Lines && set->MatchType == RuleSetMatchType::FIND_ONLY_COMBO) return;
    }
}

}  // namespace pyxa
