/*
 * Turns a command line into runs of the slot machines' rules and prints the results as JSON on
 * standard output, while progress and faults go to standard error. main hands the command to run,
 * which reads the remaining words into one Arguments and calls that command's function for one
 * machine or, through forEach, for several in turn. Small answer structs carry the results to
 * print and choose their JSON keys in members. Wrong arguments end the whole command with status
 * 2, whereas a machine that fails inside forEach gives status 1 and lets the next one run.
 */
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <functional>
#include <stdexcept>
#include <thread>

#include "engine/base/Json.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/rules/Simulation.h"
#include "slots/engine/rules/Tuning.h"
#include "slots/machines/Titles.h"

namespace {

using namespace pyxa;

constexpr const char* USAGE =
    R"(pyxa-machine plays the mathematics of the slot machines, without window and sound: to see single spins, to force
outcomes, and to learn what a machine returns to its players. Every answer is a JSON object on a line of its own.

  pyxa-machine list
      Names every machine, with its reels and rows.

  pyxa-machine spin MACHINE --bet COINS [--stops 14,7,8,11,19]... [--seed S]
      Plays one whole game: a line for each spin, free spins too, and one for the game.
      Each --stops forces the next spin, with one stop a reel; 0 is the first symbol of a strip.

  pyxa-machine simulate [MACHINE...] [--games N] [--bet COINS] [--threads T] [--seed S] [--rules]
      Measures the machines named, or all of them. "return" is the part of the bets that comes back to the players; in
      95 of 100 cases the truth is as near as "precision" says. "growth" is what jackpots gather of it; the machine's
      file tells the rest. The first spin of a game is counted over all stops, and only what follows it is played. With
      --games, so many whole games are played instead.
      "hitRate" is the part of games whose first spin wins, "bonusHitRate" the part of games that then go on with free
      spins, "bonusReturn" what is won in bonus games. The same seed and threads give the same result.
      Some machines have other rules from a certain bet on: --bet chooses those to play by.
      Games that won less than nothing, or more than 3000 bets, are named with their stops and their "win" in bets.
      With --rules a line for each pay rule follows: how many times it won, and its part of the return.

  pyxa-machine tune MACHINE... [--return PART] [--hits PART] [--threads T]
      Tells how many times the weights marked in the machine's file, as in "BLANK:90?", must count for it to return that
      part of the bets: 0.93, and 1.20, 0.88 and 0.65 to players with other mathematics, unless told otherwise.
      What they lose goes to weights that are marked by a plus, as in "BAR:200+", if there are any.
      With --hits it tells how many times they must count for so many games to win, and how many times the pays of the
      symbols with a plus. scripts/tune writes the answers into the file.

For example:

  pyxa-machine spin Machine004 --bet 50 --stops 3,3,3     wins free spins
  pyxa-machine simulate --games 100000                    tries every machine in a few seconds
)";

// 64 bits hold 900,000 times this bet, which is more than any game wins.
constexpr std::int64_t MOST_BET = 10'000'000'000'000;
constexpr std::int64_t MOST_GAMES = 1'000'000'000'000;

// What the user asked for can't be done. The text says why and what would be right.
struct Refusal : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Both bounds are allowed values, so a caller may cast the result to any type that covers them.
// Text that is no number and a number out of range get the same refusal.
std::int64_t readNumber(std::string_view name, std::string_view text, std::int64_t least, std::int64_t most) {
    auto number = engine::readInteger(text);
    if (number && *number >= least && *number <= most) return *number;
    throw Refusal(std::string(name) + " takes a whole number from " + std::to_string(least) + " to " +
                  std::to_string(most) + ", not '" + std::string(text) + "'");
}

// Zero, negative numbers and NaN fail the comparison, and the empty catch lets unreadable text
// arrive at the same refusal. Parts above 1 are accepted, as a goal of 1.20 needs.
double readPart(std::string_view name, std::string_view text) {
    try {
        if (const double number = realNumber(text); number > 0) return number;
    } catch (const std::invalid_argument&) {
    }
    throw Refusal(std::string(name) + " takes a number such as 0.93, not '" + std::string(text) + "'");
}

