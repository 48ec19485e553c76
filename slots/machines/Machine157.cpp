/*
 * Describes a machine with three reels and nine lines, put together from ready parts: FreeSpins,
 * HeldWilds and Tips. The bees tie them together, as the group BEES both opens the free spins and
 * names the symbols that leave wilds behind.
 */
#include "slots/engine/parts/Machine.h"

// Nine lines among the hives. Each bee that comes in free spins fills another comb, which is wild from then on.
MACHINE(Machine157, "Beekeeper's Frames") {
    look({.Main = "#8a5210",
          .Accent = "#fff0a0",
          .Buttons = "#4a7a2c",
          .InfoButton = "#b0482c",
          .Paper = "#faf0d0",
          .BackgroundMain = "#ffe08a",
          .FreeGameMain = "#ffb850",
          .Symbols =
              "WILD honey; H1 hive; H2 honeypot; H3 smoker; L1 sunflower; L2 clover color=#3a8a3c; L3 candle; H1W "
              "bee-hive; H2W bee-honeypot; H3W bee-smoker",
          .Music = "machine_music_meadow",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD H1 H2 H3 L1 L2 L3 H1W H2W H3W");
    // Used by FreeSpins and HeldWilds alike, so a new bee symbol belongs here as well as in the
    // line of its plain symbol.
    group("BEES", "H1W H2W H3W");
    reels(R"(
          5 | L1:700 L3:900 H3:500 L2:800 L3:900 H1:240 L3:900 L2:800 L3:900 H2W:52? H1W:52? H3W:52? L3:900 L2:800
              H2:360 L2:800 WILD:120 L3:900 L2:800 H3:500 L2:800 L3:900
          2 | L3:900 L2:800 H2:340 L1:700 L3:900 H3W:52? H2W:52? H1W:52? L1:700 L3:900 H3:480 L1:700 WILD:120 L3:900
              L1:700 H1:220 L1:700 L3:900 L1:700 L2:800
          4 | L2:800 L1:700 L3:900 H3:460 H1:200 L2:800 L1:700 H1W:51? H3W:51? H2W:51? L1:700 L2:800 L1:700 WILD:100
              L1:700 H2:320 L1:700 L2:800 L1:700 L3:900
    )");
    // A bee also counts as the symbol it sits on: H1, H1W and WILD on a line pay 7 like three H1.
    lines(9, R"(
        WILD  12   all  WILD
        H1    7    all  H1 H1W WILD
        H2    3    all  H2 H2W WILD
        H3    1.6  all  H3 H3W WILD
        L1    0.7  all  L1 WILD
        L2    0.5  all  L2 WILD
        L3    0.3  all  L3 WILD
    )")
        .onOtherLines();
    add(FreeSpins{.When = "any>=3 BEES", .More = "none"});
    add(HeldWilds{.Wild = "WILD", .Symbols = "BEES", .Cells = "31 32 33 21 22 23 11 12 13", .AreHeardLast = true});
    add(Tips{.Says = "THREE BEES, WHEREVER THEY LAND, WIN 10 FREE SPINS",
             .InFeatures = "FreeSpins: EACH BEE MAKES ANOTHER COMB WILD FOR THE SPINS TO COME"});
    // Stops count from 0: 10, 6 and 8 are H1W, H2W and H3W, each in the middle of its reel's three
    // bees.
    presets("BEES: 10 6 8, HIVES: 5 15 4 mega_win, HONEY: 14 2 15 super_win, SMOKERS: 2 10 3 big_win");
    tell("WILD", "Stands for any symbol on a line.");
    tell(
        "H1W H2W H3W",
        "Three or more bees anywhere win 10 free spins. In these every bee fills a comb, which is wild to the end, but "
        "wins no further spins.");
    returns(0.9351, 0xdb53f71f24d9e47c);
}
