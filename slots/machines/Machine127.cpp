/*
 * Sets up a slot machine of 50 lines with held coins, respins and free spins, and adds two parts
 * of its own. One pays for scatters on the board of the respins: its rule adds a payment under the
 * part's name, and its show finds it by that name and lights the cells. The other leaves the wins
 * alone: its rule merely tells whether a spin is a free one, and its show makes the first of these
 * turn longer with the controls locked. That show alters settings that later spins share, so what
 * it adds must be taken back exactly once.
 */
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ParticlesView.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/LitCells.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Scatters pay on the board of the respins, too, though they win no free spins there.
struct BoardScatters {
    // The payment is booked under this name, and the show looks it up by the same one.
    std::string_view Name = "BoardScatters";
    std::string_view Symbol;
    // So many cells or more pay the same sum: five scatters win no more than three.
    int From = 3;
    double Pays = 0;  // bets

    Part* make(Rules& rules) const;
};

// The first of the free spins burns: its reels turn longer, in flames, and nobody can stop them.
struct BurningSpin {
    std::string_view Name = "BurningSpin";
    std::string_view Spins;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// 50 lines over five reels. Six coins are held while every other cell spins again, and each new coin makes the others
// pay at once. What coins are worth is only seen then, and the more there are, the better the next ones.
MACHINE(Machine127, "Cinderscale Smithy") {
    look({.Main = "#4a1a14",
          .Accent = "#ffb03a",
          .Buttons = "#e0481a",
          .InfoButton = "#2a7a8a",
          .BackgroundMain = "#ff9a5a",
          .FreeGameMain = "#70c0ff",
          .Symbols = "* ink=#240a0a; Bonus prize",
          .Music = "machine_music_fiesta",
          .FreeGameMusic = "free_spins_music_night",
          .LinesComeLater = true});
    symbols("WILD PICa PICb PICc PICd PICe A K Q J Scatter Bonus*");
    // Scatters lie on the second, third and fourth strip alone, and the first has no WILD either.
    // The free strips below keep to this too.
    reels(R"(
          6 | PICd J PICc A Q Bonus Bonus Bonus PICe PICb A Q PICd J Q PICe PICe Q PICc J A A Q PICd K J PICb A PICd
              Bonus Bonus J Q PICb J PICd Q J PICb A PICd Q J PICa Bonus Bonus PICb Q PICc J PICb A A K PICd PICe J PICb
              A PICd J A PICa J Q Q J
         34 | PICb PICe WILD WILD WILD K PICa PICc PICe PICe K PICb PICa PICa K PICc Q WILD WILD PICe PICb A K PICc PICe
              Bonus Bonus Bonus PICb PICe PICc J K PICa Scatter PICe PICa A PICc K PICe Q PICd J PICc Scatter PICb PICa
              PICe PICc K Bonus Bonus PICe Q PICc K WILD Q PICa PICe K Scatter J PICd K K
         84 | K PICd A PICb Bonus Bonus K PICa PICe Scatter A PICd K K PICe PICe PICc PICb Q PICd J Q PICc K PICd
              Scatter PICc K PICb Bonus Bonus PICc PICe PICa Scatter PICc K Scatter A PICe A PICe WILD WILD K PICc PICb
              K PICc PICe Bonus Bonus A PICb PICe PICc Scatter PICa PICd PICe PICb K Scatter PICe K PICd Q Bonus Bonus A
              K PICa PICe Scatter A PICd K PICa WILD PICe PICc PICb A WILD WILD WILD PICc K PICd PICe PICc K PICb J
              Scatter PICc PICe PICa Q PICc K PICd A PICe WILD WILD WILD WILD K PICc PICb K PICc PICe Bonus Bonus A PICb
              PICe PICc J Scatter PICd PICe PICb K Scatter J PICe A PICb
         57 | PICc J WILD Q PICd J Q PICd PICc Bonus Bonus PICd A PICb A PICe PICe Q Scatter PICc A PICb Q Q PICc J A
              Scatter PICc PICe K Scatter J PICc K PICb PICe PICd A PICc PICe Bonus Bonus Q PICb K J Scatter A PICe PICd
              Q Scatter K PICc J PICb Scatter K PICc PICa A Q PICd PICc J WILD WILD WILD K Q PICd PICc A K PICd A PICb
              PICe Bonus Bonus Bonus J PICc A PICb Q PICd WILD WILD WILD A PICc PICe K Scatter J PICc K PICb PICe PICd A
              PICc PICe Bonus Bonus Q PICb Scatter J PICa A WILD PICd Q PICa K PICc J Scatter A K PICc PICd A Scatter
              PICd PICc A K
         96 | PICe PICe WILD WILD Q PICd J Bonus Bonus PICe Q A PICb Q PICc PICe PICd Q PICc PICe PICb Q PICc J PICe A J
              PICb K PICd Bonus Bonus PICc PICe PICa Q PICd A Bonus Bonus J PICb PICe Q PICc K PICa PICe PICd Q PICb
              PICe PICc K PICe PICa PICe Q PICb K J PICd A Q PICa PICe A J PICd A K PICb Q PICa PICe PICc K PICa PICe J
              PICc A PICd Q A PICe PICe WILD WILD WILD WILD A PICc J PICe Bonus Bonus Bonus Q PICc PICe PICd Q PICc PICe
              PICb K PICd J PICe A J PICb K PICd A K PICc PICe PICa Q PICd A Bonus Bonus J PICb PICe Q PICc K PICa PICe
              PICd Q PICb A PICe K Q PICa PICe Q PICb PICe J PICd A Q PICa PICe PICe J PICd A PICe PICb Q PICa PICe PICc
              PICe
    )");
    // Runs of wilds are far longer here than on the base strips, which have four in a row at most.
    reels("free", R"(
          6 | PICd J PICc A Q Q PICb J PICe PICb A Q PICb J Q PICe PICe Q PICb J A A Q PICb J J PICb A PICd Bonus Bonus
              Bonus Q PICb J PICd Q PICb J PICb PICd Q J PICa Q Q J Q PICc J Q PICb J K PICd PICe J PICb A Bonus Bonus
              Bonus PICa J Q PICc J
         34 | PICb PICe K PICb PICb Q PICe PICe Q PICb J A A Q WILD WILD WILD PICc PICb PICb A PICe PICb PICe PICb Q
              WILD WILD WILD WILD WILD WILD WILD WILD PICe PICa PICb Q PICd PICb PICe Q PICd J Bonus Bonus Bonus PICa
              PICe PICc Q Scatter J PICb PICe K WILD WILD WILD PICe Q PICb Q PICc J PICc J
         17 | K PICd Scatter PICb PICe PICa PICb Q WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD J PICc
              PICc K PICd Scatter PICc K Bonus Bonus A PICc PICe PICa Scatter PICc PICb Scatter A PICe WILD WILD WILD
              WILD K PICc Scatter K PICc PICc PICc WILD WILD WILD WILD WILD WILD A PICe PICe PICb K Scatter PICe K PICd
              Q
         57 | PICc J WILD Q A J Scatter PICd PICc PICc PICe PICd Scatter PICb WILD WILD WILD WILD WILD WILD WILD WILD
              WILD PICe PICc J A Scatter PICc PICe K Scatter J WILD WILD WILD WILD WILD WILD PICc Bonus Bonus Bonus Q
              PICb K J Scatter A PICe WILD WILD WILD K PICc J PICe Scatter K PICc PICa A Scatter PICd WILD WILD WILD
         29 | A PICe Q PICb J WILD WILD WILD WILD Bonus Bonus Bonus PICb PICe PICb Q PICc J PICe Q PICb Q PICb PICe PICb
              Q PICc J PICb Q Bonus Bonus Bonus PICe Q PICb Q PICb J WILD WILD WILD WILD WILD WILD WILD WILD PICc J PICe
              Q PICb Q Q PICc PICe WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD
    )");
    lines(50, R"(
        run with WILD  5    4     3    2
        PICa           5    1     0.2  0.04
        PICb           4    0.8   0.1  -
        PICc           3    0.5   0.1  -
        PICd           3    0.5   0.1  -
        PICe           2    0.4   0.1  -
        A              1.5  0.16  0.1  -
        K              1.5  0.16  0.1  -
        Q              1    0.16  0.1  -
        J              1    0.16  0.1  -
    )")
        .onOtherLines();
    // BoardScatters below repeats the 3 and the 2 of this table for the board of the respins, so a
    // change here belongs there too.
    anywhere(R"(
        any      3
        Scatter  2
    )");
    add(Jackpots{.Tiers = "MINI 12, MAJOR 20, MAXI 100, MEGA 400, GRAND 830 0.0025", .Announced = "GRAND"});
    // Each row of Later gives the twelve values new weights, in the order of Values. All these
    // lists add up to 100000, so a weight reads as a share: MINI has 5000, or 5 percent, at first,
    // and 25000, or a quarter, in the row of 13. MAXI has no weight before the row of 10, and MEGA
    // none before that of 13. A value added to Values needs a weight at the same place in each
    // row.
    add(ValuedCoins{
        .Coin = "Bonus",
        .Values = "1:36921 1.4:40479 2:5000 2.4:5000 3:5000 5:1000 9:1000 MINI:5000 18:100 MAJOR:500 MAXI:0 MEGA:0",
        .Later = "7: 42000 30000 5000 5000 5000 1000 3000 5000 2000 2000 0 0, 10: 33100 1000 1000 5000 5000 15000 "
                 "10000 20000 0 5000 4900 0, 13: 1000 1000 1000 1000 1000 1000 1000 25000 0 25000 23000 20000",
        .In = "Respins"});
    // GRAND isn't among the values of the coins above; a full board wins it.
    add(HoldAndRespin{.From = 6,
                      .Chance = "0 in 10, 5 in 40, 5 in 40, 3 in 40, 11 in 40, 7 in 40, 6 in 40, 1 in 40, 2 in 40",
                      .LastCell = "20 in 2480",
                      .FreeReels = "free",
                      .PaysLandings = true,
                      .FullWins = "GRAND"});
    add(BoardScatters{.Symbol = "Scatter", .Pays = 2});
    add(FreeSpins{.When = "any>=3 Scatter", .Count = "9", .Reels = "free", .AwaitsPress = true});
    // Has to be the name under which the free spins are known as a part, since the rule looks them
    // up by it.
    add(BurningSpin{.Spins = "FreeSpins"});
    add(WelcomeSpins{.Stops = "6: 29 32 67 8 9"});
    add(Tips{.Says = R"(
        SIX COINS START RESPINS, AND EACH NEW ONE MAKES THOSE BEFORE IT PAY
        THREE ANVILS WIN FREE SPINS
        A FULL BOARD WINS THE GRAND
    )",
             .InFeatures = R"(
        FreeSpins: TALL STACKS OF WILDS ROLL OVER THE REELS
        Respins: EVERY NEW COIN MAKES ALL COINS BEFORE IT PAY, SO THE LAST ONE PAYS NOTHING
        Respins: THE MORE COINS LIE THERE, THE BETTER THE NEXT ONE
        Respins: A FULL BOARD WINS THE GRAND
    )",
             .LastCell = "ONE MORE COIN WINS THE GRAND"});
    add(Greeting{});
    // Stops count from 0: in the one for the free game, 34, 9 and 18 are the Scatters of the three
    // middle reels. The last one brings Bonus coins in spite of its name. With each stop in the
    // middle of three rows it shows three on the second reel, two on the fourth and one on the
    // fifth, the six that start respins.
    presets(R"(
        No win: 0 0 0 0 0 no_win, Small win: 9 1 0 2 1 small_win, Medium win: 16 2 9 2 1 medium_win,
        Big win: 27 3 27 67 88 big_win, Super win: 42 3 32 67 87 super_win, Mega win: 42 4 43 67 88 mega_win,
        Mega win1: 42 4 43 67 88 scripted_win, Mega win2: 9 3 42 68 88 scripted_win,
        Mega win3: 26 3 42 67 87 scripted_win, FREE GAME: 3 34 9 18 5 free_game, SCATx6: 9 26 16 41 9 mini_game
    )");
    tell("WILD", "Stands for any symbol but the special ones.");
    tell("Bonus",
         "Six or more are held, and every other cell spins again: three times, and three times anew after each new "
         "coin. Whenever one lands, all those before it pay, so the last one pays nothing. If none lands, all pay "
         "once. Some are jackpots, and a full board wins the GRAND.");
    tell("Scatter",
         "Three of them, wherever they land, pay 2 times your bet and win 9 free spins. In respins they only pay.");
    returns(0.9226, 0x04932da05174f2ca);

    forOthers(1);
    reels(R"(
          6 | PICd:10 J:10 PICc:10 A:10 Q:10 Bonus:10 Bonus:20 Bonus:10 PICe:10 PICb:10 A:10 Q:10 PICd:10 J:10 Q:10
              PICe:10 PICe:10 Q:10 PICc:10 J:10 A:10 A:10 Q:10 PICd:10 K:10 J:10 PICb:10 A:10 PICd:10 Bonus:15 Bonus:10
              J:10 Q:10 PICb:10 J:10 PICd:10 Q:10 J:10 PICb:10 A:10 PICd:10 Q:10 J:10 PICa:15 Bonus:10 Bonus:15 PICb:10
              Q:10 PICc:10 J:10 PICb:10 A:10 A:10 K:10 PICd:10 PICe:10 J:10 PICb:10 A:10 PICd:10 J:10 A:10 PICa:15 J:10
              Q:10 Q:10 J:10
         34 | PICb:10 PICe:10 WILD:10 WILD:20 WILD:10 K:10 PICa:15 PICc:10 PICe:10 PICe:10 K:10 PICb:10 PICa:15 PICa:12
              K:10 PICc:10 Q:10 WILD:15 WILD:10 PICe:10 PICb:10 A:10 K:10 PICc:10 PICe:10 Bonus:10 Bonus:20 Bonus:10
              PICb:10 PICe:10 PICc:10 J:10 K:10 PICa:12 Scatter:15 PICe:10 PICa:10 A:10 PICc:10 K:10 PICe:10 Q:10
              PICd:10 J:10 PICc:10 Scatter:15 PICb:10 PICa:10 PICe:10 PICc:10 K:10 Bonus:15 Bonus:10 PICe:10 Q:10
              PICc:10 K:10 WILD:20 Q:10 PICa:15 PICe:10 K:10 Scatter:15 J:10 PICd:10 K:10 K:10
         84 | K:10 PICd:10 A:10 PICb:10 Bonus:10 Bonus:15 K:10 PICa:10 PICe:10 Scatter:10 A:10 PICd:10 K:10 K:10 PICe:10
              PICe:10 PICc:10 PICb:10 Q:10 PICd:10 J:10 Q:10 PICc:10 K:10 PICd:10 Scatter:10 PICc:10 K:10 PICb:10
              Bonus:10 Bonus:10 PICc:10 PICe:10 PICa:10 Scatter:15 PICc:10 K:10 Scatter:15 A:10 PICe:10 A:10 PICe:10
              WILD:10 WILD:10 K:10 PICc:10 PICb:10 K:10 PICc:10 PICe:10 Bonus:15 Bonus:10 A:10 PICb:10 PICe:10 PICc:10
              Scatter:10 PICa:15 PICd:10 PICe:10 PICb:10 K:10 Scatter:10 PICe:10 K:10 PICd:10 Q:10 Bonus:10 Bonus:10
              A:10 K:10 PICa:15 PICe:10 Scatter:10 A:10 PICd:10 K:10 PICa:10 WILD:10 PICe:10 PICc:10 PICb:10 A:10
              WILD:10 WILD:20 WILD:10 PICc:10 K:10 PICd:10 PICe:10 PICc:10 K:10 PICb:10 J:10 Scatter:15 PICc:10 PICe:10
              PICa:10 Q:10 PICc:10 K:10 PICd:10 A:10 PICe:10 WILD:15 WILD:10 WILD:10 WILD:20 K:10 PICc:10 PICb:10 K:10
              PICc:10 PICe:10 Bonus:12 Bonus:10 A:10 PICb:10 PICe:10 PICc:10 J:10 Scatter:15 PICd:10 PICe:10 PICb:10
              K:20 Scatter:10 J:10 PICe:10 A:10 PICb:10
         57 | PICc:10 J:10 WILD:15 Q:10 PICd:10 J:10 Q:10 PICd:10 PICc:10 Bonus:12 Bonus:10 PICd:10 A:10 PICb:10 A:10
              PICe:10 PICe:10 Q:10 Scatter:15 PICc:10 A:10 PICb:10 Q:10 Q:10 PICc:10 J:10 A:10 Scatter:12 PICc:10
              PICe:10 K:10 Scatter:10 J:10 PICc:10 K:10 PICb:10 PICe:10 PICd:10 A:10 PICc:10 PICe:10 Bonus:12 Bonus:10
              Q:10 PICb:10 K:10 J:10 Scatter:12 A:10 PICe:10 PICd:10 Q:10 Scatter:10 K:10 PICc:10 J:10 PICb:10
              Scatter:10 K:10 PICc:10 PICa:20 A:10 Q:10 PICd:10 PICc:10 J:10 WILD:10 WILD:10 WILD:10 K:10 Q:10 PICd:10
              PICc:10 A:10 K:10 PICd:10 A:10 PICb:10 PICe:10 Bonus:10 Bonus:12 Bonus:10 J:10 PICc:10 A:10 PICb:10 Q:10
              PICd:10 WILD:10 WILD:10 WILD:10 A:10 PICc:10 PICe:10 K:10 Scatter:10 J:10 PICc:10 K:10 PICb:10 PICe:10
              PICd:10 A:10 PICc:10 PICe:10 Bonus:10 Bonus:10 Q:10 PICb:10 Scatter:10 J:10 PICa:10 A:10 WILD:10 PICd:10
              Q:10 PICa:10 K:10 PICc:10 J:10 Scatter:10 A:10 K:10 PICc:10 PICd:10 A:10 Scatter:10 PICd:10 PICc:10 A:10
              K:10
         96 | PICe:10 PICe:10 WILD:10 WILD:10 Q:10 PICd:10 J:10 Bonus:10 Bonus:10 PICe:10 Q:10 A:10 PICb:10 Q:10 PICc:10
              PICe:10 PICd:10 Q:10 PICc:10 PICe:10 PICb:10 Q:10 PICc:10 J:10 PICe:10 A:10 J:10 PICb:10 K:10 PICd:10
              Bonus:15 Bonus:10 PICc:10 PICe:10 PICa:10 Q:10 PICd:10 A:10 Bonus:10 Bonus:10 J:10 PICb:10 PICe:10 Q:10
              PICc:10 K:10 PICa:10 PICe:10 PICd:10 Q:10 PICb:10 PICe:10 PICc:10 K:10 PICe:10 PICa:10 PICe:10 Q:10
              PICb:10 K:10 J:10 PICd:10 A:10 Q:10 PICa:10 PICe:10 A:10 J:10 PICd:10 A:10 K:10 PICb:10 Q:10 PICa:10
              PICe:10 PICc:10 K:10 PICa:10 PICe:10 J:10 PICc:10 A:10 PICd:10 Q:10 A:10 PICe:10 PICe:10 WILD:10 WILD:10
              WILD:20 WILD:10 A:10 PICc:10 J:10 PICe:10 Bonus:10 Bonus:15 Bonus:10 Q:10 PICc:10 PICe:10 PICd:10 Q:10
              PICc:10 PICe:10 PICb:10 K:10 PICd:10 J:10 PICe:10 A:10 J:10 PICb:10 K:10 PICd:10 A:10 K:10 PICc:10 PICe:10
              PICa:10 Q:10 PICd:10 A:10 Bonus:15 Bonus:10 J:10 PICb:10 PICe:10 Q:10 PICc:10 K:10 PICa:10 PICe:10 PICd:10
              Q:10 PICb:10 A:10 PICe:10 K:10 Q:10 PICa:10 PICe:10 Q:10 PICb:10 PICe:10 J:10 PICd:10 A:10 Q:10 PICa:10
              PICe:10 PICe:10 J:10 PICd:10 A:10 PICe:10 PICb:10 Q:10 PICa:10 PICe:10 PICc:10 PICe:10
    )");
    returns(1.2538, 0x79b534954bdb4c7c);
}

