/*
 * Sets up a one-line game with two features that are triggered by different marked symbols: those
 * ending in W turn a prize wheel, and BONUS starts free spins. The wheel is added twice, once for
 * paid spins and once for free spins, with the same wedges but easier terms in the latter. A
 * second set of strips, with its own presets and return, follows after forOthers.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens, on some of which a top spins. Three such tops in sight turn the wheel of the shop, three large
// ones bring free spins, in which two tops are enough.
MACHINE(Machine179, "Spinning Top Shop") {
    look({.Main = "#4a2088",
          .Accent = "#fff0a0",
          .Buttons = "#d8402c",
          .InfoButton = "#1a7a84",
          .Paper = "#fbf8ee",
          .BackgroundMain = "#c8e4f4",
          .FreeGameMain = "#ffe8b0",
          .Symbols = "BONUS spintop; WILD color=#1a7a84; 777 seven3; 77 seven2; 7 seven; BAR color=#4a2088; 777W "
                     "sevenss-marked; 77W sevens-marked; 7W seven-marked; BARW bar-marked",
          .Wheel = "gold #5a2aa8 #d8402c",
          .WheelGuests = "top hops 165 424 90; top hops 1115 424 90",
          .Music = "machine_music_candy",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "5 25"});
    oldTimer();
    symbols("BONUS* WILD 777 77 7 BAR 777W* 77W* 7W* BARW* BLANK");
    reels(R"(
          3 | BLANK:26? / 777:70 77:120 7W:100 7:180 BAR:260 BONUS:160 77:120 BAR:260 WILD:60 777W:76 7:180
          5 | BLANK:26? / BAR:240 77:130 7:190 BONUS:156 BAR:240 7:190 77W:84 777:80 77:130 WILD:54 BARW:110
          7 | BLANK:26? / BAR:250 WILD:48 77:120 BONUS:150 777:70 BAR:250 7:170 BARW:106 777:70 7:170 7W:90
    )");
    // The last row asks for exactly one wild. WILD, blank, BAR gives the bet back, while WILD,
    // WILD, blank pays nothing.
    lines(1, R"(
        WILD    777  all    WILD
        777     100  all    777 777W WILD
        77      30   all    77 77W WILD
        7       12   all    7 7W WILD
        ANY 7   3    all    777 777W 77 77W 7 7W WILD
        BAR     4    all    BAR BARW WILD
        1 WILD  1    any=1  WILD
    )");
    // Each pair is a prize and its weight. The weights add up to 196, so 500 comes up once in 196
    // turns and 5 fifty times. Both wheels use this one list, which keeps their odds the same.
    const std::string_view wedges = "20:25 100:5 15:40 25:20 10:45 500:1 5:50 50:10";
    add(Wheel{.When = "any=3 777W 77W 7W BARW", .Wedges = wedges, .In = "base"});
    // Two marked symbols are enough here, and with three TimesFor doubles the prize, so a wedge of
    // 50 pays 100.
    add(Wheel{.Name = "FreeWheel",
              .When = "any>=2 777W 77W 7W BARW",
              .Wedges = wedges,
              .In = "FreeSpins",
              .TimesFor = "3:2",
              .Same = "Wheel"});
    // As Count starts at 3, two BONUS symbols in a paid spin bring nothing, though they satisfy
    // When. In free spins they add 4.
    add(FreeSpins{.When = "any>=2 BONUS", .Count = "3:8", .More = "2:4 3:8"});
    awaits("any=3 BONUS");
    add(Tips{.Says = R"(
        TOPS COUNT ON THE LINE OR BESIDE ITS BLANKS
        THREE BONUS TOPS WIN FREE SPINS
        THREE SMALL TOPS TURN THE WHEEL
    )"});
    presets("WHEEL: 5 21 21, BONUS: 11 7 7, WILD: 17 19 3 mega_win");
    tell("WILD", "On the line it stands for any seven or bar, and exactly one gives your bet back.");
    tell("7W",
         "Three symbols with a top, all on the line or next to a blank on it, turn the wheel of the shop, which pays 5 "
         "to 500 times your bet.");
    tell("BONUS",
         "Three large tops on the line or next to a blank on it bring 8 free spins. In these, two symbols with a top "
         "are enough for the wheel, three double its prize, and 2 or 3 large tops bring 4 or 8 more.");
    returns(0.9288, 0x8c3d027e220e2c88);

    forOthers(2);
    reels(R"(
          5 | BLANK:33? / BAR:250 77:110 WILD:56 77W:80 BAR:250 7:190 777:74 BARW:104 77:110 7:190 BONUS:150
          3 | BLANK:33? / 7:180 77:120 7W:102 7:180 BAR:230 WILD:50 77:120 777W:74 777:84 BONUS:152 BAR:230
          9 | BLANK:33? / BARW:100 BAR:240 BONUS:144 77:130 BAR:240 WILD:50 7:180 777:64 77W:90 7:180 777:64
    )");
    // These strips have another order, so the stops had to be found anew: the wheel symbols are
    // now at 7, 5 and 1 instead of 5, 21 and 21.
    presets("WHEEL: 7 5 1, BONUS: 21 19 5, WILD: 5 11 11 mega_win");
    returns(0.8745, 0xbecf2947c7bd8242);
}
