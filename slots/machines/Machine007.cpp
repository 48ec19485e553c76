/*
 * Sets up a nine-line slot with an extra pay for four cells around the middle, which the line
 * table can't express. KitePays carries the pays as text, and its make() builds a KitePaysRule,
 * which reads them once and checks the cells when a spin is paid, together with a KitePaysShow,
 * which asks the same rule whether the last reel should be held back. The machine is described
 * twice, for bets below 10,000 and from there on, with different strips and kite pays.
 */
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// The four cells around the middle of the window make up a kite, and pay besides the lines.
struct KitePays {
    std::string_view Name = "KitePays";
    std::string_view Alike;  // "H2:150 M1:50", in bets
    // One pay for any blend of the listed symbols. The spaces part symbols here, while in Alike
    // they part whole pays.
    std::string_view Mixed;  // "H2 M1:30"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Nine lines of wind and string. Four kites around the middle of the window make up a big one.
MACHINE(Machine007, "Kite Maker's Diamond") {
    look({.Main = "#2a6ac0",
          .Accent = "#fff09a",
          .Buttons = "#e0503a",
          .InfoButton = "#3a9a5a",
          .Paper = "#f8faf2",
          .BackgroundMain = "#b0e0ff",
          .Symbols =
              "H1 kite color=#d8342c; H2 kite color=#2a6ad0; M1 kite color=#e8a81c; REEL kitereel; BOW bow; GULL "
              "gull; CLOUD cloud",
          .Music = "machine_music_meadow",
          .Tunes = "5"});
    oldTimer();
    symbols("H1 H2 M1 REEL BOW GULL CLOUD");
    reels(R"(
          2 | CLOUD:200 GULL:150 H1:60 CLOUD:200 BOW:120 H2:80 GULL:150 CLOUD:200 M1:104? REEL:110 CLOUD:200 BOW:120
              GULL:150 H2:80 CLOUD:200 M1:104? REEL:110 GULL:150
          4 | GULL:150 CLOUD:200 M1:104? BOW:120 H1:50 CLOUD:200 H1:50 GULL:150 REEL:110 CLOUD:200 M1:104? BOW:110
              M1:104? CLOUD:200 H2:80 GULL:140 H2:80 CLOUD:200
          5 | CLOUD:200 REEL:100 GULL:150 BOW:110 CLOUD:200 H1:50 GULL:150 CLOUD:200 H2:70 REEL:100 CLOUD:200 M1:94?
              GULL:140 BOW:110 CLOUD:200 M1:94? GULL:140 REEL:90
    )");
    lines(9, R"(
        H1     50   all  H1
        H2     20   all  H2
        M1     10   all  M1
        KITES  1    all  H1 H2 M1
        REEL   3    all  REEL
        BOW    2    all  BOW
        GULL   1    all  GULL
        CLOUD  0.4    all  CLOUD
    )");
    add(KitePays{.Alike = "H2:150 M1:50", .Mixed = "H2 M1:30"});
    add(BetSign{.Says = "Bet 10,000+ and Four Red Kites Pay 800 Bets"});
    // The middle reel needs two kites with one place between them: its stop 15 is a gull with blue
    // kites at 14 and 16, and its stop 5 a cloud with red ones at 4 and 6.
    presets(
        "BLUE KITE: 5 15 8 mega_win, YELLOW KITE: 8 11 11 mega_win, MIXED KITE: 5 11 11 mega_win, "
        "RED KITE AT 10000+: 2 5 5 mega_win, REEL: 9 8 1 big_win");
    tell("H2 M1",
         "Four kites around the middle of the window make up a big one: blue ones pay 150 times your bet, yellow ones "
         "50 times, both together 30 times.");
    tell("H1", "From bets of 10,000 on four red kites there pay 800 times your bet.");
    returns(0.9297, 0x79e2e1f5e70f0bed);

    // What follows holds for bets of 10,000 and more. Red kites around the middle gain a pay of
    // 800 there; in exchange yellow kites become rarer, from 104 to 75 on the first two reels and
    // from 94 to 68 on the last, and clouds a little more common. That keeps the return near that
    // of small bets, 0.9302 against 0.9297, so pays and strips have to change together.
    fromBet(10000);
    add(BetSign{.Says = "Four Red Kites Pay {0}", .Bets = 800});
    reels(R"(
          2 | CLOUD:210 GULL:150 H1:60 CLOUD:210 BOW:120 H2:80 GULL:150 CLOUD:210 M1:75? REEL:110 CLOUD:210 BOW:120
              GULL:150 H2:80 CLOUD:210 M1:75? REEL:110 GULL:150
          4 | GULL:150 CLOUD:210 M1:75? BOW:120 H1:50 CLOUD:210 H1:50 GULL:150 REEL:110 CLOUD:210 M1:75? BOW:110
              M1:75? CLOUD:210 H2:80 GULL:140 H2:80 CLOUD:210
          5 | CLOUD:210 REEL:100 GULL:150 BOW:110 CLOUD:210 H1:50 GULL:150 CLOUD:210 H2:70 REEL:100 CLOUD:210 M1:68?
              GULL:140 BOW:110 CLOUD:210 M1:68? GULL:140 REEL:90
    )");
    add(KitePays{.Alike = "H1:800 H2:150 M1:50", .Mixed = "H2 M1:30"});
    returns(0.9302, 0xb5e5e0cfa72422d7);
}

namespace pyxa {
namespace {

class KitePaysRule : public Part {
public:
    KitePaysRule(Rules& rules, const KitePays& options) : Part(rules, options.Name) {
        // Turns "H2:150" into a name, the symbols that fit and a factor. With "H2 M1:30" both
        // symbols stand before the colon and share one entry.
        const auto read = [&](std::string_view text) {
            const auto [symbols, pay] = divide(text, ':');
            _pays.push_back({std::string(symbols) + " kite", rules.Tables.symbols(symbols), realNumber(pay)});
        };
        for (std::string_view word : split(options.Alike)) read(word);
        // Comes after the single colours, because the first entry that fits wins. Four blue kites
        // fit the mixed entry too and would get 30 instead of 150 if it stood first.
        read(options.Mixed);
        rules.Tables.record(options.Alike, options.Mixed);
    }

