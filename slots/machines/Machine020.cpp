/*
 * Sets up a three-reel game with one line: its look, symbols, strips and pay table, with prize
 * drums and landings added. A WILD on the line is the hinge. The last row of the table pays the
 * bet back for it, and the same condition starts the drums and is handed to the landings.
 */
#include "slots/engine/parts/Machine.h"

// One line of wedding presents. The couple on the middle drum gives back the bet where nothing else wins, and where
// something does it has the whole cake served: six tiers with more presents, and with factors for what is won already.
MACHINE(Machine020, "Wedding Cake Tower") {
    look({.Main = "#b8486a",
          .Accent = "#ffe6c0",
          .Buttons = "#7a5ab0",
          .InfoButton = "#3a9a8a",
          .Paper = "#fdf4ec",
          .BackgroundMain = "#ffd8e0",
          .Symbols =
              "WILD couple; RINGS rings; DOVE dove; GLASSES glasses; BOUQUET bouquet; SEVEN color=#c83a5a; HEART "
              "color=#e0567a; BAR2 color=#7a4a8a; BAR1 color=#7a4a8a",
          .Music = "machine_music_blossom",
          .Tunes = "10 25"});
    oldTimer();
    symbols("WILD RINGS SEVEN DOVE GLASSES BOUQUET HEART BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:6? / BAR1:368+ RINGS:90 HEART:117? BAR2:220 DOVE:130 BOUQUET:180 BAR1:312+ SEVEN:100 GLASSES:160
              BAR2:180 HEART:88?
          7 | BLANK:6? / BAR2:240 DOVE:120 BAR1:334+ WILD:26 HEART:112? GLASSES:150 BAR2:190 SEVEN:90 BOUQUET:170
              BAR1:269+ RINGS:80
         11 | BLANK:6? / HEART:117? BAR1:349+ GLASSES:140 BAR2:220 BOUQUET:160 RINGS:70 BAR1:322+ DOVE:110 BAR2:190
              SEVEN:80 HEART:77?
    )");
    // WILD is on the middle strip alone, so a line holds one at most and the table needs no row
    // for wilds by themselves. RINGS WILD RINGS pays 200, BAR2 WILD BAR1 falls to ANY BAR with
    // 1.2, and BAR1 WILD HEART fits nothing but BET BACK.
    lines(1, R"(
        RINGS     200  all    RINGS WILD
        SEVEN     100  all    SEVEN WILD
        DOVE      60   all    DOVE WILD
        GLASSES   40   all    GLASSES WILD
        BOUQUET   20   all    BOUQUET WILD
        HEART     15   all    HEART WILD
        BAR2      10   all    BAR2 WILD
        BAR1      3.5  all    BAR1 WILD
        ANY BAR   1.2  all    BAR2 BAR1 WILD
        BET BACK  1    any=1  WILD
    )");
    // Six rows of drums, one for each tier in the help text. By that text, tiers showing 2, 5, 3X,
    // 10, 4X and 10 come to 27 bets and a factor of 7, which turns a line win of 60 into 420.
    add(PrizeDrums{.When = "any=1 WILD on line",
                   .Drums = R"(
                       2X:20 5:10 4X:1 2:20 3X:3
                       2:20 3X:10 10:1 4X:1 5:4
                       3X:8 10:20 5X:1 15:5 4X:3
                       10:12 3X:12 20:1 5X:1 15:2
                       4X:12 10:12 10X:1 20:5 5X:3
                       10:40 5X:20 50:1 20X:1 25:2
                   )",
                   .SeldomAfter = "BET BACK:15",
                   .MultiplyWins = true,
                   .Great = "15 20 25 50 5X 10X 20X"});
    add(Landings{.When = "any=1 WILD"});
    // The numbers are stops, one per reel, counted from 0 with a blank before each symbol: 1 7 3
    // is BAR1 WILD BAR1. Moving a symbol on a strip shifts them.
    presets(
        "CAKE: 1 7 3 mini_game, RINGS CAKE: 3 7 11 mini_game, BET BACK: 1 7 1 small_win, RINGS: 3 21 11 mega_win, "
        "DOVE: 9 3 15 super_win, HEART: 5 9 1 big_win");
    tell("WILD",
         "The couple stands for any symbol on the line. Where it helps to win, the six tiers of the cake turn: their "
         "prizes are added up, in bets, and their factors, which then multiply the win of the line.");
    tell("WILD", "Alone on the line it gives back your bet, and sometimes has the cake served, too.");
    returns(0.9301, 0xad7134dd7421e8b4);
}
