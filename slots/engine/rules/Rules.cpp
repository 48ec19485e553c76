/*
 * Builds a slot machine out of its description and plays its games spin by spin. The constructor
 * reads the tables, then the pays, then makes the parts, and each stage looks things up in the
 * ones before. A game runs from play() or answer() through decide(), which calls playSpin() until
 * nothing but the base game is left on the stack of modes. Within a spin the parts act at fixed
 * steps around the drawing of stops and the evaluation of lines, and they prolong the game by
 * changing that stack. Stops named in advance, by testers, presets or scripts, wait in members
 * until a fitting spin takes them.
 */
#include "slots/engine/rules/Rules.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "core/logging/LogMan.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Evaluators.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

constexpr std::size_t LONGEST_GAME = 10'000;     // of one game: a longer one would never end
// With all bits set it can't equal a part's Number, which is a place in the list of parts, so the
// base game needs no special case where modes are compared with parts.
constexpr std::size_t NOBODY = ~std::size_t{0};  // plays the base game

std::unique_ptr<Machine> createFile(const MachineEntry& machine) {
    return std::unique_ptr<Machine>(machine.create());
}

// The order of the checks matters. Three reels of three rows give ways instead of lines when 27
// are asked for, and nine reels of one row never reach the last case, which makes a single line
// through row 0, "00000" for five reels.
std::vector<Line> usualLines(int count, std::size_t reels, std::size_t rows) {
    if (reels == 3 && rows == 3) return count == 27 ? createWays_3x3() : createLines_3x3(count);
    if (reels == 4 && rows == 3) return createLines_3x3(count);  // the last reel stands apart
    if (reels == 5 && rows == 3) return createLines_5x3(count);
    if (reels == 5 && rows == 4) return createLines_5x4(count);
    if (reels == 9 && rows == 1) return count <= 3 ? createLines_9x1(count) : createHorizontalLines_9x1(count);
    if (rows == 1 && count == 1) return {createLine("LINE_01", std::string(reels, '0'))};
    throw std::invalid_argument("There are no usual lines for such a window");
}

// The same ones in another order, or others.
std::vector<Line> otherLines(int count, std::size_t reels) {
    if (reels == 5) return createLines_5x3_ALT(count);
    std::vector<Line> lines;
    // Each digit is the row on one reel, so "012" goes from row 0 on the first reel to row 2 on
    // the third. The count then cuts the list from its end: 5 leaves 111, 000, 222, 012 and 210.
    for (std::string_view rows : split("111 000 222 012 210 101 121 010 212"))
        lines.push_back(createLine("LINE_0" + std::to_string(lines.size() + 1), rows));
    lines.resize(static_cast<std::size_t>(count));
    return lines;
}

bool has(const std::vector<Preset>& presets, WinType type) {
    return std::ranges::find(presets, type, &Preset::Type) != presets.end();
}

// The outcome to try where a machine has no preset of the wanted type: a bigger win where it has just one kind of
// those, else the next smaller one. On the newer machines super wins pass for big ones, whatever else there is. Nobody
// who is to win a little gets one of the greatest wins instead.
WinType instead(const std::vector<Preset>& presets, WinType type, bool isOldTimer) {
    const bool big = has(presets, WinType::big_win);
    const bool super = has(presets, WinType::super_win);
    const bool mega = has(presets, WinType::mega_win);
    // This holds for small wishes too: a medium win becomes a big one where big is the only kind
    // of these three.
    if (big && !super && !mega) return WinType::big_win;
    if (type >= WinType::big_win) {
        if (super && !big && !(mega && isOldTimer)) return WinType::super_win;
        if (mega && !big && !super) return WinType::mega_win;
    }
    // The win types have to stand in the order of their size for this. script() calls again until
    // a preset is found; the types returned above have presets, and each other call goes one down,
    // so its loop comes to an end.
    return static_cast<WinType>(static_cast<int>(type) - 1);
}

// Stops go around the strip, so a slip would show another outcome than the one that is named.
void checkStops(const Preset& preset, const SlotReelsSet& set) {
    const std::vector<SlotReel>& reels = set.Reels;
    const auto checkCount = [&](const std::vector<int>& stops) {
        if (stops.size() == reels.size()) return;
        throw std::invalid_argument(
            engine::format("The preset '{0}' has {1} stops for {2} reels", {preset.Name, stops.size(), reels.size()}));
    };
    // This has to come before the loop below, which reads one stop for each reel.
    checkCount(preset.StopIndexes);
    std::ranges::for_each(preset.Next, checkCount);
    for (std::size_t reel = 0; reel < reels.size(); reel++) {
        const int stop = preset.StopIndexes[reel];
        // A stop is in range if wrapping leaves it as it is. On a strip of 30, stop 29 stays,
        // while 30 comes round to 0 and is refused.
        if (stop == reels[reel].wrap(stop)) continue;
        throw std::invalid_argument(engine::format("The preset '{0}' stops reel {1} at {2}, which goes from 0 to {3}",
                                                   {preset.Name, reel + 1, stop, reels[reel].strip().size() - 1}));
    }
}

