/*
 * Describes a five-reel machine whose coins follow different rules in each phase, and adds a small
 * part for the sound of wilds. The same coin symbol is set up separately for the base game, free
 * spins and respins, which decides whether it pays by itself or waits for COLLECT. Strip sets
 * match those rules by leaving symbols out or giving them weight 0. HeardWildsRule only resolves
 * the wild; HeardWildsShow looks for it among the winning combos once a spin settles.
 */
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// A wild that helps a line to win is heard besides the tune of the win.
struct HeardWilds {
    std::string_view Name = "HeardWilds";
    std::string_view Wild;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Fifty lines. The magnet pays all bottle caps in sight. Six of them start respins that go on until the yard is full:
// there it pays them again and again.
MACHINE(Machine123, "Magnet Yard Robots") {
    // Values with their weights, shared by four sets of coins below, so one change reaches them
    // all. The weights add up to 219320: a coin says GRAND 20 times in that, or once in 10966.
    constexpr std::string_view caps =
        "0.25:17000 0.5:30000 1:50000 1.5:40000 2:40000 3:30000 4:10000 5:1000 10:500 "
        "MINI:500 MINOR:200 MAJOR:100 GRAND:20";
    look({.Main = "#4a5a2a",
          .Accent = "#ffd24a",
          .Buttons = "#d8481e",
          .InfoButton = "#2a7aa8",
          .BackgroundMain = "#ffd09a",
          .FreeGameMain = "#90e0d0",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#1c2210; SCAT1 scatter; SCAT2 prize; SCAT3 spring",
          .Music = "machine_music_clockwork",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "PIC1 PIC2 5 10"});
    symbols("WILD PIC1 PIC2 PIC3 PIC4 K Q J TEN NINE SCAT1* SCAT2* SCAT3* COLLECT*");
    // COLLECT lies on the third reel only, at position 29, so no spin shows more than one there.
    // The first reel has no WILD.
    reels(R"(
         27 | TEN PIC3 NINE PIC2 K PIC1 TEN PIC4 NINE Q SCAT1 TEN PIC3 J TEN PIC2 NINE PIC3 Q PIC1 TEN PIC3 NINE PIC4
              Q NINE SCAT2 SCAT2 SCAT2 Q PIC2 K PIC3 Q SCAT2 SCAT2 NINE TEN PIC2 NINE PIC3 Q PIC1 TEN PIC2 Q PIC3 TEN
              NINE PIC1 PIC3 Q PIC2 TEN PIC4 Q PIC2 NINE SCAT1 J PIC3 K NINE PIC2
         60 | PIC4 NINE PIC1 J PIC2 J PIC1 WILD WILD K SCAT1 J PIC4 K PIC1 J PIC4 K PIC1 J PIC2 K PIC4 Q PIC2 PIC4 K
              SCAT2 SCAT2 SCAT2 K Q WILD Q PIC4 J SCAT1 TEN PIC3 NINE PIC2 J PIC4 PIC1 K PIC4 J SCAT2 SCAT2 K TEN
              WILD J PIC1 K PIC2 J PIC3 NINE WILD WILD WILD PIC4 TEN
         29 | TEN PIC4 K PIC2 J PIC3 NINE SCAT1 Q NINE PIC2 J PIC3 Q SCAT1 K Q PIC4 K NINE SCAT2 SCAT2 SCAT2 K PIC4
              TEN PIC3 Q J COLLECT K PIC1 TEN PIC3 Q SCAT2 SCAT2 NINE PIC2 K WILD WILD WILD NINE J PIC1 K PIC3 TEN
              PIC2 Q PIC4 J WILD WILD WILD TEN PIC1 K TEN PIC2 J NINE PIC3 Q TEN PIC1 K SCAT1 NINE PIC3 Q J PIC2 TEN
              PIC1 K PIC4 J PIC1 K NINE PIC4 Q PIC3 TEN WILD WILD WILD WILD
         44 | TEN PIC3 J PIC2 PIC4 TEN PIC3 Q PIC4 J PIC3 Q PIC2 K PIC4 J K SCAT1 NINE PIC4 J WILD WILD K Q PIC4 TEN
              SCAT2 SCAT2 J PIC2 K PIC1 J SCAT2 SCAT2 SCAT2 NINE PIC4 Q PIC2 TEN PIC3 WILD WILD WILD K PIC4 Q SCAT1
              NINE PIC1 Q PIC4 NINE PIC3 Q PIC4 TEN PIC1 NINE WILD WILD WILD
         26 | PIC1 K SCAT1 Q PIC3 J WILD TEN PIC4 K SCAT2 SCAT2 K PIC2 Q WILD K PIC2 J SCAT1 K PIC2 J PIC3 NINE SCAT2
              SCAT2 SCAT2 J PIC4 TEN PIC1 J SCAT1 Q PIC4 J PIC1 K PIC4 PIC2 Q PIC4 Q WILD WILD J PIC3 K PIC4 J WILD
              PIC1 K PIC4 PIC4 TEN PIC3 WILD WILD WILD J PIC1 K PIC2 NINE WILD
    )");
    // PIC1 takes the place of COLLECT on the third strip, as coins pay by themselves in free
    // spins. Reels four and five repeat the base strips, so a change to those reaches free spins
    // too.
    reels("free", R"(
          0 | TEN PIC3 NINE PIC2 K PIC1 TEN PIC4 NINE Q SCAT1 TEN PIC3 J TEN PIC2 NINE PIC3 Q PIC1 TEN PIC3 NINE PIC4
              Q NINE SCAT2 SCAT2 SCAT2 Q PIC2 K PIC3 Q PIC1 J PIC2 TEN PIC2 NINE PIC3 Q PIC1 TEN PIC2 Q PIC3 TEN NINE
              PIC1 PIC3 Q PIC2 TEN PIC4 Q PIC2 NINE SCAT1 J PIC3 K NINE PIC2
          0 | PIC4 NINE PIC1 J PIC2 J PIC1 WILD WILD K SCAT1 J PIC4 K PIC1 J PIC4 K PIC1 J PIC2 K PIC4 Q PIC2 PIC4 K
              SCAT2 SCAT2 J PIC1 Q WILD Q PIC4 J SCAT1 TEN PIC3 NINE PIC2 J PIC4 PIC1 K PIC4 J SCAT2 SCAT2 K TEN WILD
              J PIC1 K PIC2 J PIC3 NINE WILD WILD WILD PIC4 TEN
          0 | TEN PIC4 K PIC2 J PIC3 NINE SCAT1 Q NINE PIC2 J PIC3 Q SCAT1 K Q PIC4 K NINE SCAT2 SCAT2 SCAT2 K PIC4
              TEN PIC3 Q J PIC1 K PIC1 TEN PIC3 Q SCAT2 SCAT2 NINE PIC2 K WILD WILD WILD NINE J PIC1 K PIC3 TEN PIC2
              Q PIC4 J WILD WILD WILD TEN PIC1 K TEN PIC2 J NINE PIC3 Q TEN PIC1 K SCAT1 NINE PIC3 Q J PIC2 TEN PIC1
              K PIC4 J PIC1 K NINE PIC4 Q PIC3 TEN WILD WILD WILD WILD
          0 | = 4
          0 | = 5
    )");
    // One strip of weights for all five reels. COLLECT has weight 0 and can't come from here. The
    // rest add up to 122, so a cell shows SCAT2 40 times in 122, about one in three, and SCAT3 12
    // times.
    reels("respins", R"(
          0 | PIC1:7 SCAT2:40 K:7 PIC2:7 SCAT3:12 Q:7 PIC3:7 J:7 COLLECT:0 PIC4:7 TEN:7 WILD:7 NINE:7
          0 | = respins 1
          0 | = respins 1
          0 | = respins 1
          0 | = respins 1
    )");
    // The same symbols in the same order, but with SCAT3 at 0 and COLLECT at 10 of 120, once in
    // 12. A spring and a magnet therefore never come from the same strip.
    reels("magnet", R"(
          0 | PIC1:7 SCAT2:40 K:7 PIC2:7 SCAT3:0 Q:7 PIC3:7 J:7 COLLECT:10 PIC4:7 TEN:7 WILD:7 NINE:7
    )");
    lines(50, R"(
        run with WILD  5    4    3
        PIC1           2    1    0.2
        PIC2           2    0.8  0.1
        PIC3           1.5  0.5  0.1
        PIC4           1.5  0.5  0.1
        K              1    0.3  0.1
        Q              1    0.3  0.1
        J              1    0.2  0.1
        TEN            1    0.2  0.1
        NINE           1    0.2  0.1
    )")
        .in("base");
    // K to NINE pay half of the base table in each column; PIC1 for three still pays 0.2.
    lines(50, R"(
        run with WILD  5    4     3
        PIC1           1    0.6   0.2
        PIC2           1    0.5   0.1
        PIC3           1    0.4   0.1
        PIC4           1    0.4   0.1
        K              0.5  0.15  0.05
        Q              0.5  0.15  0.05
        J              0.5  0.1   0.05
        TEN            0.5  0.1   0.05
        NINE           0.5  0.1   0.05
    )")
        .in("free");
    anywhere(R"(
        any    5   4  3
        SCAT1  10  5  3
    )");
    add(Jackpots{.Tiers = "MINI 15, MINOR 20, MAJOR 200 0.0025, GRAND 500 0.001", .Announced = "MAJOR GRAND"});
    // Coins in the base game wait for COLLECT; those of the free spins below name no such symbol.
    add(ValuedCoins{.Coin = "SCAT2", .Values = caps, .In = "base", .Pays = true, .PaidBy = "COLLECT"});
    add(ValuedCoins{.Name = "FreeCoins", .Coin = "SCAT2", .Values = caps, .In = "FreeSpins", .Pays = true});
    // Without Pays, unlike the sets around it: caps held in respins bring nothing until the
    // collector lands, and a board that fills first ends unpaid. Springs do pay, at once.
    add(ValuedCoins{.Name = "RespinCoins", .Coin = "SCAT2", .Values = caps, .In = "Respins"});
    add(ValuedCoins{.Name = "Springs", .Coin = "SCAT3", .Values = caps, .In = "Respins", .Pays = true});
    // The names must match the two strip sets above: "respins" can't bring the collector, "magnet"
    // can.
    add(HoldAndRespin{.From = 6, .Reels = "respins", .OnOneEach = "magnet", .Collector = "COLLECT"});
    add(FreeSpins{.When = "any>=3 SCAT1", .Count = "3:9 4:12 5:15", .Reels = "free"});
    // Reel 1 is left out, as its strips hold no WILD.
    add(SpreadingWilds{.Wild = "WILD", .Reels = "2 3 4 5", .IsWholeOnly = true});
    add(HeardWilds{.Wild = "WILD"});
    add(Tips{.Says = R"(
        A MAGNET PAYS ALL BOTTLE CAPS IN SIGHT
        SIX BOTTLE CAPS START RESPINS
        IN FREE SPINS BOTTLE CAPS NEED NO MAGNET
    )"});
    add(Greeting{.Symbols = "SCAT2 COLLECT WILD", .IsBeforeMusic = true});
    // Stops count from 0. Collect shows two coins on the second reel and three on the fourth
    // beside the magnet: five, one too few for respins. Collect+Respin shows twelve.
    presets(R"(
        FGx5: 10 10 7 17 2, FGx4: 10 10 7 17 0, FGx3: 10 16 7 12 2, Respin x6: 0 28 10 35 15,
        Respin x15: 27 28 21 35 26, Respin x6+Win: 12 32 5 35 26, FG+Respin: 10 28 7 35 2,
        FG+Respin+Win: 9 9 6 35 26, Collect: 0 27 29 35 15, Collect+Respin: 27 28 29 35 26,
        Collect+FG: 27 10 29 17 2, PIC1x5: 5 2 31 59 1, PIC1x4: 5 2 31 59 4, PIC1x3: 5 2 31 4 4, PIC2x5: 3 56 4 4 22,
        PIC2x4: 3 4 3 3 19, PIC2x3: 3 4 3 25 19, PIC3x5: 1 57 33 6 47, PIC3x4: 1 57 33 6 29, PIC3x3: 1 57 33 51 29,
        PIC4x5: 7 12 1 8 29, PIC4x4: 7 12 1 8 63, PIC4x3: 7 12 1 35 63, Kx5: 4 13 2 13 20, Kx4: 4 13 2 13 4,
        Kx3: 4 13 2 6 4, Qx5: 10 22 9 6 4, Qx4: 10 22 9 6 12, Qx3: 10 22 9 25 12, Jx5: 13 15 11 9 4,
        Jx4: 13 15 11 9 12, Jx3: 13 15 11 25 12, TENx5: 14 38 25 6 7, TENx4: 14 38 25 6 13, TENx3: 14 38 25 19 13,
        NINEx5: 2 1 6 18 24, NINEx4: 2 1 6 18 29, NINEx3: 2 1 6 31 29
    )");
    // These stops belong to the "free" strips. The first three differ from the base ones, so
    // PIC2x5 needs 2 55 3 3 21 here and 3 56 4 4 22 there.
    presets("free", R"(
        FGx5: 10 10 7 17 2, FGx4: 10 10 7 17 0, FGx3: 10 10 7 12 0, Respin x6: 0 0 21 35 15,
        Respin x6+Win: 12 37 25 35 26, FG+Respin: 10 10 7 35 26, FG+Respin+Win: 11 9 13 35 26, PIC1x5: 5 2 31 59 1,
        PIC1x4: 5 2 31 59 4, PIC1x3: 5 2 31 4 4, PIC2x5: 2 55 3 3 21, PIC2x4: 2 55 3 3 33, PIC2x3: 2 55 3 55 33,
        PIC3x5: 0 37 5 5 46, PIC3x4: 0 37 5 5 29, PIC3x3: 0 37 5 51 29, PIC4x5: 7 12 1 8 29, PIC4x4: 7 12 1 8 63,
        PIC4x3: 7 12 1 38 63, Kx5: 4 13 2 13 20, Kx4: 4 13 2 13 4, Kx3: 4 13 2 48 4, Qx5: 9 23 71 52 41,
        Qx4: 9 23 71 52 54, Qx3: 9 23 71 59 54, Jx5: 13 15 11 9 4, Jx4: 13 15 11 9 13, Jx3: 13 15 11 25 13,
        TENx5: 14 38 25 1 7, TENx4: 14 38 25 1 13, TENx3: 14 38 25 30 13, NINEx5: 2 1 6 18 23, NINEx4: 2 1 6 18 29,
        NINEx3: 2 1 6 31 29
    )");
    tell("WILD", "Stands for any symbol but the special ones.");
    // Repeats the SCAT1 table and the Count of the free spins, and must change with them.
    tell("SCAT1",
         "Three, four or five of them, wherever they land, pay 3, 5 or 10 times your bet and win 9, 12 or 15 free "
         "spins, in which all bottle caps pay, but lines pay less.");
    tell("COLLECT", "Pays every bottle cap in sight, some a jackpot. In free spins they need no magnet.");
    tell("SCAT2",
         "Six or more pay at once and start respins. Caps stay there until a magnet lands: it pays them all and frees "
         "their cells. A full board ends the respins, unpaid.");
    tell("SCAT3", "Lands in respins, pays at once, and hops away.");
    returns(0.9357, 0x8845b15cb0e968a4);
}

namespace pyxa {
namespace {

class HeardWildsRule : public Part {
public:
    HeardWildsRule(Rules& rules, const HeardWilds& options)
        : Part(rules, options.Name), Wild(rules.Tables.symbol(options.Wild)) {}

    const Symbol Wild;

    // Takes no step in the spin, so it can't change what is won. The part exists to hand the wild
    // to its show.
    void join(Order&) override {}
};

class HeardWildsShow : public Show {
public:
    HeardWildsShow(SlotGameController& game, const HeardWildsRule& rule) : Show(game, rule), _rule(rule) {}

    Routine settle(const Spin& spin) override {
        // Combos without a factor pay nothing and don't count, and neither does a wild that is in
        // sight but outside the win.
        const auto hasWild = [&](const Combo& win) { return win.Factor > 0 && spin.countInWin(_rule.Wild, win) > 0; };
        // Asks whether there is one such win, not how many, so the sound plays once even if
        // several lines use a wild.
        if (std::ranges::any_of(spin.reelsCombos(), hasWild)) game().play("wild_in_win");
        co_return;
    }

private:
    const HeardWildsRule& _rule;
};

// Joins the rule and its show into one part, here at the end because both must be defined first.
Part* HeardWilds::make(Rules& rules) const {
    return new Shown<HeardWildsRule, HeardWildsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
