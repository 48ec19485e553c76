#pragma once
#include "engine/draw/Svg.h"
#include "slots/engine/math/StandardMathConfig.h"

namespace pyxa {

// What a machine pays, as its players read it rather than as its rules are tried.
struct PayTable {
    struct Pay {
        int Count;
        double Factor;  // of the bet
    };
    // The same pays for any of these symbols, wilds not mentioned.
    struct Entry {
        std::vector<Symbol> Symbols;
        std::vector<Pay> Pays;    // the highest count first
        bool IsAnywhere = false;  // the symbols needn't lie on a line
        bool IsWays = false;      // but on one reel after another, and each way to combine them pays
    };

    std::vector<Entry> Entries;    // the best paid first
    std::vector<Symbol> Wilds;     // stand for others on a line
    std::vector<Symbol> Triggers;  // start something, whether they pay or not
    std::vector<Line> Lines;       // all that any symbol pays on; empty where only symbols anywhere pay

    explicit PayTable(const EvaluationContext& context);  // one game mode
    // The present game mode, and those symbols of others that it doesn't have.
    explicit PayTable(const StandardMathConfig& math);

    // What each symbol pays on any whole line, in bets: the figures of the card that hangs beside an old-timer. The
    // middle line may pay more. One that pays anywhere is named with the most that count: "DUCKx9".
    engine::SvgValues wholeLines() const;

private:
    void sort();
    void add(const RuleSet& rules, const EvaluationContext& mode);
};

}  // namespace pyxa