// "14,7,8" becomes {14, 7, 8}. The bound 9999 only keeps the numbers within int; whether a reel
// has such a stop is found out by checkStops, once the game has been played.
std::vector<int> readStops(std::string_view text) {
    std::vector<int> stops;
    for (std::string_view stop : split(text, ",")) {
        stops.push_back(static_cast<int>(readNumber("--stops", stop, 0, 9999)));
    }
    return stops;
}

struct Arguments {
    std::vector<const MachineEntry*> titles;
    std::vector<std::vector<int>> stops;
    // 0 stands for no --bet and can't clash with a real one, because readOption takes none below
    // 1. spin refuses it; simulate and enliven pass it on to the rules.
    std::int64_t bet = 0;
    // Left empty rather than set to the usual number, because simulate finds the return in another
    // way when --games is given.
    std::optional<std::int64_t> games;
    int threads = static_cast<int>(std::max(1U, std::thread::hardware_concurrency()));
    std::optional<std::uint64_t> seed;
    bool showsRules = false;
    std::optional<double> toPlayer, hits;
};

const MachineEntry* readTitle(std::string_view name) {
    if (const MachineEntry* title = findTitle(name)) return title;
    throw Refusal("There is no machine '" + std::string(name) + "'; 'pyxa-machine list' names them all");
}

// Options of certain commands are tested together with the command, so elsewhere they fall through
// to the refusal at the end. An option given twice keeps its last value, except --stops, which
// adds a list for one more spin.
void readOption(Arguments& arguments, std::string_view command, std::string_view name, std::string_view value) {
    const bool isSpin = command == "spin";
    if (name == "--seed") {
        arguments.seed = readNumber(name, value, 0, std::numeric_limits<std::int64_t>::max());
    } else if (name == "--bet") {
        arguments.bet = readNumber(name, value, 1, MOST_BET);
    } else if (name == "--stops" && isSpin) {
        arguments.stops.push_back(readStops(value));
    } else if (name == "--games" && command == "simulate") {
        arguments.games = readNumber(name, value, 1, MOST_GAMES);
    } else if (name == "--return" && command == "tune") {
        arguments.toPlayer = readPart(name, value);
    } else if (name == "--hits" && command == "tune") {
        arguments.hits = readPart(name, value);
    } else if (name == "--threads" && !isSpin) {
        arguments.threads = static_cast<int>(readNumber(name, value, 1, 256));
    } else {
        throw Refusal("'pyxa-machine " + std::string(command) + "' has no option " + std::string(name));
    }
}

// Machines may stand before, between or after the options. For "Machine004 --bet 50" the first
// round finds the title and the second moves i on to read "50", so that the loop never takes "50"
// for a machine.
Arguments readArguments(std::string_view command, std::span<char*> texts) {
    Arguments arguments;
    for (std::size_t i = 0; i < texts.size(); i++) {
        const std::string_view text = texts[i];
        if (!text.starts_with("--")) {
            arguments.titles.push_back(readTitle(text));
        } else if (text == "--rules" && command == "simulate") {
            arguments.showsRules = true;
        } else if (i + 1 == texts.size()) {
            throw Refusal("A value is missing after " + std::string(text));
        } else {
            readOption(arguments, command, text, texts[++i]);
        }
    }
    return arguments;
}

template <class T>
void print(const T& answer) {
    std::puts(engine::toJson(answer).c_str());
}

struct TitleAnswer {
    std::string title;
    std::size_t reels = 0;
    std::size_t rows = 0;
    void members(engine::Members& m) { m("title", title)("reels", reels)("rows", rows); }
};

