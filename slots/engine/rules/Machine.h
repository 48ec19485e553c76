#pragma once
#include <cstdint>
#include <source_location>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace pyxa {

class Part;
class Rules;

// How a machine is dressed. What it leaves open follows from its number.
struct MachineLook {
    std::string Main;     // colour of its body, "#7a1fd0"
    std::string Accent;   // of its lamps and lights
    std::string Buttons;  // of the bet
    std::string InfoButton;
    std::string Paper;           // behind its symbols
    std::string Background;      // a picture of content/pictures
    std::string BackgroundMain;  // its colour
    std::string FreeGameMain;    // the same while free games are played
    // Behind its symbols meanwhile, if not as ever: a colour, or a light of its own ground. It may differ from so many
    // times on that wins are paid: "url(#dusk) 5:url(#gold)".
    std::string FreeGamePaper;
    std::string GoldGameMain;  // of its place while reels turn whose ground is another, see ReelGrounds
    std::string Symbols;       // those that don't look as their names suggest: "Z wild name=ZEUS; B gem"
    std::string Wheel;         // what its wheel is put together of: "wood @compass #c8202c #0e2e50; Wheel2 silver …"
    std::string WheelGuests;   // what moves around it: "sheep hops 140 560 150; particle/spark flies"
    std::string FirstReels;    // that wait for the player, if not the usual ones
    std::string FirstStops;    // at which they do, if not where their strips say: "6 3 34 67 96"
    std::string Music, FreeGameMusic;
    bool MusicRests = false;  // when nobody has played for a few seconds
    // From so many bets on a win is medium, big, super, mega: "5 10"; ">5": above. What has a tune of its own stands
    // before them: "PIC1:3 WILD:2 5 10", so many of these in one win, on so many reels if it pays ways; "features",
    // whatever is won in features.
    std::string Tunes;
    std::string FreeGameTunes;    // "night": wins in free games sound as win_small_night and so on
    double CelebratesFrom = 0;    // so many bets, though the casino may not call it a big win yet
    bool ShowsWinsAsOne = false;  // never line by line
    bool LinesComeLater = false;  // they are drawn one by one, and not through all wins of a spin at once
    int DancesAwaited = 1;        // of symbols that were greeted as they landed, before wins are shown; 0: none ever
    std::string SeenFirst;        // symbols that are looked at for as long, wherever they lie: "Z"
    // So many greetings are heard though the player has stopped the reels; 0: nor does any symbol dance.
    int GreetingsIfStopped = 9;
    // The reels begin to turn without a sound there, under the features' own music.
    bool FeaturesTurnQuietly = false;
    // While a reel is awaited, all that has landed stands back but for the symbols that are hoped for.
    bool DimsWhileHoping = false;
};

// What a machine may return to its players, and the checksum of the play that does.
struct Approval {
    double ToPlayer = 0;
    std::uint64_t Checksum = 0;
    std::source_location Where;  // it is said; until then, where the tables begin that return it
};

// What a machine's file says: its tables, its look, what players are told, and its parts. The file is read anew for
// each player and bet level, so it is plain text until somebody plays the machine. Faults are reported with the line
// that they stand in.
class Machine {
public:
    using Where = std::source_location;

    // A part as the file names it, with its numbers.
    struct PartText {
        virtual ~PartText() = default;
        virtual Part* make(Rules& rules) const = 0;
        virtual std::string_view name() const = 0;
        int Section = 0;
    };

    explicit Machine(Where begins = Where::current()) { _approval.Where = begins; }
    Machine(const Machine&) = delete;
    virtual ~Machine();
    virtual void describe() = 0;

protected:
    // See StandardMathConfig for how each table is written.
    void symbols(std::string_view names, Where where = Where::current());
    void group(std::string_view name, std::string_view symbols, Where where = Where::current());
    void rows(int inSight) { _rows = inSight; }  // of the reels that follow; 3 unless told otherwise
    void reels(std::string_view strips, Where where = Where::current()) { reels("", strips, where); }
    void reels(std::string_view name, std::string_view strips, Where where = Where::current());
    // The reels that hold so far, with this in place of all weights that they mark by a question mark: "BLANK:90?".
    void blanks(int weight);

    // Pays on so many of the usual lines, or wherever symbols stand in the window.
    class Pays {
    public:
        Pays& alone();                          // in place of all pays that stand below them
        Pays& in(std::string_view reelsNames);  // only on these reels
        Pays& onOtherLines();                   // as many, but not the usual ones
        Pays& inLineBets();                     // such as 30 of which make up a bet on 30 lines

