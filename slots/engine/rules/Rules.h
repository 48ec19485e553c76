#pragma once
#include <map>
#include <optional>

#include "slots/engine/math/RuleMatcher.h"
#include "slots/engine/math/StandardMathConfig.h"
#include "slots/engine/rules/Machine.h"
#include "slots/engine/rules/Part.h"

namespace pyxa {

class Trigger;

// The meters of a machine's growing jackpots, which the server keeps. Simulations have none.
class Meters {
public:
    virtual ~Meters() = default;
    // What a jackpot holds at that bet, above its first amount.
    virtual std::int64_t gathered(const std::string& key, std::int64_t bet) = 0;
};

// The rules of one machine at one bet level: its tables and its parts. They decide a whole game, from the paid spin to
// the last free one, before a reel moves; whoever shows it only reads the spins.
class Rules {
public:
    explicit Rules(const MachineEntry& machine, std::int64_t bet = 0, int variant = 0, double tunedTimes = 1);
    ~Rules();

    const MachineEntry& entry() const { return _entry; }
    const Machine& file() const { return *_file; }
    std::int64_t fromBet() const { return _fromBet; }  // the lowest bet that is played by them
    int variant() const { return _file->_variant; }    // 0, unless the player was given other mathematics
    const std::vector<std::int64_t>& levels() const;   // the bets from which on other rules hold
    const Approval& approved() const;
    std::vector<std::pair<std::string, std::string>> told() const;  // what players are told of symbols
    const MachineLook& look() const;
    static MachineLook lookOf(const MachineEntry& machine);  // without its tables, which take ten times as long
    bool isOldTimer() const;
    std::string_view progressOf() const;  // the machine whose progress this one shares; mostly none
    bool cutsWins() const;                // to whole coins, be it each of them or their sum
    StandardMathConfig Tables;

    // A game is decided whole, and can be looked at until the next one.
    using Game = std::span<const std::unique_ptr<Spin>>;
    Game play(std::int64_t bet);
    Game game() const { return {_spins.data(), _played}; }

    // Where the player chooses, the game goes by the default until they have answered; then it is decided anew from
    // there on, by the same luck. Simulations answer as a good player would.
    int ask(const Spin& spin, const Part& asking, int byDefault, int inSimulations);
    struct Question {
        std::size_t Spin;
        std::size_t Part;
    };
    const std::optional<Question>& openQuestion() const { return _question; }
    Game answer(int option);

    // Stops that testers force upon the next spins, one list a spin. They replace what was queued before.
    void force(std::vector<std::vector<int>> stops) { _forced = std::move(stops); }
    void force(std::string_view preset);
    void takeForced(Rules& before);  // which held until the bet changed
    // Of the reels that a game begins with, or those of others with their name: "free: Respin x6".
    std::vector<std::string> presets(bool areOfOthers = false) const;
    void obey(std::string_view tester);  // who chooses what a part draws: "Coins: GRAND 5 rnd"
    // What testers choose may win free spins without end, so late in a game chance has it again.
    bool obeysTesters() const { return _played < 200; }
    std::uint64_t decisions() const { return _decisions; }  // each game is one, and so is each answer of the player
    // Outcomes that the next paid spin is scripted to show, picked from the presets or found by playing.
    void script(WinType winType);
    void scriptWin();
    void clearScript() { _script.clear(); }
    bool isScripted() const { return _wasScripted; }  // the present game, and not for its win alone
    bool IsSimulation = false;

    // What players find again, as a JSON record: what belongs to the machine, or to the present bet.
    std::string kept(bool perBet) const;
    void restore(const std::string& kept, bool perBet);  // empty: from the beginning

    bool isBetLocked() const;
    // What the game was besides its first spin, as it is reported: "free_games", or several such names joined.
    std::string bonusGames() const;
    std::string_view bonusGameOf(const Spin& spin) const;  // which it belongs to or begins: "base_game"
    static std::string joinBonusGames(const std::vector<std::string_view>& ofSpins);

    const std::vector<std::unique_ptr<Part>>& parts() const { return _parts; }
    Part& part(std::string_view name) const;
    template <class T>
    T& part(std::string_view name) const {
        if (T* found = dynamic_cast<T*>(&part(name))) return *found;
        throw std::invalid_argument("'" + std::string(name) + "' is a part of another kind");
    }
    const std::vector<Trigger*>& triggers() const { return _triggers; }
    // Whether this drum alone decides on one of an old-timer's best wins. Its file may await more.
    bool awaitsGreatWin(const Spin& spin, std::size_t reel) const;

    // The symbols of a reel as it turns and stops, with what is decided for this spin.
    std::vector<Symbol> stripOf(const Spin& spin, std::size_t reel, engine::Random& random) const;

