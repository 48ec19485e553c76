/*
 * Sets up three reels of three rows, where a line takes any one cell of each reel: 3 x 3 x 3 = 27.
 * The group DUST ties the two features together: three of its symbols win the free spins, and in
 * these the same symbols leave wilds behind. More is "none", so the golden tiles can't prolong the
 * spins.
 */
#include "slots/engine/parts/Machine.h"

// All 27 lines across a floor of tiles. Gold dust on a symbol lays a golden tile in free spins, which is wild from then
// on.
MACHINE(Machine223, "Tile Setter's Gold") {
    look({.Main = "#1f4a7a",
          .Accent = "#ffe9a0",
          .Buttons = "#c8702a",
          .InfoButton = "#2a8a8a",
          .Paper = "#f0f0ea",
          .BackgroundMain = "#a8d0f0",
          .FreeGameMain = "#ffe08a",
          .Symbols = "WILD gold-tile; H7 tile-seven color=#b8342c; L7 tile-seven color=#1f6ab0; BAR3 tile-bar3; BAR2 "
                     "tile-bar2; BAR1 tile-bar; H7W dust-seven color=#b8342c; L7W dust-seven color=#1f6ab0; BAR3W "
                     "dust-bar3; BAR2W dust-bar2; BAR1W dust-bar; TILE azulejo",
          .Music = "machine_music_temple",
          .Tunes = "10",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("WILD H7 L7 BAR3 BAR2 BAR1 H7W L7W BAR3W BAR2W BAR1W TILE");
    group("DUST", "H7W L7W BAR3W BAR2W BAR1W");
    // Each second stop is a TILE, so a reel shows one or two other symbols. The dusted ones lie
    // two stops apart: the first reel at 12 shows those at 11 and 13, and so three can come from
    // only two reels.
    reels(R"(
          5 | TILE:600 BAR1:1200 TILE:600 BAR2:900 TILE:600 H7:240 TILE:600 BAR3:600 TILE:600 L7:400 TILE:300
              BAR1W:157? TILE:157? BAR2W:157? TILE:157? L7W:79? TILE:300 BAR1:1200 TILE:600 WILD:100
          5 | TILE:600 BAR2:900 TILE:600 L7:360 TILE:600 H7:220 TILE:600 BAR1:1200 TILE:600 BAR3:560 TILE:300
              BAR3W:157? TILE:157? H7W:79? TILE:157? BAR1W:157? TILE:300 BAR1:1200 TILE:600 WILD:90
          9 | TILE:600 BAR1:1200 TILE:600 BAR3:540 TILE:600 L7:340 TILE:600 BAR1:1200 TILE:600 H7:200 TILE:600
              BAR2:900 TILE:300 BAR2W:157? TILE:157? L7W:79? TILE:157? BAR3W:157? TILE:300 WILD:80
    )");
    // A symbol with dust pays like the plain one, and TILE pays nothing.
    lines(27, R"(
        WILD  5    all  WILD
        H7    3    all  H7 H7W WILD
        L7    2    all  L7 L7W WILD
        BAR3  1.2  all  BAR3 BAR3W WILD
        BAR2  0.8  all  BAR2 BAR2W WILD
        BAR1  0.6  all  BAR1 BAR1W WILD
    )");
    add(FreeSpins{.When = "any>=3 DUST", .Count = "8", .More = "none"});
    // The nine cells are the whole window, so golden tiles can come to fill all 27 lines.
    add(HeldWilds{.Wild = "WILD", .Symbols = "DUST", .Cells = "11 12 13 21 22 23 31 32 33"});
    add(Tips{.Says = "GOLD DUST ON ANY THREE SYMBOLS WINS 8 FREE SPINS",
             .InFeatures = "FreeSpins: GOLD DUST MAKES TILES WILD FOR THE SPINS TO COME"});
    // GOLD DUST has one dusted symbol in the middle of each reel: BAR2W, H7W and L7W.
    presets("GOLD DUST: 13 13 15, RED SEVENS: 5 5 9 mega_win, BLUE SEVENS: 9 3 5 super_win");
    tell("WILD", "Stands for any symbol on a line.");
    tell("H7W L7W BAR3W BAR2W BAR1W",
         "Three or more symbols with gold dust anywhere win 8 free spins. In these each of them lays a golden tile, "
         "which is wild to the end, but wins no further spins.");
    returns(0.9272, 0xbecb00a3f449eacb);
}
