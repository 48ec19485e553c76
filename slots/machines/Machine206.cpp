/*
 * Sets up five lines over strips with a long run of places, into which pictures are drawn at each
 * spin. A reel set is drawn, then a picture for each kind of place in it, and the window with
 * these pictures is what the pays are compared with. In the base set the three reels draw apart,
 * in the other they share one draw. Groups let a tile and its plain picture count as one, for the
 * lines as well as for a full window.
 */
#include "slots/engine/parts/Machine.h"

// Five lines in a tiled bath. Each reel uncovers a mosaic of its own with every spin, and now and then all three the
// same. One picture all over the window pays besides.
MACHINE(Machine206, "Bathhouse Tiles") {
    look({.Main = "#1a7a88",
          .Accent = "#fff0c0",
          .Buttons = "#e0702c",
          .InfoButton = "#7a2a5a",
          .Paper = "#f4f8f2",
          .BackgroundMain = "#d8f0ee",
          .Symbols = "WILD tap; H1 octopus; H2 turtle; H3 shell; L1 lotus; L2 wave; L3 soap; "
                     "WILDW1 tap-tile; WILDW2 tap-tile; WILDW3 tap-tile; H1W1 octopus-tile; H1W2 octopus-tile; H1W3 "
                     "octopus-tile; H2W1 turtle-tile; H2W2 turtle-tile; H2W3 turtle-tile; H3W1 shell-tile; H3W2 "
                     "shell-tile; H3W3 shell-tile; L1W1 lotus-tile; L1W2 lotus-tile; L1W3 lotus-tile; L2W1 wave-tile; "
                     "L2W2 wave-tile; L2W3 wave-tile; L3W1 soap-tile; L3W2 soap-tile; L3W3 soap-tile; FIRST soap-tile; "
                     "SECOND soap-tile; THIRD soap-tile; ALIKE soap-tile",
          .Music = "machine_music_temple",
          .Tunes = "5 10"});
    oldTimer();
    symbols("WILD WILDW1 WILDW2 WILDW3 H1 H1W1 H1W2 H1W3 H2 H2W1 H2W2 H2W3 H3 H3W1 H3W2 H3W3");
    symbols("L1 L1W1 L1W2 L1W3 L2 L2W1 L2W2 L2W3 L3 L3W1 L3W2 L3W3 FIRST SECOND THIRD ALIKE");
    // The pays name groups, as a picture and its tiles are four separate symbols. A tile missing
    // from its group would not count for them.
    group("TAPS", "WILD WILDW1 WILDW2 WILDW3");
    group("OCTOPUSES", "H1 H1W1 H1W2 H1W3");
    group("TURTLES", "H2 H2W1 H2W2 H2W3");
    group("SHELLS", "H3 H3W1 H3W2 H3W3");
    group("LOTUSES", "L1 L1W1 L1W2 L1W3");
    group("WAVES", "L2 L2W1 L2W2 L2W3");
    group("SOAPS", "L3 L3W1 L3W2 L3W3");
    // Eight places in a row are at stops 7 to 14 of each strip. The window shows nothing but tiles
    // on a reel that stops at 8 to 13.
    reels(R"(
          1 | L3:150 H2:70 L1:130 L2:150 H3:100 L3:140 H1:50 FIRST:100 FIRST:100 FIRST:100 FIRST:100
              FIRST:100 FIRST:100 FIRST:100 FIRST:100 L2:150 WILD:50 L1:120 H3:90 L3:150 L2:140 H2:60
          1 | L2:150 H1:46 L3:150 H3:90 L1:130 L2:140 H2:66 SECOND:100 SECOND:100 SECOND:100 SECOND:100
              SECOND:100 SECOND:100 SECOND:100 SECOND:100 L3:150 L1:120 L2:150 WILD:45 L3:140 H3:80
              L1:110
          1 | L1:130 L3:150 H2:60 L2:150 L3:140 WILD:40 H3:80 THIRD:100 THIRD:100 THIRD:100 THIRD:100
              THIRD:100 THIRD:100 THIRD:100 THIRD:100 L1:120 L2:140 H1:40 L3:150 H2:54 L2:150 L1:110
    )");
    // The strips and weights are those of the base set, but all three reels have the same place,
    // so one draw fills them.
    reels("alike", R"(
          1 | L3:150 H2:70 L1:130 L2:150 H3:100 L3:140 H1:50 ALIKE:100 ALIKE:100 ALIKE:100 ALIKE:100
              ALIKE:100 ALIKE:100 ALIKE:100 ALIKE:100 L2:150 WILD:50 L1:120 H3:90 L3:150 L2:140 H2:60
          1 | L2:150 H1:46 L3:150 H3:90 L1:130 L2:140 H2:66 ALIKE:100 ALIKE:100 ALIKE:100 ALIKE:100
              ALIKE:100 ALIKE:100 ALIKE:100 ALIKE:100 L3:150 L1:120 L2:150 WILD:45 L3:140 H3:80 L1:110
          1 | L1:130 L3:150 H2:60 L2:150 L3:140 WILD:40 H3:80 ALIKE:100 ALIKE:100 ALIKE:100 ALIKE:100
              ALIKE:100 ALIKE:100 ALIKE:100 ALIKE:100 L1:120 L2:140 H1:40 L3:150 H2:54 L2:150 L1:110
    )");
    // These pay in line bets, a fifth of the bet, so TAP on one line makes 40 times the bet.
    lines(5, R"(
        TAP      200  all  TAPS
        OCTOPUS  100  all  OCTOPUSES TAPS
        TURTLE   40   all  TURTLES TAPS
        SHELL    20   all  SHELLS TAPS
        LOTUS    10   all  LOTUSES TAPS
        WAVE     5    all  WAVES TAPS
        SOAP     3    all  SOAPS TAPS
    )")
        .inLineBets();
    // Taps don't stand in here: eight octopuses and a tap win lines, but not this. Nine octopuses
    // win five lines of 100 line bets, which is 100 times the bet, and 100 more from here.
    anywhere(R"(
        ALL TAPS       200  any=9  TAPS
        ALL OCTOPUSES  100  any=9  OCTOPUSES
        ALL TURTLES    40   any=9  TURTLES
        ALL SHELLS     20   any=9  SHELLS
        ALL LOTUSES    10   any=9  LOTUSES
        ALL WAVES      5    any=9  WAVES
        ALL SOAPS      3    any=9  SOAPS
    )");
    // The set alike comes once in 31 spins.
    add(DrawnReels{.Sets = "base:30 alike:1"});
    // The weights add up to 100 in each of these draws. Here 77 go to taps, octopuses, turtles and
    // shells, on the third reel 19, so a good picture on this reel is seldom matched.
    add(DrawnSymbols{.Name = "FirstMosaic",
                     .Places = "FIRST",
                     .Draws = "WILDW1:5 H1W1:18 H2W1:24 H3W1:30 L1W1:7 L2W1:8 L3W1:8",
                     .IsShared = true});
    add(DrawnSymbols{.Name = "SecondMosaic",
                     .Places = "SECOND",
                     .Draws = "WILDW2:2 H1W2:8 H2W2:12 H3W2:15 L1W2:21 L2W2:21 L3W2:21",
                     .IsShared = true});
    add(DrawnSymbols{.Name = "ThirdMosaic",
                     .Places = "THIRD",
                     .Draws = "WILDW3:1 H1W3:4 H2W3:6 H3W3:8 L1W3:24 L2W3:27 L3W3:30",
                     .IsShared = true});
    // One draw decides all three reels, so octopuses fill the places 8 times in 100. Drawn apart
    // they need 0.18, 0.08 and 0.04 at once, about 6 times in 10,000.
    add(DrawnSymbols{.Name = "SameMosaic",
                     .Places = "ALIKE",
                     .Draws = "WILDW2:2 H1W2:8 H2W2:12 H3W2:15 L1W2:21 L2W2:21 L3W2:21",
                     .IsShared = true});
    add(Landings{
        .When = "any=9 TAPS, any=9 OCTOPUSES, any=9 TURTLES, any=9 SHELLS, any=9 LOTUSES, any=9 WAVES, any=9 SOAPS"});
    // The last one names the set, too, as stop 10 has three different places in the base set.
    presets(
        "TAPS: 16 18 5 mega_win, OCTOPUSES: 6 1 17 super_win, TURTLES: 1 6 2 big_win, "
        "ALL ALIKE: 10 10 10 DrawnReels=alike");
    tell("WILD WILDW1", "The tap stands for any symbol on a line.");
    tell("H1W1 H2W1 L1W1",
         "Each reel has a mosaic, whose picture changes with every spin. Tiles count like the same picture without "
         "one.");
    tell("WILD H1 H2 H3 L1 L2 L3",
         "If one picture fills the whole window, it pays up to 200 times your bet besides the lines.");
    returns(0.9255, 0x2b4c7ea7ed35776a);
}