    // For the parts: ------------------------------------------------------------------------------------------------

    engine::Random Randomizer;
    Window Sight;                   // on which pays are found. What changes here is neither seen nor collected
    std::optional<Window> Beneath;  // on which they are that count wherever they lie, if that is another one
    Meters* Jackpots = nullptr;
    // What a jackpot has gathered above its first amount. It is asked for once a game, so that an answer of the player
    // doesn't change it.
    std::int64_t gathered(const std::string& key);

    int draw(const WeightList& weights) { return std::max(weights.draw(Randomizer), 0); }
    template <class T>
    const T& draw(const WeightedValues<T>& table) {
        return table.Values[static_cast<std::size_t>(draw(table.Weights))];
    }

    // The present spin is played on these reels, or shows these stops unless somebody forces others.
    void playOn(const SlotReelsSet& reels);
    void stopAt(std::vector<int> stops) { _given = std::move(stops); }
    double lineWinOf(const Spin& spin) const;  // if its reels rested as they stand, in bets
    // A reel that doesn't turn in this spin.
    void hold(Spin& spin, std::size_t reel, int stop);

    // Modes lie upon one another. The last one that began is played until it ends; what lies below waits meanwhile.
    std::size_t addMode(std::string name, const SlotReelsSet& reels, bool paysLines = true);
    void begin(const Part& part, std::size_t mode);
    void queue(const Spin& spin, const Part& part, std::size_t mode);  // below what has begun in this spin
    void end(const Part& part);                                        // the latest of its modes
    bool isPlaying(const Part& part) const { return _modes.back().Part == part.Number; }
    const Part* playing() const { return _modes.size() > 1 ? _parts[_modes.back().Part].get() : nullptr; }

    // The machine's window and its lines.
    const Line& field() const { return _field; }
    const std::vector<Line>& lines() const { return _lines; }
    int rowsInSight() const;
    std::size_t reel(std::string_view number) const;  // as files count them: the first one is 1

    // What a prize of that name is worth in bets, such as a jackpot, if any part has it.
    std::optional<double> worth(std::string_view prize) const;

private:
    friend class Trigger;

    template <class Read>
    void read(const Machine::Where& where, const Read& read);
    void readTables();
    void readPays();
    void makeParts();
    void add(Trigger& trigger) { _triggers.push_back(&trigger); }

    void decide();
    void playSpin(Spin& spin);
    void run(Step first, Step last, Spin& spin);  // of all parts
    void drawStops(Spin& spin);
    void look(const Spin& spin);
    std::vector<int> takeForcedStops(bool isFirst);
    void pickScript(WinType type);
    void choose(const std::string& choice);

    const MachineEntry& _entry;
    const std::unique_ptr<Machine> _file;
    std::int64_t _fromBet = 0;
    Line _field;
    std::vector<Line> _lines;
    struct PaidOn {
        const RuleSet* rules;
        std::string_view reels;
    };
    std::vector<PaidOn> _pays;
    std::vector<std::unique_ptr<Part>> _parts;
    std::vector<Machine::Where> _partsPlaces;
    Machine::Where _acting;  // the place of the part that decides now
    std::vector<std::unique_ptr<Trigger>> _awaited;
    std::vector<Trigger*> _triggers;  // those, and the parts'
    Order _order;

    std::vector<std::unique_ptr<Spin>> _spins;  // of this game and, behind them, records to use again
    std::size_t _played = 0;
    std::uint64_t _decisions = 0;
    std::int64_t _bet = 1;
    std::vector<RunningMode> _modes;
    std::size_t _modesBegun = 0;
    const SlotReelsSet* _reels = nullptr;
    std::vector<int> _given;
    RuleMatcher::Matches _matches;

    std::vector<std::vector<int>> _forced;
    std::map<std::string, std::vector<int>, std::less<>> _forcedOn;  // the next spin on reels of that name
    std::string _choice, _chosen;  // of a preset, for one game, and the part that it has been told
    std::vector<int> _script;
    bool _isScriptedWin = false;  // what is scripted
    bool _wasScripted = false;

    struct Start {  // from which a game can be decided again
        engine::Random Randomizer{1};
        std::string General, PerBet;
        std::vector<std::vector<int>> Forced;
        std::map<std::string, std::vector<int>, std::less<>> ForcedOn;
        std::vector<int> Script;
    } _start;
    std::vector<int> _answers;
    std::size_t _asked = 0;
    std::optional<Question> _question;
    std::map<std::string, std::int64_t> _gathered;  // by the jackpots' keys, in this game
};

}  // namespace pyxa