// Lines go through all reels. Only boards, and what turns beside the reels, may have fewer.
void checkReels(const SlotReelsSet& set, const SlotReelsSet& usual) {
    if (set.Reels.size() == usual.Reels.size()) return;
    throw std::invalid_argument(engine::format("There are {1} reels '{0}', but {2} in the base game",
                                               {set.Name, set.Reels.size(), usual.Reels.size()}));
}

// What a game was, in the words of those who script the first ones. Any feature passes for free games.
WinType kindOf(const Rules& rules) {
    // From the greatest down, because the loop takes the first bound that is reached: 30 bets are
    // a super win, exactly 15 a big one, 4.9 a small one.
    constexpr std::pair<double, WinType> kinds[] = {
        {50, WinType::mega_win}, {25, WinType::super_win}, {15, WinType::big_win}, {5, WinType::medium_win}};
    if (rules.bonusGames() != "base_game") return WinType::free_game;
    const Spin& spin = *rules.game().front();
    const double factor = static_cast<double>(spin.totalWin()) / static_cast<double>(spin.Bet);
    for (const auto& [least, kind] : kinds) {
        if (factor >= least) return kind;
    }
    return factor > 0 ? WinType::small_win : WinType::no_win;
}

// Plays apart until a game ends as wanted, and tells where its first spin stops. What else is drawn may make another
// win of the same stops, so they have to prove themselves. Where chance is in all games, fewer proofs will do. It gives
// up before the player could notice.
std::vector<int> findStops(const Rules& rules, WinType wanted) {
    constexpr int patience = 30'000, candidates = 100, proofs = 500, fewer = 50;
    if (wanted == WinType::mini_game) wanted = WinType::free_game;
    const std::int64_t bet = std::max<std::int64_t>(rules.fromBet(), 1000);
    // A machine of its own, so that the search leaves the player's progress, modes and random
    // numbers alone. As a simulation it also asks no questions and sees no jackpots.
    Rules trial(rules.entry(), rules.fromBet(), rules.variant());
    trial.IsSimulation = true;
    std::vector<int> best;
    int most = 0, tried = 0;
    // The first 100 candidates are measured against 500 proofs, later ones against 50. A best one
    // with 60 proofs doesn't end the search while fewer than 100 were tried, but does so as soon
    // as they were.
    for (int i = 0; i < patience && most < (tried < candidates ? proofs : fewer); i++) {
        trial.play(bet);
        if (kindOf(trial) != wanted) continue;
        std::vector<int> stops;
        for (const SpunReel& reel : trial.game().front()->Reels) stops.push_back(reel.stop());
        // It starts below zero since the first check of the loop sees the game found by chance,
        // which proves nothing. Afterwards it is the number of replays that ended as wanted before
        // one failed, 500 at most.
        int proved = -1;
        while (proved < proofs && kindOf(trial) == wanted) {
            proved++;
            trial.force({stops});
            trial.play(bet);
        }
        tried++;
        // Only a better candidate replaces the best, so the first of equals stays, and stops that
        // fail their first replay are never kept.
        if (proved > most) {
            most = proved;
            best = stops;
        }
    }
    // Fewer than 50 proofs count as nothing found, which callers see by the empty list.
    return most < fewer ? std::vector<int>() : best;
}

// Not all machines have all kinds. A smaller win is better than none.
std::vector<int> findOutcome(const Rules& rules, WinType wanted) {
    std::vector<int> stops = findStops(rules, wanted);
    // Only wins from medium to mega step down, to a small one at the least. Features are searched
    // for once. Each step is a whole new search, so a rare kind can cost several of them.
    while (stops.empty() && wanted > WinType::small_win && wanted <= WinType::mega_win) {
        wanted = static_cast<WinType>(static_cast<int>(wanted) - 1);
        stops = findStops(rules, wanted);
    }
    return stops;
}

// The running total of a game that is cut as a whole. If 12 was won before and this spin adds 3,
// playSpin() gives 15 to the next one.
double wonUpTo(const Spin& spin) {
    return spin.WonBefore.value_or(0) + spin.totalFactor();
}

bool fillsLine(const RuleSet& set, const SlotRule& rule) {
    return rule.Type == SlotRule::AllInLine && !set.isScattered();
}

// A scattered rule fills the window if it wants as many symbols as the first line has cells: with
// 15 cells, the rule for 15 and none for fewer.
bool fillsWindow(const RuleSet& set, const SlotRule& rule) {
    return set.isScattered() && rule.Type == SlotRule::CountInLine &&
           static_cast<std::size_t>(rule.Count) == set.Lines.front()->Cells.size();
}

// Stays 0 where no rule fills a line, and then awaitsGreatWin() says no.
double bestOnLine(const std::vector<const RuleSet*>& sets) {
    double best = 0;
    for (const RuleSet* set : sets) {
        for (const SlotRule& rule : set->Rules) best = std::max(best, fillsLine(*set, rule) ? rule.Factor : 0);
    }
    return best;
}