    void join(Order& order) override { order.at<&KitePaysRule::pay>(Step::Pays, *this); }

    static constexpr std::size_t last = 2;
    // Whether the last reel alone decides on a great one.
    bool isNear(const Spin& spin) const {
        // Blue and yellow kites reach this, and red ones at high bets, but the mixed pay of 30
        // doesn't.
        constexpr double great = 50;  // bets
        const auto isOpen = [&](const Pay& pay) { return pay.factor >= great && fits(pay, spin, last); };
        return std::ranges::any_of(_pays, isOpen);
    }

private:
    struct Pay {
        std::string name;
        std::vector<Symbol> symbols;
        double factor;
    };

    // Whether so many reels, from the first one on, show what it takes.
    bool fits(const Pay& pay, const Spin& spin, std::size_t reels) const {
        // Cells on reels not yet counted are taken as fitting. With two reels, the left cell and
        // both cells of the middle reel are tested and the right one is left open.
        return std::ranges::all_of(_kite.Cells, [&](Cell cell) {
            return cell.Reel >= reels || spin.Reels[cell.Reel].symbols()[cell.Row]->isAnyOf(pay.symbols);
        });
    }
    void pay(Spin& spin) {
        const auto isWon = [&](const Pay& pay) { return fits(pay, spin, spin.Reels.size()); };
        const auto won = std::ranges::find_if(_pays, isWon);
        if (won == _pays.end()) return;
        Combo& combo = spin.addReelsCombo(_kite);
        combo.RuleName = won->name;
        combo.Factor = won->factor;
        // One bit for each of the four cells, since a kite pays only when complete.
        combo.Hits = 0b1111;
    }

    // Each cell is a reel and a row, from 0: top and bottom of the middle reel, then the middle
    // row of the left and the right reel.
    const SlotLine _kite{"Kite", {{1, 0}, {1, 2}, {0, 1}, {2, 1}}};
    std::vector<Pay> _pays;  // the best first
};

class KitePaysShow : public Show {
public:
    KitePaysShow(SlotGameController& game, const KitePaysRule& rule) : Show(game, rule), _rule(rule) {}

    // Asked for each reel, but only the last can be held back: before it, the kite isn't down to a
    // single open cell.
    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        return reel == KitePaysRule::last && _rule.isNear(spin);
    }

private:
    const KitePaysRule& _rule;
};

Part* KitePays::make(Rules& rules) const {
    return new Shown<KitePaysRule, KitePaysShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