// Where one machine is at fault, the others still have their turn.
int forEach(std::span<const MachineEntry* const> titles, const std::function<void(const MachineEntry&)>& action) {
    int status = 0;
    for (const MachineEntry* title : titles) {
        try {
            action(*title);
        } catch (const std::exception& fault) {
            std::fprintf(stderr, "pyxa-machine: %s can't be played: %s\n", title->Name.data(), fault.what());
            status = 1;
        }
    }
    return status;
}

// All the rules are built just to read their shape, so a machine where that fails is reported by
// forEach instead of listed. The rows are those of the first reel, which must exist.
void list(const MachineEntry& title) {
    const Rules machine(title);
    const auto& reels = machine.Tables.context().Reels->Reels;
    print(TitleAnswer{std::string(title.Name), reels.size(), reels.front().Offsets.size()});
}

struct ComboAnswer {
    std::string rule;
    std::optional<std::string> line;  // wins of features have none
    int set = 0;
    double factor = 0;
    void members(engine::Members& m) { m("rule", rule)("line", line)("set", set)("factor", factor); }
};

// What the machine's parts have decided.
struct PartsAnswer {
    // Both pointers only borrow: the rules and the spin have to live until the answer is printed,
    // which spin does in the same expression that calls describe.
    const Rules* machine = nullptr;
    const Spin* spin = nullptr;
    void members(engine::Members& m) {
        for (const auto& part : machine->parts()) {
            // Decisions is indexed by the part's Number, not by its place in parts(). An empty
            // slot or a decision not made leaves out the key altogether.
            Decision* decision = spin->Decisions[part->Number].get();
            if (decision && decision->IsMade) m(part->Name, *decision);
        }
    }
};

struct SpinAnswer {
    int spin = 0;
    std::string mode;  // open: the base game
    std::vector<int> stops;
    std::vector<std::vector<std::string>> window;
    std::vector<ComboAnswer> combos;
    double factor = 0;
    std::int64_t win = 0;
    bool hasNext = false;
    PartsAnswer parts;
    void members(engine::Members& m) {
        m("spin", spin)("mode", mode)("stops", stops)("window", window)("combos", combos)("factor", factor);
        m("win", win)("hasNext", hasNext)("parts", parts);
    }
};

SpinAnswer describe(const Rules& machine, int number, const Spin& spin) {
    const std::string& mode = machine.Tables.context(spin.mode()).Name;
    SpinAnswer answer{number, mode, {}, {}, {}, spin.totalFactor(), spin.totalWin(), spin.HasNext, {&machine, &spin}};
    for (const SpunReel& reel : spin.Reels) {
        answer.stops.push_back(reel.stop());
        auto& column = answer.window.emplace_back();
        for (Symbol symbol : reel.symbols()) column.push_back(symbol->Name);
    }
    for (const Combo& combo : spin.allCombos()) {
        std::optional<std::string> line;
        if (combo.Line) line = combo.Line->Name;
        answer.combos.push_back({std::string(combo.RuleName), line, combo.RuleSetId, combo.Factor});
    }
    return answer;
}

// Runs after the game, because the played spins tell which reels each of them turned. The counts
// are compared first, so that every reel has its entry when stops is read by Index.
void checkStops(const std::vector<int>& stops, const std::vector<SpunReel>& reels, int spin) {
    if (stops.size() != reels.size()) {
        throw Refusal("Spin " + std::to_string(spin) + " turns " + std::to_string(reels.size()) +
                      " reels, but --stops names " + std::to_string(stops.size()) + " stops for it");
    }
    for (const SpunReel& spun : reels) {
        const SlotReel& reel = spun.reel();
        const int stop = stops[static_cast<std::size_t>(reel.Index)];
        // A strip of 30 symbols has the stops 0 to 29. Negative stops can't get here, as readStops
        // refuses them.
        const int last = static_cast<int>(reel.strip().size()) - 1;
        if (stop > last) {
            throw Refusal(reel.Id + " has the stops 0 to " + std::to_string(last) + ", not " + std::to_string(stop));
        }
    }
}