// Whether the line lacks nothing but what this reel will show there.
bool lacksOnly(std::size_t reel, const SlotLine& line, const SlotRule& rule, const Spin& spin) {
    // The cell on the reel in question passes whatever is there. Earlier reels and held ones must
    // fit already, and a later reel that still turns spoils the line. So on the fourth of five
    // reels, a line across all five is open only if the fifth is held.
    const auto isThere = [&](Cell cell) {
        const SpunReel& spun = spin.Reels[cell.Reel];
        const Symbol decided = spun.symbols()[cell.Row];
        const Symbol landed = spun.reel().symbolsAt(spun.stop())[cell.Row];  // a wild whose number only a win uncovers
        const bool fits = decided->isAnyOf(rule.Symbols) || landed->isAnyOf(rule.Symbols);
        return cell.Reel == reel || ((cell.Reel < reel || spun.IsHeld) && fits);
    };
    // A line that doesn't cross this reel is refused, since the reel can't complete it.
    return std::ranges::find(line.Cells, reel, &Cell::Reel) != line.Cells.end() &&
           std::ranges::all_of(line.Cells, isThere);
}

// What the numbers on symbols that have landed there make of a win for sure. Some show theirs only once they win.
double timesLanded(std::size_t reel, const SlotLine& line, const Spin& spin, Evaluator factors) {
    std::vector<Symbol> landed;
    for (Cell cell : line.Cells) {
        const SpunReel& spun = spin.Reels[cell.Reel];
        const Symbol decided = spun.symbols()[cell.Row];
        // A symbol counts only if it is the one printed on the strip at this stop. One that was
        // exchanged would betray a number the player has not seen yet.
        const bool isSeen = cell.Reel < reel && decided == spun.reel().symbolsAt(spun.stop())[cell.Row];
        if (isSeen) landed.push_back(decided);
    }
    return factors == Evaluator::Multiplicative ? multiplyFactors(landed)
           : factors == Evaluator::Additive     ? sumFactors(landed)
                                                : 1;
}

// All that the parts keep, as one record.
struct Kept {
    const std::vector<std::unique_ptr<Part>>* parts;
    bool isPerBet;
    // The same function serves writing and reading, since both toJson() and fromJson() go through
    // it. That keeps the two in step, part by part.
    void members(engine::Members& m) {
        for (const auto& part : *parts) isPerBet ? part->keptPerBet(m) : part->kept(m);
    }
};

}  // namespace

// The number is taken before the part joins the list, and makeParts() appends it right after, so
// it equals the part's index. The places in the file and the decisions of a spin are found by it.
Part::Part(Rules& rules, std::string_view name) : Name(name), Number(rules.parts().size()), _rules(rules) {}

void Part::award(Spin&, int) {
    throw std::logic_error(Name + " can't be won by another part");
}

Rules::Rules(const MachineEntry& machine, std::int64_t bet, int variant, double tunedTimes)
    : _entry(machine), _file(createFile(machine)) {
    Tables.TunedTimes = tunedTimes;
    // Bet and variant are set before describe() runs, so a description may depend on them.
    _file->_bet = bet;
    _file->_variant = variant;
    _file->describe();
    // The highest level that the bet reaches: with levels of 100, 500 and 1000, a bet of 700 plays
    // from 500.
    for (std::int64_t level : _file->_levels) {
        if (level <= bet) _fromBet = std::max(_fromBet, level);
    }
    readTables();
    readPays();
    makeParts();
    // The base game is the bottom of the stack and never leaves it. Its context has index 0
    // because readPays() adds it before any part can add its own.
    _modes = {{0, NOBODY, 0}};
}

Rules::~Rules() = default;

// A fault in a machine's file is told with its line.
template <class Read>
void Rules::read(const Machine::Where& where, const Read& read) {
    // Whatever standard exception comes out of the reading leaves as invalid_argument, with the
    // file's name and line in front of its text.
    try {
        read();
    } catch (const std::exception& fault) {
        const std::string file = std::filesystem::path(where.file_name()).filename().string();
        throw std::invalid_argument(file + ":" + std::to_string(where.line()) + ": " + fault.what());
    }
}

void Rules::readTables() {
    // Both change how wins are counted without standing in one of the texts below, so they are
    // recorded by name.
    if (_file->_isOldTimer) Tables.record("old-timer");
    if (_file->_cutsGames) Tables.record("cut as a whole");
    for (const auto& text : _file->_symbols) read(text.where, [&] { Tables.addSymbols(text.text); });
    for (const auto& text : _file->_groups)
        read(text.where, [&] { Tables.addGroup(std::string(text.name), text.text); });
    // Nobody is told of a symbol that isn't there, nor is any dressed or waited for in vain.
    for (const auto& text : _file->_rules) read(text.where, [&] { Tables.symbols(text.name); });
    // The symbols found here are thrown away: the lookups are made for the fault they raise at an
    // unknown name. Of each entry only the first word is looked up, and empty entries and "*" are
    // passed over.
    read(_file->_lookStands, [&] {
        for (std::string_view dressed : split(_file->_look.Symbols, ";\n")) {
            const auto words = split(dressed);
            if (!words.empty() && words[0] != "*") Tables.symbol(words[0]);
        }
        Tables.symbols(_file->_look.SeenFirst);
    });
    for (const auto& text : _file->_reels)
        read(text.where, [&] { Tables.addReels(std::string(text.name), text.text, text.number, text.blanks); });
    // The reels without a name are those of the base game. Their number, and the rows of the first
    // of them, set the size of the field.
    _reels = Tables.reels("");
    _field = createField(static_cast<int>(_reels->Reels.size()), rowsInSight());
}

