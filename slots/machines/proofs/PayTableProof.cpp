/*
 * Checks the pay table that players read against what the rules pay. For each count on a card,
 * leastPaid fills the start of the first line with that card's symbols in every way the strips
 * allow, and the smallest pay found must equal the printed one. It asks cardOf whether a reader
 * would look up this very card, and paid to run the real evaluation on the filling.
 */
#include <gtest/gtest.h>

#include "slots/engine/paytable/PayTable.h"
#include "slots/engine/rules/Evaluators.h"
#include "slots/engine/rules/Rules.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// Stands for no filling found; as the start of a minimum it gives way to any real pay.
constexpr double NEVER = 1e300;

// What these symbols pay on a line, from its first cell on.
double paid(const EvaluationContext& mode, const SlotLine& line, const std::vector<Symbol>& symbols) {
    Spin spin;
    Window window;
    for (const SlotReel& reel : mode.Reels->Reels) spin.Reels.emplace_back(reel);
    for (std::size_t i = 0; i < symbols.size(); i++) {
        const auto [reel, row] = line.Cells[i];
        spin.Reels[reel].replace(row, symbols[i]);
        // A reel's rows are packed as bytes, so row 2 sits 16 bits up. The other rows stay 0.
        window.Kinds[reel] = std::uint64_t{symbols[i]->Kind} << 8 * row;
    }
    RuleMatcher::Matches matches;
    evaluateRules(mode, window, matches, spin);
    double factor = 0;
    // The same symbols may also win on other lines, which the card's figure does not include.
    for (const Combo& combo : spin.allCombos()) factor += combo.Line->Cells == line.Cells ? combo.Factor : 0;
    return factor;
}

// What a reader expects of symbols: the card that shows the fewest others.
const PayTable::Entry* cardOf(const PayTable& table, const std::vector<Symbol>& symbols) {
    const PayTable::Entry* card = nullptr;
    for (const PayTable::Entry& entry : table.Entries) {
        const auto isShown = [&](Symbol symbol) { return std::ranges::count(entry.Symbols, symbol) > 0; };
        const bool hasCount = std::ranges::count(entry.Pays, std::ssize(symbols), &PayTable::Pay::Count) > 0;
        // Of two cards with equally many symbols the first stays.
        const bool isNarrower = !card || entry.Symbols.size() < card->Symbols.size();
        if (!entry.IsAnywhere && hasCount && isNarrower && std::ranges::all_of(symbols, isShown)) card = &entry;
    }
    return card;
}

// The least that so many symbols of a card pay, whichever of them the reels have.
double leastPaid(const EvaluationContext& mode, const PayTable& table, const PayTable::Entry& card, std::size_t count,
                 std::vector<Symbol> before = {}) {
    const SlotLine& line = *table.Lines.front();
    // A filling that a narrower card explains is left out, or its pay would be held against the
    // wrong card.
    if (before.size() == count) return cardOf(table, before) == &card ? paid(mode, line, before) : NEVER;
    const auto strip = mode.Reels->Reels[line.Cells[before.size()].Reel].strip();
    double least = NEVER;
    for (Symbol symbol : card.Symbols) {
        // The reel of this cell cannot stop on a symbol that its strip lacks.
        if (std::ranges::count(strip, symbol) == 0) continue;
        before.push_back(symbol);
        least = std::min(least, leastPaid(mode, table, card, count, before));
        before.pop_back();
    }
    return least;
}

TEST(PayTables, TellWhatIsPaid) {
    for (const MachineEntry* title : titles()) {
        const Rules machine(*title);
        const EvaluationContext& mode = machine.Tables.context();
        const PayTable table(mode);
        for (const PayTable::Entry& card : table.Entries) {
            // Such cards are not bound to a line, and cardOf passes over them too.
            if (card.IsAnywhere) continue;
            for (const auto [count, factor] : card.Pays) {
                const double least = leastPaid(mode, table, card, static_cast<std::size_t>(count));
                if (least == NEVER) continue;  // only drawn or pulled into sight
                EXPECT_NEAR(least, factor, 1e-9) << title->Name << ": " << count << " " << card.Symbols[0]->Name;
            }
        }
    }
}

}  // namespace
}  // namespace pyxa