struct GameAnswer {
    std::string game;
    int spins = 0;
    std::int64_t bet = 0;
    std::int64_t win = 0;
    void members(engine::Members& m) { m("game", game)("spins", spins)("bet", bet)("win", win); }
};

// Plays first and checks the forced stops afterwards, but prints only when all checks have passed,
// so a refused command leaves no partial answer on standard output.
int spin(const Arguments& arguments) {
    if (arguments.titles.empty()) throw Refusal("Which machine? 'pyxa-machine list' names them all");
    if (arguments.titles.size() > 1) throw Refusal("'pyxa-machine spin' plays one machine at a time");
    if (arguments.bet == 0) throw Refusal("--bet is missing: the coins to bet, such as --bet 50");
    // Has to come before the rules are made and the game is played, so that what they draw from
    // engine::Random follows the seed.
    if (arguments.seed) engine::Random::seedRun(*arguments.seed);
    Rules machine(*arguments.titles.front(), arguments.bet);
    machine.force(arguments.stops);
    const Rules::Game spins = machine.play(arguments.bet);
    const std::size_t forced = arguments.stops.size();
    // min leaves out stops for spins that never took place; those are refused just below. With
    // three --stops and a game of one spin, stops[0] is checked, then the message names 3 spins
    // and spin 0 as the last.
    for (std::size_t i = 0; i < std::min(spins.size(), forced); i++)
        checkStops(arguments.stops[i], spins[i]->Reels, static_cast<int>(i));
    if (forced > spins.size()) {
        throw Refusal("--stops is given for " + std::to_string(forced) + " spins, but the game was over after spin " +
                      std::to_string(spins.size() - 1));
    }
    GameAnswer game{std::string(machine.entry().Name), 0, arguments.bet, 0};
    for (const auto& played : spins) {
        print(describe(machine, game.spins++, *played));
        game.win += played->totalWin();
    }
    print(game);
    return 0;
}

struct SimulationAnswer {
    std::string title;
    std::int64_t games = 0;
    std::int64_t spins = 0;
    double toPlayer = 0;
    double precision = 0;
    double growth = 0;
    double hitRate = 0;
    double bonusReturn = 0;
    double bonusHitRate = 0;
    double seconds = 0;
    double cpuSeconds = 0;  // of all threads; tells more where other programs run as well
    std::int64_t spinsPerSecond = 0;
    void members(engine::Members& m) {
        m("title", title)("games", games)("spins", spins)("return", toPlayer)("precision", precision)("growth", growth);
        m("hitRate", hitRate)("bonusReturn", bonusReturn)("bonusHitRate", bonusHitRate)("seconds", seconds);
        m("cpuSeconds", cpuSeconds)("spinsPerSecond", spinsPerSecond);
    }
};

struct DoubtfulAnswer {
    std::string doubtful;
    double win = 0;
    std::vector<std::vector<int>> stops;
    void members(engine::Members& m) { m("doubtful", doubtful)("win", win)("stops", stops); }
};

struct RuleAnswer {
    std::string rule;
    std::int64_t hits = 0;
    double toPlayer = 0;
    void members(engine::Members& m) { m("rule", rule)("hits", hits)("return", toPlayer); }
};

// A rule's total is divided by the number of games, so 250 in 1000 games gives 0.25. The biggest
// parts come first, and equal ones keep their order in statistic.Wins. simulate calls this with or
// without --rules; an empty Wins prints nothing.
void printRules(const SimulationStatistic& statistic) {
    std::vector<RuleAnswer> rules;
    for (const auto& [name, wins] : statistic.Wins) {
        rules.push_back({name, wins.TotalTimes, wins.TotalWin / static_cast<double>(statistic.Games)});
    }
    std::ranges::stable_sort(rules, std::greater{}, &RuleAnswer::toPlayer);
    for (const RuleAnswer& rule : rules) print(rule);
}