int Rules::rowsInSight() const {
    return static_cast<int>(Tables.reels("")->Reels.front().Offsets.size());
}

// Descriptions count reels from 1, the code from 0: "1" gives 0, and on five reels "6" is refused.
std::size_t Rules::reel(std::string_view number) const {
    const std::size_t reels = Tables.reels("")->Reels.size();
    const int reel = wholeNumber(number);
    if (reel < 1 || reel > static_cast<int>(reels))
        throw std::invalid_argument(engine::format("There is no reel {0}: they go from 1 to {1}", {reel, reels}));
    return static_cast<std::size_t>(reel - 1);
}

void Rules::readPays() {
    for (const PayText* text : _file->_pays) {
        read(text->Where, [&] {
            const auto rows = static_cast<std::size_t>(rowsInSight());
            // Without lines the whole field serves as a single one. Where other lines are wanted,
            // the usual ones are still made first, so a window without usual lines is refused in
            // any case.
            auto lines = text->Lines > 0 ? usualLines(text->Lines, _reels->Reels.size(), rows) : std::vector{_field};
            if (text->AreOtherLines) lines = otherLines(text->Lines, _reels->Reels.size());
            // The first pays with lines give the machine its lines. Later ones don't change them.
            if (text->Lines > 0 && _lines.empty()) _lines = lines;
            std::vector<SlotRule> rules = Tables.rules(text->Rules);
            // Factors are kept in whole bets. A prize of 100 line bets on 20 lines becomes 5.
            for (SlotRule& rule : rules) rule.Factor /= text->AreInLineBets ? text->Lines : 1;
            // The first rule speaks for the whole text, so ways and lines shouldn't be mixed
            // within one.
            const RuleSetMatchType found = text->IsAlone              ? RuleSetMatchType::FIND_ONLY_COMBO
                                           : rules.front().paysWays() ? RuleSetMatchType::FIND_ALL_COMBOS
                                                                      : RuleSetMatchType::FIND_FIRST_COMBO;
            _pays.push_back({Tables.addRuleSet(std::move(lines), std::move(rules), found), text->Reels});
        });
    }
    // This comes after the loop because addMode() picks from the pays gathered so far.
    addMode("", *_reels);
}

// Makes a context for spins on these reels and returns its index, which begin() and queue() take
// as the mode. Without paysLines it gets no pay rules, and the number of reels is free, as on a
// board.
std::size_t Rules::addMode(std::string name, const SlotReelsSet& reels, bool paysLines) {
    if (paysLines) checkReels(reels, *Tables.reels(""));
    static constexpr Evaluator evaluators[] = {Evaluator::NoSymbolFactor, Evaluator::Additive,
                                               Evaluator::Multiplicative, Evaluator::ReadSymbol};
    // The machine's setting is used as an index here, so the list above has to keep the order of
    // that enumeration.
    EvaluationContext mode{std::move(name), &reels, {}, evaluators[static_cast<int>(_file->_factors)]};
    for (const PaidOn& pay : _pays) {
        const auto names = split(pay.reels);
        const std::string own = reels.Name.empty() ? "base" : reels.Name;
        // Pays that name no reels hold on all that pay lines. Otherwise the reels must be listed,
        // and the nameless ones are listed as "base".
        if (paysLines && (names.empty() || std::ranges::find(names, own) != names.end()))
            mode.Rules.push_back(pay.rules);
    }
    for (const auto& text : _file->_presets) {
        if (text.name != reels.Name) continue;
        read(text.where, [&] {
            mode.Presets = Tables.presets(text.text);
            for (const Preset& preset : mode.Presets) checkStops(preset, reels);
        });
    }
    Tables.addContext(std::move(mode));
    return Tables.contexts().size() - 1;
}

