#pragma once
#include <deque>

#include "engine/base/Enum.h"
#include "slots/engine/math/RuleSet.h"
#include "slots/engine/math/SlotReel.h"

namespace Kelvra::Pyxa::Slots {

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
    WinType Type = WinType::ignore;
};

// A progressive jackpot of the machine and the share of each wager that feeds it.
struct ProgressiveJackpotInfo {
    std::string Name;  // "machine003-jackpot-grand"
    float Contribution = 0;
};

// One game mode of a machine, such as its base game or its free games.
struct EvaluationContext {
    int Id;
    SlotReelsSet* Reels;
    std::vector<const RuleSet*> Rules;
    Evaluator Factors;
    std::vector<Preset> Presets = {};

    const Preset* getGaffingData(std::string_view name) const;
};

// The whole mathematics of one machine. A machine's own config writes its pay table down in its constructor: symbols,
// reels, rules and game modes. All that is named there belongs to the config and lives as long as it does.
class StandardMathConfig {
public:
    // The machine's symbols, as in "K Q Z:Wild X5=5 FG* STAR~=1". A factor follows the equals sign, an asterisk marks
    // a bonus symbol, a tilde a dynamic one. Z:Wild is written Z in the machine's tables but named Wild.
    explicit StandardMathConfig(std::string_view symbols);
    StandardMathConfig(const StandardMathConfig&) = delete;
    virtual ~StandardMathConfig() = default;

    // The game mode that the next spin is played in.
    const EvaluationContext& context() const { return *_currentContext; }
    EvaluationContext& context(int id);
    const std::deque<EvaluationContext>& contexts() const { return _contexts; }
    int CurrentContextId() const { return _currentContext->Id; }
    void ActivateContext(int id) { _currentContext = &context(id); }

    // Some players are given other mathematics of the same machine, which pay more or less. False: it has none.
    virtual bool SetAlternativeMathConfigV1() { return false; }
    virtual bool SetAlternativeMathConfigV2() { return false; }
    virtual bool SetAlternativeMathConfigV3() { return false; }

    Symbol symbol(std::string_view name) const { return find(name).symbol; }  // as tables write it, or its own name
    std::vector<Symbol> symbols(std::string_view names) const;
    DynamicSlotSymbol* addDynamicSymbol(std::string_view name);  // another one, with a value of its own

    std::vector<ProgressiveJackpotInfo> ProgressiveJackpotsInfo;

    // Changes with every strip, weight, pay and order of rules. The machine's approved mathematics are known by it.
    std::uint64_t checksum() const { return _checksum; }

protected:
    // What features draw, with weights: "1:30 2:55 3:10", "COIN_1:370 COIN_MINI:40".
    WeightedValues<double> weightedNumbers(std::string_view table);
    WeightedValues<Symbol> weightedSymbols(std::string_view table);

    // A name that stands for several symbols in rules.
    void addGroup(std::string name, std::string_view symbols) {
        _groups.emplace_back(std::move(name), this->symbols(symbols));
    }

    // Reels from left to right: id, default stop and, after a bar, the strip. A stop's weight follows a colon; without
    // one it is 1. The offsets are the rows that a reel shows around its stop.
    //
    //     base_reel_1  3 | BL:3 X1:7 BL:4 X2:2
    //     base_reel_2  0 | BL:3 X1:7 BL:4 X3:6
    SlotReelsSet* addReels(std::string_view table, const std::vector<int>& offsets = {-1, 0, 1});

    // The same for strips that several game modes share. The reels are named id1, id2 and so on.
    SlotReelsSet* addReels(const std::string& id, const std::vector<int>& defaultStops,
                             const std::vector<std::string>& strips);

    // Rules in the order in which they are tried: name, pay, when they win, and the symbols that count.
    //
    //     WILD    10   all       WILD          every cell of the line holds one of the symbols
    //     CHERRY   2   any=2     CHERRY        exactly two cells do, wherever they stand
    //     BONUS    0   any>=3    BONUS         three or more do
    //     SEVEN   20   run=3     SEVEN WILD    exactly the first three cells do
    //     STAR     5   run>=3    STAR          the first three do, and maybe more
    //     MOON     1   ways=3    MOON WILD     exactly the first three reels do; each way to combine them pays
    std::vector<SlotRule> rules(std::string_view table) const;

    // Rules named K_5, K_4, K_3, T_5 and T_4. The wilds count for every symbol.
    //
    //     run   5    4    3
    //     K     4    1    0.4
    //     T     2    0.6  -
    std::vector<SlotRule> payTable(std::string_view wilds, std::string_view table) const;

    // Presets of stops, one for each reel: "3xFG: 13 13 19, 5xKING: 2 0 7 big_win".
    std::vector<Preset> presets(std::string_view table);

    const RuleSet* addRuleSet(int id, std::vector<Line> lines, std::vector<SlotRule> rules,
                                RuleSetMatchType matchType = RuleSetMatchType::FIND_FIRST_COMBO);

    void addContext(EvaluationContext context);

private:
    struct NamedSymbol {
        std::string name;  // in the machine's tables
        Symbol symbol;
        bool isDynamic;
    };
    const NamedSymbol& find(std::string_view name) const;
    void addSymbol(std::string_view text);
    WeightedValues<std::string_view> readWeights(std::string_view table);
    void record(std::string_view text);
    void record(std::initializer_list<double> numbers);
    void addReel(SlotReelsSet& set, std::string_view head, std::string_view strip, const std::vector<int>& offsets);

    std::vector<NamedSymbol> _symbols;
    using Group = std::pair<std::string, std::vector<Symbol>>;
    std::vector<Group> _groups;
    std::deque<SlotSymbol> _plainSymbols;
    std::deque<DynamicSlotSymbol> _dynamicSymbols;
    std::deque<SlotReelsSet> _reels;
    std::deque<RuleSet> _ruleSets;
    std::deque<EvaluationContext> _contexts;
    const EvaluationContext* _currentContext = nullptr;
    std::uint64_t _checksum = 0;
};

}  // namespace Kelvra::Pyxa::Slots