// The carriage return lets each call write over the one before. Multiplying first matters in whole
// numbers: 250,000 of 1,000,000 games gives 25, while dividing first would give 0. Even MOST_GAMES
// times 100 fits into 64 bits.
void showProgress(const MachineEntry& title, std::int64_t games, std::int64_t all) {
    std::fprintf(stderr, "\r%.*s %3d %%", static_cast<int>(title.Name.size()), title.Name.data(),
                 static_cast<int>(games * 100 / all));
}

// Prints the main answer, then the doubtful games, then the pay rules. Hit rates and bonus figures
// come from the played games, whichever way the return is found.
void simulate(const MachineEntry& title, const Arguments& arguments) {
    constexpr std::int64_t usual = 1'000'000;  // enough for all but the return
    SimulationOrder order{
        title, arguments.games.value_or(usual), arguments.threads, arguments.seed, {}, arguments.showsRules};
    order.Bet = arguments.bet;
    const bool isWatched = isatty(STDERR_FILENO) != 0;
    // The lambda refers to title and to order, which itself holds the lambda; both outlive the
    // call below. Where standard error is no terminal, progress would only fill a log.
    if (isWatched) order.onProgress = [&](std::int64_t games) { showProgress(title, games, order.Games); };
    const auto start = std::chrono::steady_clock::now();
    // clock adds up the processor time of all threads: four that are busy for 2 seconds give about
    // 8 here. Both times are taken before measureReturn, so its work isn't counted.
    const std::clock_t cpuStart = std::clock();
    const SimulationStatistic statistic = simulate(order);
    const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
    const double cpuSeconds = static_cast<double>(std::clock() - cpuStart) / CLOCKS_PER_SEC;
    if (isWatched) std::fprintf(stderr, "\r\x1b[K");
    // With --games the return is the average of the games played, and a standard error of 0.001
    // gives a precision of 0.002. Otherwise measureReturn finds it, and the million games serve
    // the other figures.
    const Return counted = arguments.games ? Return{statistic.Return(), 2 * statistic.standardError()}
                                           : measureReturn({title, arguments.bet}, arguments.threads);
    const double growth = growthOfJackpots(Rules(title, arguments.bet));
    print(SimulationAnswer{std::string(title.Name), statistic.Games, statistic.Spins, counted.ToPlayer + growth,
                           counted.Precision, growth, statistic.hitRate(), statistic.bonusReturn(),
                           statistic.bonusHitRate(), seconds.count(), cpuSeconds,
                           static_cast<std::int64_t>(static_cast<double>(statistic.Spins) / seconds.count())});
    for (const DoubtfulGame& game : statistic.Doubtful)
        print(DoubtfulAnswer{std::string(title.Name), game.Win, game.Stops});
    printRules(statistic);
}

struct TuningAnswer {
    std::string title;
    std::int64_t bet = 0;
    int variant = 0;
    double times = 0;
    double toPlayer = 0;
    void members(engine::Members& m) {
        m("title", title)("bet", bet)("variant", variant)("times", times)("return", toPlayer);
    }
};

// Indexed by variant: 0 for the usual mathematics, 1 to 3 for those that tuneAll tries besides. A
// further variant needs an entry here, or tune would read past the end.
constexpr double USUAL_RETURNS[] = {0.93, 1.20, 0.88, 0.65};

// The growth of jackpots is taken off the goal before the search and added to the result again.
// With a goal of 0.93 and a growth of 0.02, weights are sought that return 0.91, and the answer
// tells about 0.93. Mathematics that can't be tuned print nothing and count as no fault.
void tune(const Mathematics& mathematics, const Arguments& arguments) {
    if (!canBeTuned(mathematics)) return;
    const auto& [title, bet, variant, times] = mathematics;
    const double growth = growthOfJackpots(Rules(title, bet, variant));
    const double toPlayer = arguments.toPlayer.value_or(USUAL_RETURNS[variant]);
    const Tuned tuned = tune(mathematics, toPlayer - growth, arguments.threads);
    print(TuningAnswer{std::string(title.Name), bet, variant, tuned.Times, tuned.ToPlayer + growth});
}

