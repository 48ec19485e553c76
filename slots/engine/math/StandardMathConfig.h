#pragma once
#include <deque>

#include "engine/base/Enum.h"
#include "slots/engine/math/RuleSet.h"
#include "slots/engine/math/SlotReel.h"

namespace pyxa {

// What the factors of the symbols in a win make of the pay of its rule.
enum class Evaluator {
    NoSymbolFactor,  // nothing
    Additive,        // it is paid as often as their sum
    Multiplicative,  // as often as their product
    ReadSymbol,      // as often as the number that their names spell
};

double symbolsFactor(Evaluator evaluator, std::span<const Symbol> symbols);

// The kind of outcome that a preset of stops shows.
PYXA_ENUM(WinType, std::int32_t, ignore, no_win, small_win, medium_win, big_win, super_win, mega_win, mini_game,
          free_game, scripted_win);

// A named outcome that testers and scripted spins can force: one stop a reel.
struct Preset {
    std::string Name;
    std::vector<int> StopIndexes;
    std::vector<std::vector<int>> Next;  // of the spins that follow in the same game, where that matters
    std::string Choice;                  // what a part of the machine draws in that game: "Wheel=all"
    WinType Type = WinType::ignore;
};

// One game mode of a machine, such as its base game or its free games.
struct EvaluationContext {
    std::string Name;
    const SlotReelsSet* Reels = nullptr;
    std::vector<const RuleSet*> Rules;
    Evaluator Factors = Evaluator::NoSymbolFactor;
    std::vector<Preset> Presets = {};
};

// The tables of one machine: its symbols, reels, pays and game modes. All that is named here belongs to it and lives as
// long as it does. A machine's file writes the tables down; this reads them and says what is wrong with them.
class StandardMathConfig {
public:
    StandardMathConfig() = default;
    StandardMathConfig(const StandardMathConfig&) = delete;

    // The machine's symbols, as in "K Q Z:Wild X5=5 FG*". A factor follows the equals sign, an asterisk marks a bonus
    // symbol. Z:Wild is written Z in the machine's tables but named Wild.
    void addSymbols(std::string_view names);
    Symbol symbol(std::string_view name) const { return find(name).symbol; }  // as tables write it, or its own name
    std::vector<Symbol> symbols(std::string_view names) const;
    // Another one of its kind, such as a coin of that value.
    Symbol withFactor(Symbol like, double factor, std::string_view title = {});

    // A name that stands for several symbols in rules.
    void addGroup(std::string name, std::string_view symbols) {
        _groups.emplace_back(std::move(name), this->symbols(symbols));
    }

    // Reels from left to right: the stop shown at first and, after a bar, the strip. A stop's weight follows a colon;
    // without one it is 1, and with a question mark it may be tuned, see below. Strips may go on in the next rows, or
    // be those of other reels.
    //
    //     3 | BL:3 X1:7 BL:4 X2:2
    //     0 | BL:3 X1:7 BL:4 X3:6
    //     0 | = 1                    like the first reel of the base game
    //     0 | = free 2
    //     1 | BL:9 / X1:7 X2:2       BL:9 X1:7 BL:9 X2:2
    //
    // In place of all marked weights another one may hold.
    const SlotReelsSet* addReels(std::string name, std::string_view table, int rows = 3, int marked = 0);
    const SlotReelsSet* reels(std::string_view name) const;
    const std::deque<SlotReelsSet>& allReels() const { return _reels; }

    // Rules in the order in which they are tried: name, pay, when they win, and the symbols that count.
    //
    //     WILD    10   all       WILD          every cell of the line holds one of the symbols
    //     CHERRY   2   any=2     CHERRY        exactly two cells do, wherever they stand
    //     BONUS    0   any>=3    BONUS         three or more do
    //     SEVEN   20   run=3     SEVEN WILD    exactly the first three cells do
    //     STAR     5   run>=3    STAR          the first three do, and maybe more
    //     CROWN  500!  all       CROWN         is paid as it is, whatever the factors of its symbols
    //     MOON     1   ways=3    MOON WILD     exactly the first three reels do; each way to combine them pays
    //     SUN      1   ways>=3   SUN WILD      the first three do, and maybe more
    //
    // Or a table for rules that are all alike. They are called K_5, K_4, K_3, T_5 and T_4, and the best is tried first.
    //
    //     run with WILD   5    4    3
    //     K               4    1    0.4
    //     T               2    0.6  -
    std::vector<SlotRule> rules(std::string_view table) const;
    SlotRule rule(std::string name, double pay, std::string_view condition, std::vector<Symbol> symbols) const;

    // What features draw, with weights: "1:30 2:55 3:10", "COIN_1:370 COIN_MINI:40".
    WeightedValues<std::string_view> weightedWords(std::string_view table, int marked = 0);
    WeightedValues<double> weightedNumbers(std::string_view table);
    WeightedValues<Symbol> weightedSymbols(std::string_view table, int marked = 0);

    // Presets of stops, one for each reel: "3xFG: 13 13 19, 5xKING: 2 0 7 big_win". What they win may be forced, too:
    // "MORE FG: 13 13 19 then 6 1 20", and so may what a part draws: "JACKPOT: 9 5 1 Wheel=all".
    std::vector<Preset> presets(std::string_view table);

    const RuleSet* addRuleSet(std::vector<Line> lines, std::vector<SlotRule> rules,
                              RuleSetMatchType matchType = RuleSetMatchType::FIND_FIRST_COMBO);

    // The first one is the base game.
    EvaluationContext& addContext(EvaluationContext context);
    const EvaluationContext& context(std::size_t id = 0) const { return _contexts.at(id); }
    EvaluationContext& context(std::size_t id) { return _contexts.at(id); }
    std::deque<EvaluationContext>& contexts() { return _contexts; }
    const std::deque<EvaluationContext>& contexts() const { return _contexts; }

    // Weights that are marked, as in "BL:9?", count so many times, and what they lose goes to those with a plus, as in
    // "BAR:20+". Whoever looks for the return that a machine should have sets it before the tables are read.
    double TunedTimes = 1;

    // Changes with every strip, weight, pay and order of rules. The machine's approved mathematics are known by it.
    std::uint64_t checksum() const { return _checksum; }
    void record(std::string_view text);
    void record(double number);
    template <class... Values>
        requires(sizeof...(Values) > 1)
    void record(const Values&... values) {
        (record(values), ...);
    }

private:
    struct NamedSymbol {
        std::string name;  // in the machine's tables
        Symbol symbol;
    };
    const NamedSymbol& find(std::string_view name) const;
    void addSymbol(std::string_view text);
    const SlotReel& reelLike(std::string_view text) const;
    std::vector<SlotRule> payTable(const std::vector<std::string_view>& rows) const;

    std::vector<NamedSymbol> _symbols;
    using Group = std::pair<std::string, std::vector<Symbol>>;
    std::vector<Group> _groups;
    std::deque<SlotSymbol> _ownSymbols;
    std::deque<SlotReelsSet> _reels;
    std::deque<RuleSet> _ruleSets;
    std::deque<EvaluationContext> _contexts;
    std::uint64_t _checksum = 0;
};

}  // namespace pyxa