void Rules::makeParts() {
    for (const auto& [text, where] : _file->_parts) {
        // Noted before the part is made, so that the place of a part has the same index as its
        // Number.
        _partsPlaces.push_back(where);
        read(where, [&] {
            const auto isCalledSo = [&](const auto& part) { return part->Name == text->name(); };
            if (std::ranges::any_of(_parts, isCalledSo))
                throw std::invalid_argument("'" + std::string(text->name()) +
                                            "' is there already: give this one a Name");
            _parts.emplace_back(text->make(*this));
        });
    }
    for (const auto& text : _file->_awaited)
        read(text.where, [&] { _awaited.push_back(std::make_unique<Trigger>(*this, text.text)); });
    const auto forEachPart = [this](const auto& action) {
        for (const auto& part : _parts) read(_partsPlaces[part->Number], [&] { action(*part); });
    };
    // Each pass goes over all parts before the next begins. When one is prepared, the others
    // therefore exist and can be found through part(), whatever their order in the description.
    forEachPart([](Part& part) { part.prepare(); });
    // After prepare(), so that modes and triggers that came up there are included. Modes without
    // rules, such as boards that pay no lines, stay without.
    for (EvaluationContext& mode : Tables.contexts()) {
        if (mode.Rules.empty()) continue;
        for (const Trigger* trigger : _triggers) mode.Rules.push_back(trigger->_rules);
    }
    forEachPart([this](Part& part) { part.join(_order); });
    forEachPart([](Part& part) { part.check(); });
    // This has to be the last pass, because IsNamed is set by the calls of part() in the earlier
    // ones.
    forEachPart([](Part& part) {
        if (!part.opensItself() && !part.IsNamed) throw std::invalid_argument("Nothing opens '" + part.Name + "'");
    });
    // Presets for unknown reels can be told only now, when the parts have added their modes.
    for (const auto& text : _file->_presets) {
        const auto isOnThem = [&](const EvaluationContext& mode) { return mode.Reels->Name == text.name; };
        if (std::ranges::any_of(Tables.contexts(), isOnThem)) continue;
        read(text.where,
             [&] { throw std::invalid_argument("No spin is played on the reels '" + std::string(text.name) + "'"); });
    }
}

// Looking a part up also marks it as named by something, which makeParts() takes as proof that it
// can be opened.
Part& Rules::part(std::string_view name) const {
    const auto found = std::ranges::find(_parts, name, [](const auto& part) -> std::string_view { return part->Name; });
    if (found == _parts.end()) throw std::invalid_argument("The machine has no part '" + std::string(name) + "'");
    (*found)->IsNamed = true;
    return **found;
}

std::optional<double> Rules::worth(std::string_view prize) const {
    for (const auto& part : _parts) {
        if (const auto worth = part->worth(prize)) return worth;
    }
    return {};
}

// Each jackpot is asked for once a game and then remembered. play() forgets the amounts but
// answer() doesn't, so a game that is played again after an answer pays what it showed before.
// Amounts below zero count as 0.
std::int64_t Rules::gathered(const std::string& key) {
    if (!Jackpots || IsSimulation) return 0;
    const auto [found, isNew] = _gathered.try_emplace(key);
    if (isNew) found->second = std::max<std::int64_t>(Jackpots->gathered(key, _bet), 0);
    return found->second;
}

const std::vector<std::int64_t>& Rules::levels() const {
    return _file->_levels;
}

const Approval& Rules::approved() const {
    return _file->_approval;
}

// Reads no tables and sets no bet, so it is cheaper than building the rules, but faults in the
// tables don't show here.
MachineLook Rules::lookOf(const MachineEntry& machine) {
    const auto file = createFile(machine);
    file->describe();
    return file->_look;
}

const MachineLook& Rules::look() const {
    return _file->_look;
}

bool Rules::isOldTimer() const {
    return _file->_isOldTimer;
}

std::string_view Rules::progressOf() const {
    return _file->_progressOf;
}

bool Rules::cutsWins() const {
    return _file->_isOldTimer || _file->_cutsGames;
}

std::vector<std::pair<std::string, std::string>> Rules::told() const {
    std::vector<std::pair<std::string, std::string>> told;
    for (const auto& text : _file->_rules) told.emplace_back(text.name, text.text);
    return told;
}

Rules::Game Rules::play(std::int64_t bet) {
    _bet = bet;
    _answers.clear();
    _gathered.clear();
    // The choice of a preset is taken out as it is used, so it holds for one game.
    choose(std::exchange(_choice, {}));
    // Saved before the first number is drawn, as the point to which answer() goes back.
    // Simulations can do without, since ask() opens no question there.
    if (!IsSimulation) _start = {Randomizer, kept(false), kept(true), _forced, _forcedOn, _script};
    decide();
    return game();
}

// Plays the whole game again from its start with one more answer. As the generator and the
// progress are set back too, everything up to the question comes out as before. After two answers,
// the first two questions are answered from the list and a third one is left open.
Rules::Game Rules::answer(int option) {
    _answers.push_back(option);
    Randomizer = _start.Randomizer;
    restore(_start.General, false);
    restore(_start.PerBet, true);
    _forced = _start.Forced;
    _forcedOn = _start.ForcedOn;
    _script = _start.Script;
    decide();
    return game();
}

int Rules::ask(const Spin&, const Part& asking, int byDefault, int inSimulations) {
    if (IsSimulation) return inSimulations;
    if (_asked < _answers.size()) return _answers[_asked++];
    // Only the first open question is noted. The game goes on with default answers, so what
    // follows it is provisional until answer() plays it again.
    if (!_question) _question = Question{_played - 1, asking.Number};
    return byDefault;
}