// At each bet from which on other rules hold, and for all players that have other ones.
void tuneAll(const MachineEntry& title, const Arguments& arguments) {
    // 0 stands for the rules that hold before the first level. A machine with a single level at
    // 500 is tuned at 0 and 500, which makes up to eight answers with three variants at each.
    std::vector<std::int64_t> bets{0};
    std::ranges::copy(Rules(title).levels(), std::back_inserter(bets));
    for (std::int64_t bet : bets) {
        const Rules usual(title, bet);
        tune({title, bet}, arguments);
        for (int variant = 1; variant <= 3; variant++) {
            // Equal checksums mean that the variant plays by the usual tables at this bet, so
            // there is nothing of its own to tune.
            if (Rules(title, bet, variant).Tables.checksum() != usual.Tables.checksum())
                tune({title, bet, variant}, arguments);
        }
    }
}

struct LivelierAnswer {
    std::string title;
    std::int64_t bet = 0;
    double times = 0;
    double pays = 0;
    std::vector<std::string> symbols;
    void members(engine::Members& m) {
        m("title", title)("bet", bet)("times", times)("pays", pays)("symbols", symbols);
    }
};

// hits must be set, which run checks before it calls this. Unlike tuneAll it works at one bet and
// names no variant, so without --return the goal is the first of USUAL_RETURNS, less the growth of
// jackpots.
void enliven(const MachineEntry& title, const Arguments& arguments) {
    const double toPlayer =
        arguments.toPlayer.value_or(USUAL_RETURNS[0]) - growthOfJackpots(Rules(title, arguments.bet));
    const Enlivened found = enliven(Mathematics{title, arguments.bet}, *arguments.hits, toPlayer, arguments.threads);
    print(LivelierAnswer{std::string(title.Name), arguments.bet, found.Times, found.Pays, found.Symbols});
}

// simulate and tune read all their arguments before forEach begins, so a wrong word stops them
// before the first machine is played. "list" with further words falls to the last refusal, which
// has its own wording for that.
int run(std::string_view command, std::span<char*> rest) {
    if (command.empty() || command == "--help") {
        std::fputs(USAGE, stdout);
        return 0;
    }
    if (command == "list" && rest.empty()) return forEach(titles(), list);
    if (command == "spin") return spin(readArguments(command, rest));
    if (command == "simulate") {
        const Arguments arguments = readArguments(command, rest);
        const std::span<const MachineEntry* const> chosen = arguments.titles.empty() ? titles() : arguments.titles;
        return forEach(chosen, [&](const MachineEntry& title) { simulate(title, arguments); });
    }
    if (command == "tune") {
        const Arguments arguments = readArguments(command, rest);
        if (arguments.titles.empty()) throw Refusal("Which machine? 'pyxa-machine list' names them all");
        return forEach(arguments.titles, [&](const MachineEntry& title) {
            arguments.hits ? enliven(title, arguments) : tuneAll(title, arguments);
        });
    }
    throw Refusal("'" + std::string(command) + (command == "list" ? "' takes nothing more" : "' is no command") +
                  "; 'pyxa-machine' alone explains them all");
}

}  // namespace

int main(int count, char** texts) try {
    const std::span words(texts, texts + count);
    const int status = count > 1 ? run(words[1], words.subspan(2)) : run("", {});
    // Answers may still wait in the buffer, so a full disk can show as late as this. ferror also
    // finds an earlier write that failed, even where the last flush succeeds.
    if (std::fflush(stdout) == 0 && std::ferror(stdout) == 0) return status;
    std::perror("pyxa-machine: The answer can't be written");
    return 1;
} catch (const Refusal& refusal) {
    std::fprintf(stderr, "pyxa-machine: %s.\n", refusal.what());
    return 2;
}