namespace pyxa {
namespace {

// Pays once for the scatters that lie on the board after a respin. It carries nothing over from
// spin to spin; what it needs is in the spin and the options.
class BoardScattersRule : public Part {
public:
    BoardScattersRule(Rules& rules, const BoardScatters& options)
        : Part(rules, options.Name),
          _symbol(rules.Tables.symbol(options.Symbol)),
          _from(options.From),
          _pays(options.Pays) {
        rules.Tables.record(options.Symbol, options.From, options.Pays);
    }

    void join(Order& order) override {
        // The pointer is null until now, and pay uses it without asking, so join has to come
        // first.
        _respins = &_rules.part<HoldAndRespinRule>("Respins");
        order.at<&BoardScattersRule::pay>(Step::Pays, *this);
    }

    // Looks at the first symbol alone, which is enough where a reel is a single cell of the board.
    // On a usual spin it would miss what lies further down, so both callers make sure first that
    // it is a respin.
    bool isOn(const SpunReel& cell) const { return cell.symbols()[0]->is(_symbol); }

private:
    void pay(Spin& spin) {
        // Usual spins have their scatters paid by the machine's own table; without this line they
        // could be paid here as well.
        if (!_respins->isPlayed(spin)) return;
        const auto isThere = [this](const SpunReel& cell) { return isOn(cell); };
        // With From at 3, two cells give nothing, while three and seven both give a single payment
        // of 2 bets.
        if (std::ranges::count_if(spin.Reels, isThere) >= _from) spin.pay(Name, _pays);
    }

