/*
 * Turns the rules that pay on a machine into entries, each with its symbols and what they pay for
 * each count. For every rule set it first works out which symbols are wild and takes them out of
 * the rules, so that rules about the same symbol meet in one entry; rules that pay next to nothing
 * give triggers instead. The entries are then sorted by their best pay, an order on which
 * wholeLines() relies.
 */
#include "slots/engine/paytable/PayTable.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"

namespace pyxa {
namespace {

constexpr double leastPay = 1e-6;  // of the bet; machines give their triggers less, if anything

bool contains(const std::vector<Symbol>& symbols, Symbol symbol) {
    return std::ranges::find(symbols, symbol) != symbols.end();
}

// What is left keeps its order, which matters because lists of symbols are compared with ==.
std::vector<Symbol> without(std::vector<Symbol> symbols, const std::vector<Symbol>& others) {
    std::erase_if(symbols, [&](Symbol symbol) { return contains(others, symbol); });
    return symbols;
}

// A symbol without a number has NaN here, which compares as false.
bool multiplies(Symbol symbol) {
    return symbol->factor() > 1;
}

// Jackpots may accept one multiplier each, which is a wild nevertheless if all other rules accept it.
void addMultipliers(std::vector<Symbol>& wilds, const std::vector<SlotRule>& rules) {
    // This copy stays as it is while wilds grows, so a rule judged to be about wilds doesn't
    // change in the middle of the loop. With W plain, a rule for W and X2 is such a rule, and X2
    // becomes wild if all the others accept it.
    const std::vector<Symbol> plain = wilds;
    const auto isAboutWilds = [&](const SlotRule& rule) {
        return std::ranges::all_of(without(rule.Symbols, plain), multiplies);
    };
    for (const SlotRule& rule : rules) {
        for (Symbol symbol : without(rule.Symbols, wilds)) {
            const auto accepts = [&](const SlotRule& each) {
                return isAboutWilds(each) || contains(each.Symbols, symbol);
            };
            if (multiplies(symbol) && !isAboutWilds(rule) && std::ranges::all_of(rules, accepts))
                wilds.push_back(symbol);
        }
    }
}

// Whether these stand for others, or belong to them: then all together pay more than some of them.
bool standForOthers(const std::vector<Symbol>& wilds, const std::vector<SlotRule>& rules) {
    // With W in every rule, W A at 5 and W A B at 10 make W a member of the group, not a wild. If
    // W A B paid only 2, W would stand for the others.
    const auto paysMore = [&](const SlotRule& all) {
        return std::ranges::any_of(rules, [&](const SlotRule& some) {
            const auto isInAll = [&](Symbol symbol) { return contains(all.Symbols, symbol); };
            return some.Symbols.size() > wilds.size() && some.Symbols.size() < all.Symbols.size() &&
                   some.Factor < all.Factor && std::ranges::all_of(some.Symbols, isInAll);
        });
    };
    return std::ranges::none_of(rules, paysMore);
}

// Those that every rule accepts, unless all rules are about the same symbols. Where some symbols win without any help,
// those that help three others or more.
std::vector<Symbol> wildsOf(const std::vector<SlotRule>& rules) {
    // A symbol in every rule must be in the first one, so that is where to begin. There has to be
    // at least one rule.
    std::vector<Symbol> wilds = rules.front().Symbols;
    const bool isOneGroup = std::ranges::all_of(rules, [&](const auto& rule) { return rule.Symbols == wilds; });
    if (isOneGroup) return {};
    std::erase_if(wilds, [&](Symbol symbol) {
        return !std::ranges::all_of(rules, [&](const auto& rule) { return contains(rule.Symbols, symbol); });
    });
    if (!wilds.empty()) addMultipliers(wilds, rules);
    if (!wilds.empty()) return standForOthers(wilds, rules) ? wilds : std::vector<Symbol>();

    // No symbol is in all rules, so the groups decide: a wild must be in more than half of them.
    // With A, B, C, A W, B W and C W there are three groups; W is in all three, A in only one.
    // Three different symbols are helped, so W is returned.
    const auto isGroup = [](const SlotRule& rule) { return rule.Symbols.size() > 1; };
    const auto groups = std::ranges::count_if(rules, isGroup);
    for (const SlotRule& rule : rules) {
        for (Symbol symbol : without(rule.Symbols, wilds)) {
            const auto isHelped = [&](const SlotRule& each) { return isGroup(each) && contains(each.Symbols, symbol); };
            if (std::ranges::count_if(rules, isHelped) * 2 > groups) wilds.push_back(symbol);
        }
    }
    std::vector<Symbol> helped;
    for (const SlotRule& rule : rules) {
        const std::vector<Symbol> others = without(rule.Symbols, wilds);
        if (!others.empty() && isGroup(rule) && !contains(helped, others.front())) helped.push_back(others.front());
    }
    return helped.size() >= 3 ? wilds : std::vector<Symbol>();
}

// Others that stand for any symbol, but have no pay of their own as those do. Among fewer rules it could be chance.
std::vector<Symbol> unpaidWildsOf(std::vector<SlotRule> rules, const std::vector<Symbol>& wilds) {
    // Rules of wilds alone would refuse such a symbol, so they are dropped from this copy first,
    // and at least three must remain.
    std::erase_if(rules, [&](const SlotRule& rule) { return without(rule.Symbols, wilds).empty(); });
    if (wilds.empty() || rules.size() < 3) return {};
    std::vector<Symbol> unpaid = without(rules.front().Symbols, wilds);
    std::erase_if(unpaid, [&](Symbol symbol) {
        return !std::ranges::all_of(rules, [&](const SlotRule& rule) { return contains(rule.Symbols, symbol); });
    });
    return unpaid;
}

// Symbols that multiply their own win pay at least so much more: with the smallest numbers that the reels have.
double payOf(const SlotRule& rule, int count, const EvaluationContext& mode) {
    if (rule.IsFixed) return rule.Factor;
    const auto number = [](Symbol symbol) { return std::isnan(symbol->factor()) ? 1 : symbol->factor(); };
    std::vector<Symbol> least;
    for (std::size_t reel = 0; reel < static_cast<std::size_t>(count); reel++) {
        std::vector<Symbol> there = rule.Symbols;
        // A symbol that isn't on this reel can't land there. If X2 and X5 are accepted but the
        // strip has only X5, the 5 counts. Without a strip, or with none of them on it, all
        // accepted symbols are considered.
        if (mode.Reels && reel < mode.Reels->Reels.size()) {
            const std::span<const Symbol> strip = mode.Reels->Reels[reel].strip();
            std::erase_if(there, [&](Symbol symbol) { return std::ranges::find(strip, symbol) == strip.end(); });
        }
        least.push_back(std::ranges::min(there.empty() ? rule.Symbols : there, {}, number));
    }
    return rule.Factor * symbolsFactor(mode.Factors, least);
}

// Two cells on the first reel make it an area of the window, where symbols count anywhere, and not
// a line.
bool isField(const SlotLine& line) {
    return line.Cells.size() > 1 && line.Cells[0].Reel == line.Cells[1].Reel;
}

}  // namespace

PayTable::PayTable(const EvaluationContext& context) {
    for (const RuleSet* rules : context.Rules) add(*rules, context);
    sort();
}

PayTable::PayTable(const StandardMathConfig& math) : PayTable(math.context()) {
    // The main context comes first and its pays stay; the others only add symbols that have no
    // entry yet. Their wilds, triggers and lines are not taken over. The temporary table lives
    // through the loop because the loop binds directly to its member.
    for (const EvaluationContext& context : math.contexts()) {
        for (Entry& entry : PayTable(context).Entries) {
            if (std::ranges::find(Entries, entry.Symbols, &Entry::Symbols) == Entries.end())
                Entries.push_back(std::move(entry));
        }
    }
    sort();
}

engine::SvgValues PayTable::wholeLines() const {
    engine::SvgValues pays;
    for (const Entry& entry : Entries) {
        const auto isAlike = [&](const Entry& other) {
            return other.Symbols == entry.Symbols && other.IsAnywhere == entry.IsAnywhere &&
                   other.Pays.front().Count == entry.Pays.front().Count;
        };
        // Searching from the end finds the lowest paid of the entries that are alike, at the
        // latest the entry itself. Pays begin with the greatest count, so the front is the whole
        // line.
        const auto [count, factor] = std::ranges::find_if(Entries.rbegin(), Entries.rend(), isAlike)->Pays.front();
        const double rounded = std::round(factor * 100) / 100;
        const std::string name = entry.Symbols.front()->Name;
        // The first entry to use a name keeps it, which is the better paid one. Pays anywhere
        // carry their count in the name, such as Ax5.
        pays.try_emplace(entry.IsAnywhere ? name + "x" + std::to_string(count) : name, engine::numberText(rounded));
    }
    return pays;
}

void PayTable::sort() {
    std::ranges::stable_sort(Entries, std::greater(),
                             [](const Entry& entry) { return std::ranges::max(entry.Pays, {}, &Pay::Factor).Factor; });
}

void PayTable::add(const RuleSet& set, const EvaluationContext& mode) {
    const Evaluator evaluator = mode.Factors;
    // Only entries of this rule set are merged, so the same symbols in another set get their own.
    const std::size_t first = Entries.size();
    const bool isAnywhere = isField(*set.Lines.front());
    const std::vector<Symbol> wilds = wildsOf(set.Rules), unpaid = unpaidWildsOf(set.Rules, wilds);
    for (const SlotRule& rule : set.Rules) {
        const std::vector<Symbol> others = without(without(rule.Symbols, wilds), unpaid);
        std::vector<Symbol> symbols = others.empty() ? rule.Symbols : others;
        // Among the wilds W, X2 and X3, a rule for W and X2 is really about X2. It is listed under
        // that one alone, and its pay is multiplied below, since payOf() may have counted the
        // plain W as the least.
        const bool isSingle = others.empty() && symbols.size() < wilds.size() && !rule.IsFixed && symbols.size() > 1 &&
                              std::ranges::count_if(symbols, multiplies) == 1;
        if (isSingle) symbols = {*std::ranges::find_if(symbols, multiplies)};  // among plain wilds
        if (rule.Factor < leastPay) {
            // Wilds still holds only those of earlier rule sets, as this set adds its own after
            // the loop. So the order of the sets matters here.
            const std::vector<Symbol> own = without(symbols, Wilds);  // wilds only help them, unless they are alone
            for (Symbol symbol : without(own.empty() ? symbols : own, Triggers)) Triggers.push_back(symbol);
            continue;
        }
        if (evaluator == Evaluator::ReadSymbol) continue;  // no symbol has a pay of its own: the machine tells the rule
        auto entry = std::find_if(Entries.begin() + static_cast<std::ptrdiff_t>(first), Entries.end(),
                                  [&](const Entry& each) { return each.Symbols == symbols; });
        // Inserting may move all entries, so the iterator has to be the one that insert returns.
        if (entry == Entries.end())
            entry = Entries.insert(entry, {symbols, {}, isAnywhere, rule.Type == SlotRule::Ways});
        const int whole = static_cast<int>(set.Lines.front()->Cells.size());
        const int count = rule.Type == SlotRule::AllInLine ? whole : rule.Count;
        entry->Pays.push_back({count, payOf(rule, count, mode) * (isSingle ? symbolsFactor(evaluator, symbols) : 1)});
        std::ranges::sort(entry->Pays, std::greater(), &Pay::Count);
    }
    // A set with triggers alone leaves wilds and lines untouched. One whose symbols are read has
    // no entries either, but still gives both.
    if (Entries.size() == first && evaluator != Evaluator::ReadSymbol) return;
    for (Symbol wild : without(wilds, Wilds)) Wilds.push_back(wild);
    // The set with the most lines is shown; at a tie the earlier one stays.
    if (!isAnywhere && set.Lines.size() > Lines.size()) Lines = set.Lines;
}

}  // namespace pyxa