void Rules::decide() {
    _decisions++;
    _modes.resize(1);
    _modesBegun = _asked = _played = 0;
    _wasScripted = false;
    _question.reset();
    bool hasNext = true;
    while (hasNext) {
        if (_played == LONGEST_GAME) throw std::runtime_error(std::string(_entry.Name) + " never ends its game");
        // Spins are kept from game to game and used again, so the list grows only for the longest
        // game so far. They are held by pointer, so references to them outlast its growth.
        if (_played == _spins.size()) {
            _spins.push_back(std::make_unique<Spin>());
            _spins.back()->Decisions.resize(_parts.size());
        }
        Spin& spin = *_spins[_played++];
        // read() holds _acting by reference, and run() changes it before each step. A fault is
        // thus told with the line of the part that acted last.
        read(_acting, [&] { playSpin(spin); });
        hasNext = spin.HasNext;
    }
}

void Rules::playSpin(Spin& spin) {
    const EvaluationContext& mode = Tables.context(_modes.back().Mode);
    _reels = mode.Reels;
    // The spin gets the modes as they stand now. What begin(), queue() and end() do during it
    // shows from the next spin on.
    spin.restart(_bet, _modes);
    spin.CutsWins = _file->_isOldTimer;
    // This spin is counted in _played already, so the one before is two back: at the second spin,
    // index 0.
    if (_file->_cutsGames) spin.WonBefore = _played > 1 ? wonUpTo(*_spins[_played - 2]) : 0;
    run(Step::Begin, Step::Begin, spin);
    // The reels are set up after Step::Begin, so that a playOn() from there still counts.
    for (const SlotReel& reel : _reels->Reels) spin.Reels.emplace_back(reel);
    run(Step::Strips, Step::Strips, spin);
    drawStops(spin);
    run(Step::Stops, Step::Values, spin);
    // The window is read after the parts have worked on stops and values, and before the step that
    // works on cells.
    look(spin);
    run(Step::Cells, Step::Cells, spin);
    evaluateRules(mode, Sight, _matches, spin, Beneath ? &*Beneath : nullptr);
    run(Step::Pays, Step::End, spin);
    spin.HasNext = _modes.size() > 1;
}

void Rules::run(Step first, Step last, Spin& spin) {
    _order.forEach(first, last, [&](Part& part, auto step) {
        _acting = _partsPlaces[part.Number];
        step(part, spin);
    });
}

void Rules::playOn(const SlotReelsSet& reels) {
    checkReels(reels, *Tables.reels(""));
    _reels = &reels;
}

void Rules::drawStops(Spin& spin) {
    const std::vector<int> forced =
        _forced.empty() && _forcedOn.empty() && _script.empty() ? std::vector<int>() : takeForcedStops(_played == 1);
    spin.IsForced = !forced.empty();
    const std::vector<int>& stops = forced.empty() ? _given : forced;
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
        SpunReel& spun = spin.Reels[reel];
        // A held reel keeps its stop even against forced ones.
        if (spun.IsHeld) continue;
        // A list may be shorter than the reels: three stops on five reels leave the last two to
        // chance.
        spun.stopAt(reel < stops.size() ? stops[reel] : draw(spun.reel().Weights));
    }
    // Cleared even if forced stops took precedence, or they would turn up in the next spin.
    _given.clear();
}

// Testers go first; stops for the machine's usual reels wait until a board of cells is done with. A script is for the
// paid spin alone.
std::vector<int> Rules::takeForcedStops(bool isFirst) {
    if (auto waiting = _forcedOn.extract(_reels->Name)) return std::move(waiting.mapped());
    const std::size_t reels = _reels->Reels.size();
    const bool areUsual = reels == Tables.reels("")->Reels.size();
    // A list of five waits while a board of fifteen cells is played, which takes only lists of
    // exactly fifteen. On as many reels as the base game has, shorter lists pass too.
    if (!_forced.empty() && (areUsual ? _forced.front().size() <= reels : _forced.front().size() == reels)) {
        std::vector<int> stops = std::move(_forced.front());
        _forced.erase(_forced.begin());
        return stops;
    }
    // A script that gave way to a tester's stops stays for the first spin of the next game.
    if (!isFirst) return {};
    _wasScripted = !_isScriptedWin;
    return std::exchange(_script, {});
}

void Rules::look(const Spin& spin) {
    Beneath.reset();
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) Sight.Kinds[reel] = spin.Reels[reel].kinds();
}

// Works on a copy of the reels with a window and matches of its own, so that the spin being played
// keeps its wins and its sight.
double Rules::lineWinOf(const Spin& spin) const {
    Spin trial;
    trial.Reels = spin.Reels;
    Window window;
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) window.Kinds[reel] = spin.Reels[reel].kinds();
    RuleMatcher::Matches matches;
    evaluateRules(Tables.context(spin.mode()), window, matches, trial);
    return trial.totalFactor();
}

// Needs the reels of the spin, which exist from Step::Strips on. To keep drawStops() from turning
// the reel, it has to come before that.
void Rules::hold(Spin& spin, std::size_t reel, int stop) {
    spin.Reels[reel].IsHeld = true;
    spin.Reels[reel].stopAt(stop);
}

// On top of the stack, so it is played next. Numbers count up from 1 within a game; the base game
// has 0.
void Rules::begin(const Part& part, std::size_t mode) {
    _modes.push_back({mode, part.Number, ++_modesBegun});
}

