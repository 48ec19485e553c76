#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// A win starts a run: the reels turn again at no cost for as long as they win. How far it has come when it ends, wins
// its award.
struct WinStreak {
    static constexpr std::size_t Longest = 5;  // wins in a row

    std::string_view Name = "WinStreak";
    // By the number of wins, from one on.
    std::array<int, Longest> Spins{};    // free ones
    std::array<double, Longest> Bets{};  // besides

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines along the country road. Each win in a row lights a torch, and three of them lead to free spins, in which a
// runner who keeps winning is paid more and more.
MACHINE(Machine019, "Long Distance Runner") {
    look({.Main = "#1f6a8c",
          .Accent = "#fff0a8",
          .Buttons = "#d8502a",
          .InfoButton = "#3a8a4a",
          .Paper = "#f8f6ea",
          .BackgroundMain = "#a8dcf4",
          .FreeGameMain = "#f0b070",
          .Symbols = "WILD medal; LAUREL laurel; SHOE runshoe; WATCH stopwatch; SEVEN bib; BOTTLE drink; BAR3 "
                     "color=#1f6a8c; BAR2 color=#1f6a8c; BAR1 color=#1f6a8c",
          .Music = "machine_music_meadow",
          .Tunes = "10 25"});
    oldTimer();
    symbols("WILD LAUREL SEVEN SHOE WATCH BOTTLE BAR3 BAR2 BAR1");
    reels(R"(
          5 | BAR1:900 SHOE:50 BOTTLE:120 BAR2:160 WATCH:90 BAR1:900 LAUREL:36 BAR3:80 BAR1:900 SEVEN:50
              BAR2:140 WILD:16 BAR1:900 BOTTLE:110 WATCH:80 BAR3:70
          2 | BOTTLE:280 BAR3:110 SEVEN:60 BAR2:204? SHOE:70 BAR1:170 LAUREL:40 BOTTLE:260 WATCH:100 BAR2:187?
              WILD:18 BAR3:120 BAR2:195? SHOE:60 BOTTLE:250
          7 | WATCH:90 BAR3:900 BOTTLE:120 SHOE:60 BAR3:900 BAR1:110 WILD:14 BAR3:900 SEVEN:44 BAR2:120
              BAR3:900 LAUREL:32 BOTTLE:110 BAR3:900 WATCH:80 BAR1:100 BAR2:110
    )");
    lines(5, R"(
        WILD     250  all  WILD
        LAUREL   60   all  LAUREL WILD
        SEVEN    30   all  SEVEN WILD
        SHOE     16   all  SHOE WILD
        WATCH    8    all  WATCH WILD
        BAR3     5    all  BAR3 WILD
        BAR2     4    all  BAR2 WILD
        BOTTLE   3    all  BOTTLE WILD
        BAR1     4    all  BAR1 WILD
    )")
        .inLineBets();
    add(WinStreak{.Spins = {0, 0, 10, 15, 25}, .Bets = {0, 0, 0, 10, 40}});
    add(FreeSpins{.TimesRising = "2 5 25", .AreForStreaks = true});
    presets(R"(
        LAUREL: 6 6 11 mega_win, SEVEN: 9 2 8 super_win, SHOE: 1 4 3 big_win, WATCH: 4 8 0 big_win
        3 WINS: 4 8 0 then 1 4 3 then 9 2 8 then 0 0 0
        5 WINS: 4 8 0 then 1 4 3 then 9 2 8 then 6 6 11 then 4 8 0
    )");
    tell("WILD", "The medal stands for any symbol on a line.");
    tell(
        "SHOE",
        "Every win starts a run: the reels turn again as long as they win, up to five times. Three wins in a row bring "
        "10 free spins, four bring 15 and 10 times your bet, five bring 25 and 40 times your bet.");
    tell("WATCH",
         "A win costs no free spin. The first one is paid twice, the next one in a row 5 times, and all that follow "
         "25 times.");
    returns(0.9300, 0x02be8b21817c0122);
}

namespace pyxa {
namespace {

struct StreakRun : Decision {
    int Wins = 0;  // in a row
    bool IsOver = false;
    int Spins = 0;     // free ones that it has won
    double Prize = 0;  // in bets

    void members(engine::Members& m) override { m("Wins", Wins)("IsOver", IsOver)("Spins", Spins)("Prize", Prize); }
};

class WinStreakRule : public Deciding<StreakRun> {
public:
    WinStreakRule(Rules& rules, const WinStreak& options) : Deciding(rules, options.Name), _options(options) {
        for (std::size_t i = 0; i < WinStreak::Longest; i++) rules.Tables.record(options.Spins[i], options.Bets[i]);
    }

    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels("")); }
    void join(Order& order) override {
        _freeSpins = &_rules.part("FreeSpins");
        order.at<&WinStreakRule::run>(Step::Board, *this);
    }
    std::string_view bonusGame() const override { return "respin"; }

private:
    void run(Spin& spin) {
        if (spin.isBaseGame()) {
            _wins = 0;
        } else if (_rules.isPlaying(*this)) {
            _rules.end(*this);
        } else {
            return;
        }
        // The last respin ends the run, whether it wins or not.
        const bool goesOn = spin.lineWin() > 0 && _wins < static_cast<int>(WinStreak::Longest);
        if (goesOn) {
            _wins++;
            _rules.begin(*this, _mode);
        }
        if (_wins == 0) return;
        StreakRun& streak = decide(spin);
        streak.Wins = _wins;
        streak.IsOver = !goesOn;
        if (!goesOn) finish(spin, streak);
    }

    void finish(Spin& spin, StreakRun& streak) {
        const auto award = static_cast<std::size_t>(_wins) - 1;
        streak.Prize = _options.Bets[award];
        if (streak.Prize > 0) spin.pay(Name, streak.Prize);
        streak.Spins = _options.Spins[award];
        if (streak.Spins > 0) _freeSpins->award(spin, streak.Spins);
    }

    const WinStreak _options;
    Part* _freeSpins = nullptr;
    std::size_t _mode = 0;
    int _wins = 0;
};

// The torches along the road, one for each win in a row. The last one flickers if the run has won something.
class WinStreakShow : public Show {
public:
    WinStreakShow(SlotGameController& game, const WinStreakRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        const StreakRun* streak = _rule.in(spin);
        if (!streak) co_return;
        if (!streak->IsOver) {
            game().Lights->upTo("torch", streak->Wins);
            game().play("meter_step");
            co_await seconds(streak->Wins == static_cast<int>(WinStreak::Longest) ? 1 : 0.25);
            co_return;
        }
        if (streak->Spins > 0) {
            game().Music->playFanfare("bonus_trigger");
            for (int i = 0; i < 6; i++) {
                game().Lights->only("torch", i % 2 == 0 ? streak->Wins : 0);
                co_await game().pause(0.25);
            }
        }
        if (streak->Prize > 0) {
            const std::int64_t won = inCoins(streak->Prize, spin.Bet);
            co_await game().PopUp->tell(won, {.Title = std::to_string(streak->Wins) + " WINS IN A ROW"});
            game().count(won);
        }
        game().Lights->upTo("torch", 0);
    }
    void breakOff() override { game().Lights->upTo("torch", 0); }

private:
    const WinStreakRule& _rule;
};

Part* WinStreak::make(Rules& rules) const {
    return new Shown<WinStreakRule, WinStreakShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
