/*
 * Sets up a five-line slot whose free spins fill up with wilds. FreeSpins and HeldWilds share the
 * group IVY: three of its symbols in view start the free spins, and during those HeldWilds turns
 * the places they cover into wilds and keeps them.
 */
#include "slots/engine/parts/Machine.h"

// Five lines along a garden wall. Whatever a leaf of ivy lies on makes it grow in free spins, and what it has covered
// is wild to the last of them.
MACHINE(Machine037, "Ivy on the Wall") {
    look({.Main = "#2c5a34",
          .Accent = "#d8ffa0",
          .Buttons = "#b0502c",
          .InfoButton = "#5a7ab0",
          .Paper = "#f2ecd8",
          .BackgroundMain = "#c8e8a0",
          .FreeGameMain = "#ffd890",
          .Symbols = "WILD ivy; H1 sundial; H2 birdhouse; H3 can; L1 snail; L2 ladybird; L3 daisy; H1W ivy-sundial; "
                     "H2W ivy-birdhouse; H3W ivy-can; L1W ivy-snail; L2W ivy-ladybird; L3W ivy-daisy",
          .Music = "machine_music_blossom",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD H1 H2 H3 L1 L2 L3 H1W H2W H3W L1W L2W L3W");
    // WILD is left out, so that it does not count towards the free spins. A symbol added here
    // changes both what starts them and what grows in them.
    group("IVY", "H1W H2W H3W L1W L2W L3W");
    // The ivy symbols stand three in a row on each strip, so a single reel that stops on the
    // middle one wins the free spins by itself. The preset IVY stops all three reels that way.
    reels(R"(
          3 | L3:1350 H2:600 L1:400 L2:900 WILD:240 L3:1350 L1:400 H3:700 L2:900 H1:440 L3:1350 L1W:37? H1W:37?
              L3W:37? L2:900 H3:700 L1:400 L3:1350 H2:600 L2:900
          4 | L2:1350 L1:800 H3:700 L3:450 H1:400 L2:1350 L1:800 L3:450 H2:560 L2W:37? H3W:37? L1W:37? L3:450 H3:660
              L2:1350 WILD:200 L1:800 L3:450 H2:560 L2:1350 L1:800
         10 | L1:1200 L3:900 H1:360 L2:450 H3:640 L1:1200 L3:900 L2W:37? H2W:37? L3W:37? L2:450 L1:1200 H2:520 L3:900
              WILD:180 L2:450 H3:640 L1:1200 L3:900
    )");
    // A symbol with ivy pays like the plain one: H1 H1W WILD fits the row H1 for 12.
    lines(5, R"(
        WILD  30   all  WILD
        H1    12   all  H1 H1W WILD
        H2    6    all  H2 H2W WILD
        H3    3    all  H3 H3W WILD
        L1    1.6  all  L1 L1W WILD
        L2    1    all  L2 L2W WILD
        L3    0.6  all  L3 L3W WILD
    )");
    add(FreeSpins{.When = "any>=3 IVY", .More = "none"});
    add(HeldWilds{.Wild = "WILD", .Symbols = "IVY", .Cells = "- 31 32 33 21 22 23 11 12 13"});
    add(Tips{.Says = "IVY ON THREE SYMBOLS, WHEREVER THEY LIE, WINS 10 FREE SPINS",
             .InFeatures = "FreeSpins: AFTER THE FIRST, IVY GROWS WILDS FOR THE SPINS TO COME"});
    presets("IVY: 12 10 8, SUNDIALS: 9 4 2 mega_win, BIRDHOUSES: 1 8 12 super_win, CANS: 7 2 4 big_win");
    tell("WILD", "Stands for any symbol on a line, but its own ivy wins no free spins.");
    tell("H1W H2W H3W L1W L2W L3W",
         "Three or more symbols with ivy anywhere win 10 free spins. In these the ivy grows with each of them from the "
         "second one on, and what it covers is wild to the end.");
    returns(0.9300, 0x9395fdc668a94fd9);
}