// Puts the mode below those begun during this spin but above the older ones. If A was begun in the
// base game and then B and C are queued, the stack is base, C, B, A, and they are played as A, B,
// C. The smaller size is taken in case modes have ended meanwhile.
void Rules::queue(const Spin& spin, const Part& part, std::size_t mode) {
    const std::size_t place = std::min(spin.Modes.size(), _modes.size());
    _modes.insert(_modes.begin() + static_cast<std::ptrdiff_t>(place), {mode, part.Number, ++_modesBegun});
}

void Rules::end(const Part& part) {
    // Goes from the top down and stops above index 0, so the base game stays. Only the latest mode
    // of the part is removed; if it has another one below, that goes on.
    for (std::size_t mode = _modes.size(); mode-- > 1;) {
        if (_modes[mode].Part != part.Number) continue;
        _modes.erase(_modes.begin() + static_cast<std::ptrdiff_t>(mode));
        return;
    }
}

std::string Rules::kept(bool perBet) const {
    return engine::toJson(Kept{&_parts, perBet});
}

void Rules::restore(const std::string& kept, bool perBet) {
    Kept record{&_parts, perBet};
    // No record at all is read as an empty one, as for a player who is new here.
    const std::string error = engine::fromJson(kept.empty() ? "{}" : kept, record);
    if (!error.empty()) {
        LogMan::getClassLogger<Rules>().e("{0} begins anew, since its progress is damaged: {1}",
                                          {std::string(_entry.Name), error});
        engine::fromJson("{}", record);
    }
    for (const auto& part : _parts) part->check();
}

bool Rules::awaitsGreatWin(const Spin& spin, std::size_t reel) const {
    if (!isOldTimer()) return false;
    const EvaluationContext& mode = Tables.context(spin.mode());
    const std::vector<const RuleSet*>& sets = mode.Rules;
    // Half a hundred bets are great on any machine; a lesser best prize is great if it has at
    // least 10. With a best of 200, a rule of 20 counts once landed numbers triple it to 60. With
    // a best of 8 nothing is awaited.
    const double great = std::min(bestOnLine(sets), 50.0), least = 10;  // bets
    const auto isHoped = [&](const RuleSet* set) {
        return std::ranges::any_of(set->Rules, [&](const SlotRule& rule) {
            const auto isOpen = [&](const Line& line) {
                const double pays = rule.Factor * timesLanded(reel, *line, spin, mode.Factors);
                return pays >= great && lacksOnly(reel, *line, rule, spin);
            };
            const bool isWhole = fillsLine(*set, rule) || fillsWindow(*set, rule);
            return isWhole && std::ranges::any_of(set->Lines, isOpen);
        });
    };
    return great >= least && std::ranges::any_of(sets, isHoped);
}

bool Rules::isBetLocked() const {
    return std::ranges::any_of(_parts, [](const auto& part) { return part->locksBet(); });
}

// A part names the spin if it plays it or has decided a bonus game in it. Where several do, the
// last in the list wins, and parts without a name for it are passed over.
std::string_view Rules::bonusGameOf(const Spin& spin) const {
    std::string_view name = "base_game";
    for (const auto& part : _parts) {
        const Decision* decision = spin.Decisions[part->Number].get();
        const bool hasDecided = decision && decision->IsMade && part->isBonusGame(spin);
        const bool isPlayed = spin.Modes.back().Part == part->Number || hasDecided;
        if (isPlayed && !part->bonusGame().empty()) name = part->bonusGame();
    }
    return name;
}

std::string Rules::bonusGames() const {
    std::vector<std::string_view> names;
    for (const auto& spin : game()) names.push_back(bonusGameOf(*spin));
    return joinBonusGames(names);
}

// With more than one spin the first is left out, as it only led to the others. From base_game,
// free_games, free_games, bonus comes "free_games+bonus". Repeats in a row are told once;
// free_games is not told again even after something else, though other names are.
std::string Rules::joinBonusGames(const std::vector<std::string_view>& names) {
    if (names.size() < 2) return std::string(names.empty() ? "base_game" : names[0]);
    std::string result(names[1]), last;
    for (std::size_t i = 1; i < names.size(); i++) {
        if (names[i] == result || names[i] == last) continue;
        last = names[i];
        if (last == "free_games" && result.find(last) != std::string::npos) continue;
        result += "+" + last;
    }
    return result;
}

std::vector<Symbol> Rules::stripOf(const Spin& spin, std::size_t reel, engine::Random& random) const {
    const SpunReel& spun = spin.Reels[reel];
    std::vector<Symbol> strip(spun.reel().strip().begin(), spun.reel().strip().end());
    for (Symbol& symbol : strip) {
        // Each part gets what the one before has made of the symbol, so their order counts. The
        // numbers come from the caller's generator, not from the machine's own.
        for (const auto& part : _parts) symbol = part->passing(spin, symbol, random);
    }
    // This comes last, so that the cells in sight show what the spin has decided, whatever the
    // parts made of the strip.
    const std::span<const int> inSight = spun.reel().shownAt(spun.stop());
    for (std::size_t row = 0; row < inSight.size(); row++)
        strip[static_cast<std::size_t>(inSight[row])] = spun.symbols()[row];
    return strip;
}