    private:
        friend class Machine;
        explicit Pays(struct PayText& text) : _text(text) {}
        PayText& _text;
    };
    Pays lines(int count, std::string_view rules, Where where = Where::current());
    Pays anywhere(std::string_view rules, Where where = Where::current()) { return lines(0, rules, where); }

    // What the numbers on the symbols of a win make of it; nothing unless the file says so.
    void symbolsMultiply() { _factors = Factors::Multiply; }
    void symbolsAddUp() { _factors = Factors::AddUp; }
    void symbolsSpell() { _factors = Factors::Spell; }  // the number that their names are together

    // The coins of a whole game are the sum of its wins, and only that is cut to whole ones.
    void cutsGamesAsAWhole() { _cutsGames = true; }

    // One of the old-timers of the house: its reels are round drums, each of its wins is cut to whole coins, and wins
    // are shown line by line, over and over, until the next spin.
    void oldTimer() { _isOldTimer = true; }

    // What players find again when they come back is one with that of another machine.
    void sharesProgressOf(std::string_view machine) { _progressOf = machine; }

    template <class Options>
    void add(const Options& part, Where where = Where::current()) {
        addPart(new OwnText<Options>(part), where);
    }
    void without(std::string_view part);  // that a machine like this one has
    // A part that has been added, for a machine that is like another but for some of its numbers: change them, and add
    // it again.
    template <class Options>
    Options added(std::string_view name = {}) const {
        for (const auto& [text, where] : _parts) {
            const auto* own = dynamic_cast<const OwnText<Options>*>(text);
            if (own && (name.empty() || own->options.Name == name)) return own->options;
        }
        throw std::logic_error("No such part has been added");
    }

    // Symbols that begin nothing themselves, but that players hope for: they are greeted when they land, and a reel
    // that may complete them is held back. See Trigger.
    void awaits(std::string_view trigger, Where where = Where::current());

    // Outcomes that testers and scripted spins can force: one stop a reel. Those of other reels are for testers alone,
    // and wait until these are played.
    void presets(std::string_view table, Where where = Where::current()) { presets("", table, where); }
    void presets(std::string_view reels, std::string_view table, Where where = Where::current());

    void tell(std::string_view symbols, std::string_view rule, Where where = Where::current());  // to the players
    void look(const MachineLook& look, Where where = Where::current()) { _look = look, _lookStands = where; }
    // Approved, and held by the proof, which also tells the checksum of the mathematics.
    void returns(double toPlayer, std::uint64_t checksum = 0, Where where = Where::current());

    // All that the other machine's file says to everybody; what is named again here takes the place of that.
    void like(const struct MachineEntry& machine);

    // What follows holds from this bet on. Tables and parts that are named again take the place of the earlier ones.
    void fromBet(std::int64_t bet, Where where = Where::current());
    // What follows holds for players who were given other mathematics: 1, 2 or 3. Where bets differ, each has its own.
    void forOthers(int variant, std::int64_t fromBet = 0, Where where = Where::current());

private:
    friend class Rules;
    enum class Factors { None, AddUp, Multiply, Spell };
    struct Text {
        std::string_view name, text;
        int number = 0;
        Where where;
        int blanks = 0;  // 0: as the text says
    };

    template <class Options>
    struct OwnText : PartText {
        explicit OwnText(const Options& options) : options(options) {}
        Part* make(Rules& rules) const override { return options.make(rules); }
        std::string_view name() const override { return options.Name; }
        const Options options;
    };
    void addPart(PartText* part, Where where);

    std::int64_t _bet = 0;
    int _variant = 0;
    bool _isSkipped = false;
    int _section = 0;
    std::vector<std::int64_t> _levels;

    int _rows = 3;
    Factors _factors = Factors::None;
    bool _isOldTimer = false, _cutsGames = false;
    std::string_view _progressOf;
    std::vector<Text> _symbols, _groups, _reels, _awaited, _presets, _rules;
    std::vector<PayText*> _pays;
    std::vector<std::pair<PartText*, Where>> _parts;
    MachineLook _look;
    Where _lookStands;
    struct Approval _approval;
};

// Where a machine's pays stand until they are read.
struct PayText {
    int Lines = 0;  // 0: anywhere
    std::string_view Rules;
    std::string_view Reels;  // on which they count; all unless named
    bool IsAlone = false;
    bool AreOtherLines = false, AreInLineBets = false;
    int Section = 0;
    Machine::Where Where;
};

// One machine as the game finds it. The build lists them all by their files.
struct MachineEntry {
    std::string_view Name;   // "Machine001"
    std::string_view Title;  // as players know it
    Machine* (*create)();
};

}  // namespace pyxa
