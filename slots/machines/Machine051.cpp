/*
 * Sets up a five-line machine with a bonus to choose and free spins on reels of their own. HIDDEN
 * is a placeholder on the strips, and one shared draw per spin decides what all of them show. In
 * the base game they may stay closed, and closed symbols on lines open the choice. Its free spins
 * use the show strips and one of three other curtains, picked by the name of the free spins.
 */
#include "slots/engine/parts/Machine.h"

// Five lines on the stage. Each spin the curtain hides one symbol on all reels; where it stays closed, the player may
// choose.
MACHINE(Machine051, "Conjurer's Curtain") {
    look({.Main = "#5a1a6a",
          .Accent = "#ffe8a0",
          .Buttons = "#c8283a",
          .InfoButton = "#2a7a8a",
          .Paper = "#f8f2f6",
          .BackgroundMain = "#3a1a4a",
          .FreeGameMain = "#d878b0",
          .Symbols = "WILD conjurer; RABBIT rabbit; DOVE dove; CARDS cards; HIDDEN curtain; REVEALSTACKED curtain; "
                     "REVEALSINGLE cabinet; REVEALNOTHING keyhole; SEVEN color=#c8283a; BAR3 color=#5a1a6a; BAR2 "
                     "color=#5a1a6a; BAR1 color=#5a1a6a",
          .Music = "machine_music_night",
          .Tunes = "5 20"});
    oldTimer();
    symbols("WILD RABBIT SEVEN BAR3 BAR2 BAR1 REVEALSTACKED REVEALSINGLE REVEALNOTHING DOVE CARDS HIDDEN");
    // Four HIDDEN in a row can fill all three visible places of a reel, so curtains on all reels
    // can close all five lines at once.
    reels(R"(
          6 | CARDS:260 BAR1:170 DOVE:120 BAR2:150 RABBIT:60 REVEALSINGLE:16 BAR3:100 CARDS:240 SEVEN:70 HIDDEN:56?
              HIDDEN:56? HIDDEN:56? HIDDEN:56? BAR1:180 DOVE:110 WILD:24 BAR2:140
          3 | DOVE:250 BAR2:160 SEVEN:60 HIDDEN:55? HIDDEN:55? HIDDEN:55? HIDDEN:55? CARDS:110 BAR1:190 BAR3:110
              RABBIT:50 DOVE:230 BAR2:150 REVEALNOTHING:16 BAR1:170 WILD:20 CARDS:100
          8 | BAR3:220 CARDS:90 BAR1:160 RABBIT:44 BAR2:170 DOVE:80 BAR3:240 HIDDEN:55? HIDDEN:55? HIDDEN:56?
              HIDDEN:56? BAR2:150 SEVEN:56 CARDS:100 REVEALSINGLE:16 WILD:18 BAR1:150 DOVE:90
    )");
    // These strips leave out REVEALSINGLE and REVEALNOTHING, and the curtains used with them never
    // draw REVEALSTACKED, so free spins can't open another choice. HIDDEN weighs about twice as
    // much as in the base game: 440 of 2064 on the first reel, against 224 of 1864.
    reels("show", R"(
          6 | CARDS:260 BAR1:170 DOVE:120 BAR2:150 RABBIT:60 BAR3:100 CARDS:240 SEVEN:70 HIDDEN:110 HIDDEN:110
              HIDDEN:110 HIDDEN:110 BAR1:180 DOVE:110 WILD:24 BAR2:140
          3 | DOVE:250 BAR2:160 SEVEN:60 HIDDEN:110 HIDDEN:110 HIDDEN:110 HIDDEN:110 CARDS:110 BAR1:190 BAR3:110
              RABBIT:50 DOVE:230 BAR2:150 BAR1:170 WILD:20 CARDS:100
          8 | BAR3:220 CARDS:90 BAR1:160 RABBIT:44 BAR2:170 DOVE:80 BAR3:240 HIDDEN:110 HIDDEN:110 HIDDEN:110
              HIDDEN:110 BAR2:150 SEVEN:56 CARDS:100 WILD:18 BAR1:150 DOVE:90
    )");
    lines(5, R"(
        WILD    200  all  WILD
        RABBIT  60   all  RABBIT WILD
        SEVEN   30   all  SEVEN WILD
        DOVE    10   all  DOVE WILD
        BAR3    8    all  BAR3 WILD
        CARDS   6    all  CARDS WILD
        BAR2    5    all  BAR2 WILD
        BAR1    3    all  BAR1 WILD
    )")
        .inLineBets();
    // The curtain stays closed with 30 of 70. It goes without a name, and the CURTAINS preset
    // refers to it as DrawnSymbols.
    add(DrawnSymbols{.Places = "HIDDEN",
                     .Draws = "WILD:1 RABBIT:3 SEVEN:6 BAR3:8 BAR2:10 BAR1:12 REVEALSTACKED:30",
                     .In = "base",
                     .IsShared = true});
    add(DrawnSymbols{.Name = "ShowCurtain",
                     .Places = "HIDDEN",
                     .Draws = "WILD:1 RABBIT:2 SEVEN:3 BAR3:4 BAR2:5 BAR1:5",
                     .In = "DoubleSpins FiveTimesSpins TenTimesSpins",
                     .IsShared = true});
    // The weights add up to 19 instead of the 20 of ShowCurtain, so WILD and the other good
    // symbols come slightly more often.
    add(DrawnSymbols{.Name = "MatineeCurtain",
                     .Places = "HIDDEN",
                     .Draws = "WILD:1 RABBIT:2 SEVEN:3 BAR3:4 BAR2:5 BAR1:4",
                     .In = "MatineeSpins",
                     .IsShared = true});
    add(DrawnSymbols{.Name = "GalaCurtain",
                     .Places = "HIDDEN",
                     .Draws = "WILD:1 RABBIT:2 SEVEN:3 BAR3:4 BAR2:4 BAR1:4",
                     .In = "GalaSpins",
                     .IsShared = true});
    // There is a row for each number of lines, from one to five. The offers of a row are worth
    // about the same: in the first, 12 spins at 2X make 24, 5 spins at 5X make 25, and the prize
    // averages 1720 / 64, nearly 27. Where the double spins fall short, as here or with 70 against
    // 75 in the third row, their richer curtain helps to make up for it.
    add(Choice{.When = "all REVEALSTACKED REVEALSINGLE REVEALNOTHING on lines", .Offers = R"(
        MatineeSpins*12 | FiveTimesSpins*5  | 15:10 20:21 25:24 50:7 100:2
        DoubleSpins*25  | FiveTimesSpins*10 | 25:10 40:17 50:30 100:7 200:2
        GalaSpins*35    | FiveTimesSpins*15 | 40:4 50:15 75:18 100:10 250:3
        DoubleSpins*50  | TenTimesSpins*10  | 50:11 75:20 100:30 250:5 500:2
        DoubleSpins*100 | TenTimesSpins*20  | 50:10 100:23 250:35 500:5 1000:2
    )"});
    // Three sets look alike to the player but need separate names, because the curtains above are
    // chosen by them.
    add(FreeSpins{.Name = "DoubleSpins", .Reels = "show", .Times = 2, .Title = "DOUBLE SPINS"});
    add(FreeSpins{.Name = "MatineeSpins", .Reels = "show", .Times = 2, .Title = "DOUBLE SPINS"});
    add(FreeSpins{.Name = "GalaSpins", .Reels = "show", .Times = 2, .Title = "DOUBLE SPINS"});
    add(FreeSpins{.Name = "FiveTimesSpins", .Reels = "show", .Times = 5, .Title = "5X SPINS"});
    add(FreeSpins{.Name = "TenTimesSpins", .Reels = "show", .Times = 10, .Title = "10X SPINS"});
    add(Tips{.Says = "THREE QUESTION MARKS ON A LINE LET YOU CHOOSE A BONUS"});
    presets(R"(
        BONUS: 5 13 14 free_game, CURTAINS: 10 5 8 DrawnSymbols=REVEALSTACKED, RABBIT: 4 10 3 super_win
        SEVEN: 8 2 12 big_win, DOVE: 2 0 5 big_win
    )");
    tell("WILD", "The conjurer stands for any symbol on a line but curtains, cabinets and locks.");
    tell("REVEALSTACKED REVEALSINGLE REVEALNOTHING",
         "The curtain hides one symbol on all reels. Any three closed curtains, cabinets or locks on a line let you "
         "choose: free spins with double wins, fewer with wins 5 or 10 times as high, or a prize. More lines offer "
         "more.");
    returns(0.9300, 0xdbcc3621b887d12e);
}