    const Symbol _symbol;
    const int _from;
    const double _pays;
    const HoldAndRespinRule* _respins = nullptr;
};

// Their cells are lit as they pay, or nobody would know where these coins come from.
class BoardScattersShow : public Show {
public:
    BoardScattersShow(SlotGameController& game, const BoardScattersRule& rule)
        : Show(game, rule), _rule(rule), _lit(game) {}

    // The combo is there only if pay has added it, so a spin without one ends at once, and the
    // show needn't know the rule's conditions.
    Routine collect(const Spin& spin) override {
        const Combo* paid = spin.getCombo(_rule.Name);
        if (!paid) co_return;
        LitCells::Texts cells;
        for (std::size_t cell = 0; cell < spin.Reels.size(); cell++) {
            // Lights each cell that pay has counted, also those beyond the third.
            if (_rule.isOn(spin.Reels[cell])) cells[cell] = "";
        }
        _lit.light(cells);
        game().Music->playTune(paid->Factor);
        game().count(spin.worth(*paid));
        // Light, tune and counting start together, and the pause gives them time before the cells
        // go dark.
        co_await game().pause(1.5);
        _lit.clear();
    }
    // A routine that is cut short doesn't reach its own clear, so the cells are put out here.
    void breakOff() override { _lit.clear(); }

private:
    const BoardScattersRule& _rule;
    LitCells _lit;
};

Part* BoardScatters::make(Rules& rules) const {
    return new Shown<BoardScattersRule, BoardScattersShow>(rules, *this);
}

// --- The burning spin -----------------------------------------------------------------------------------------------

class BurningSpinRule : public Part {
public:
    // Keeps a view and not a copy of the name, so the text has to outlive the rule, as the
    // machine's literal does.
    BurningSpinRule(Rules& rules, const BurningSpin& options) : Part(rules, options.Name), _spins(options.Spins) {}