// Looks among the presets of the base game first, whose further stops then wait for the spins that
// follow. Otherwise the name is taken as presets() tells it for other reels, "reels: name", and
// its stops wait until those reels are played. An unknown name changes nothing.
void Rules::force(std::string_view preset) {
    for (const Preset& each : Tables.context().Presets) {
        if (each.Name != preset) continue;
        force({{each.StopIndexes}});
        _forced.insert(_forced.end(), each.Next.begin(), each.Next.end());
        if (!each.Choice.empty()) _choice = each.Choice;
        return;
    }
    const auto [reels, name] = divide(preset, ':');
    for (const EvaluationContext& mode : Tables.contexts()) {
        const auto found = std::ranges::find(mode.Presets, trim(name), &Preset::Name);
        if (mode.Reels->Name == reels && found != mode.Presets.end()) _forcedOn[mode.Reels->Name] = found->StopIndexes;
    }
}

// Moves what is waiting from one set of rules to another and leaves the old one with nothing, so
// it can't be played twice.
void Rules::takeForced(Rules& before) {
    _forced = std::exchange(before._forced, {});
    _forcedOn = std::exchange(before._forcedOn, {});
    _choice = std::exchange(before._choice, {});
}

// A word that stands neither in the part's list nor on the reels is misspelt. Numbers may be others than those listed.
void Rules::obey(std::string_view tester) {
    constexpr std::string_view gaps = " :,=";
    const auto [name, what] = divide(tester, ':');
    Part& chosen = part(name);
    const std::vector<std::string> cheats = chosen.cheats();
    if (cheats.empty()) throw std::invalid_argument("'" + chosen.Name + "' has none for testers");
    for (std::string_view word : split(what, gaps)) {
        const bool isListed = std::ranges::any_of(
            cheats, [&](const std::string& cheat) { return std::ranges::count(split(cheat, gaps), word) > 0; });
        // The lookup is made for the fault it raises if the word is no symbol either. The cast is
        // needed because isalpha() is undefined for negative characters.
        if (!isListed && std::isalpha(static_cast<unsigned char>(word[0])) != 0) Tables.symbol(word);
    }
    try {
        chosen.force(trim(what));
    } catch (const std::out_of_range&) {
        throw std::invalid_argument("'" + chosen.Name + "' has no such place");
    }
}

// What a preset has chosen before holds no longer.
void Rules::choose(const std::string& choice) {
    // The part chosen last time is set back to chance first, even if there is no new choice. A
    // choice such as "Wheel=3" then gives "3" to the part Wheel.
    if (!_chosen.empty()) part(_chosen).force("rnd");
    const auto [name, what] = divide(choice, '=');
    _chosen = name;
    if (!_chosen.empty()) part(_chosen).force(what);
}

std::vector<std::string> Rules::presets(bool areOfOthers) const {
    std::vector<std::string> names;
    for (const EvaluationContext& mode : Tables.contexts()) {
        if (mode.Reels->Name.empty() == areOfOthers) continue;
        const std::string reels = areOfOthers ? mode.Reels->Name + ": " : "";
        for (const Preset& preset : mode.Presets) {
            // Several modes may be played on the same reels and then have the same presets, so
            // each name is told once.
            if (std::ranges::count(names, reels + preset.Name) == 0) names.push_back(reels + preset.Name);
        }
    }
    return names;
}

void Rules::script(WinType winType) {
    _isScriptedWin = false;
    const WinType wanted = winType;
    const std::vector<Preset>& presets = Tables.context().Presets;
    if (winType == WinType::mini_game || winType == WinType::free_game) {
        // One feature stands in for the other.
        if (!has(presets, winType)) winType = winType == WinType::mini_game ? WinType::free_game : WinType::mini_game;
    } else {
        while (winType > WinType::ignore && !has(presets, winType)) winType = instead(presets, winType, isOldTimer());
    }
    pickScript(winType);
    // The search goes for what was wanted at first, not for what the loop above has made of it. It
    // may play many thousands of games, so it comes only after the presets.
    if (_script.empty() && wanted != WinType::ignore) _script = findOutcome(*this, wanted);
}

// A gift of the house within usual play, and so no scripted game.
void Rules::scriptWin() {
    // Because of this takeForcedStops() doesn't mark the game as scripted.
    _isScriptedWin = true;
    pickScript(WinType::scripted_win);
    if (_script.empty()) _script = findOutcome(*this, WinType::mega_win);  // like those that machines name for it
    if (_script.empty()) pickScript(WinType::super_win);                   // each win begins a feature here
}

// One of the presets of that type. It takes no number from the machine's own generator.
void Rules::pickScript(WinType type) {
    std::vector<const Preset*> candidates;
    for (const Preset& preset : Tables.context().Presets) {
        if (preset.Type == type && type != WinType::ignore) candidates.push_back(&preset);
    }
    if (candidates.empty()) return;
    _script = candidates[engine::Random().below(static_cast<std::uint32_t>(candidates.size()))]->StopIndexes;
}

}  // namespace pyxa