    // Only the last mode of the spin counts. When another one lies on top of the free spins, the
    // answer is no and nothing burns.
    bool isFreeSpin(const Spin& spin) const { return spin.Modes.back().Part == _rules.part(_spins).Number; }
    // Takes no step in the course of a spin, so nothing that is drawn or paid depends on this
    // part.
    void join(Order&) override {}

private:
    const std::string_view _spins;
};

// Keeps two facts apart: whether the fire burns now, and whether this series has had its burning
// spin. The first free spin sets both, the first reel to land clears _burns, and _hasBurnt stays
// until the next base spin, so the second free spin turns as usual.
class BurningSpinShow : public Show {
public:
    BurningSpinShow(SlotGameController& game, const BurningSpinRule& rule) : Show(game, rule), _rule(rule) {
        // Light and flames hang under one object, so they appear and disappear together.
        SceneObject& fire = Skin::addObject(game.object(), "Fire", {}, {1280, 720});
        fire.add<Canvas>(50);
        const Rect reels = MachineArt::of(game.Look.Art).Window;
        SceneObject& light = Skin::addObject(fire, "Light", reels.center(), {reels.width, reels.height});
        light.add<Panel>().color = Color::hex(0xff5a10, 0.3F);
        light.add<AnimationMachine>("Idle: flicker 0.8 loop");
        SceneObject& flames = Skin::addObject(fire, "Flames", {reels.center().x, reels.y}, {reels.width, 30});
        flames.add<ParticlesView>();
        _flames = flames.add<Particles>(ParticleEffect{.picture = "Machine127/flame",
                                                       .rate = 150,
                                                       .life = {0.5F, 0.9F},
                                                       .speed = {260, 560},
                                                       .spread = 6,
                                                       .size = {130, 230},
                                                       .growth = 0.5F,
                                                       .colors = {Color::hex(0xc86a18), Color::hex(0xb84810)},
                                                       .fade = {1, 0.3F, 0.2F, 0},
                                                       .isAdditive = true,
                                                       .fillsArea = true});
        _fire = fire.add<GameWidget>();
        fire.setActive(false);
    }

    Routine begin(const Spin& spin) override {
        // A base spin lies between two series, so the next one may burn again.
        if (spin.isBaseGame()) _hasBurnt = false;
        // The order of the two tests matters, as exchange runs only for a free spin. The first one
        // finds false, sets true and goes on; the second finds true and stops here. The other way
        // round, a base spin would use up the fire.
        if (!_rule.isFreeSpin(spin) || std::exchange(_hasBurnt, true)) co_return;
        burn(true);
        game().play("flames");
        // Comes after burn, which makes the object that holds the flames appear.
        _flames->play();
    }
    void land(const Spin&, SlotReelController&) override { breakOff(); }  // the first one puts it out
    void breakOff() override {
        // Each reel that lands gets here, but only the first finds the fire burning. Without the
        // test five reels would take off 5 * 3 = 15 where 3 was added, and the spins would grow
        // shorter from series to series.
        if (_burns) burn(false);
    }

private:
    // Turns everything about the fire on or off at once: long spins, locked controls and pictures.
    // Calls with true and false have to alternate, which _hasBurnt in begin and _burns in breakOff
    // see to.
    void burn(bool burns) {
        constexpr float longer = 3;
        // The profiles belong to the game's reels and serve later spins too, so the same amount
        // has to come off again: a duration of 2 goes to 5 and back to 2.
        for (auto& profile : game().BaseReels->SpinProfiles) profile.SpinningDuration += burns ? longer : -longer;
        // Unlocks only when the fire goes out, so a burning spin that ended without breakOff would
        // leave the controls locked.
        game().lockInteraction(burns);
        // Set before the early return below, or breakOff wouldn't know that there is a fire to put
        // out.
        _burns = burns;
        if (burns) return _fire->appear();
        _flames->stop();
        _fire->disappear();
    }

    const BurningSpinRule& _rule;
    Ref<GameWidget> _fire;
    Ref<Particles> _flames;
    bool _burns = false, _hasBurnt = false;
};

Part* BurningSpin::make(Rules& rules) const {
    return new Shown<BurningSpinRule, BurningSpinShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
