/*
 * Sets up a three-reel machine with five lines, whose BONUS symbols lie in stacks and count in all
 * rows. Their number sets both how many free spins are won and how much the wins in them are
 * multiplied.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of ice cream. Four and more bells of the tricycle bring free spins: the more bells, the more they pay.
MACHINE(Machine191, "Sundae Tricycle") {
    look({.Main = "#c83c70",
          .Accent = "#fff4c0",
          .Buttons = "#1f9a8c",
          .InfoButton = "#7a4ab8",
          .Paper = "#fff4e0",
          .BackgroundMain = "#a8e8f0",
          .FreeGameMain = "#ffb0d0",
          .Symbols = "BONUS tricycle; WILD wild color=#e0508a; SUNDAE sundae; CONE cone; LOLLY lolly; CHERRY "
                     "color=#d02a4a; LEMON "
                     "color=#e8b82a; ORANGE color=#f0802a",
          .Music = "machine_music_candy",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD BONUS* SUNDAE CONE LOLLY CHERRY ORANGE LEMON");
    // Each reel has its BONUS symbols at stops 3 to 5, so stop 4 shows three of them, 3 or 5 two,
    // and 2 or 6 one. Nine is thus the most, and four need at least two reels. The preset 4 BONUS,
    // 3 3 0, shows 2 + 2 + 0.
    reels(R"(
          3 | LEMON:1000 CONE:700 ORANGE:900 BONUS:400 BONUS:400 BONUS:400 LEMON:1000 CHERRY:800 LOLLY:600 ORANGE:900
              WILD:72? LEMON:1000 SUNDAE:340 CHERRY:800 ORANGE:900 LOLLY:600 LEMON:1000 CONE:500 CHERRY:800
              ORANGE:900
          3 | ORANGE:900 LOLLY:600 LEMON:1000 BONUS:400 BONUS:400 BONUS:400 CHERRY:800 ORANGE:900 CONE:540 LEMON:1000
              WILD:63? CHERRY:800 ORANGE:900 SUNDAE:300 LEMON:1000 CHERRY:800 LOLLY:600 ORANGE:900 CONE:500
              LEMON:1000
          3 | CHERRY:800 ORANGE:900 LEMON:1000 BONUS:400 BONUS:400 BONUS:400 LOLLY:600 LEMON:1000 ORANGE:900 CONE:500
              WILD:54? LEMON:1000 CHERRY:800 ORANGE:900 LOLLY:500 SUNDAE:260 LEMON:1000 CHERRY:800 ORANGE:900
              CONE:400
    )");
    lines(5, R"(
        WILD    150  all  WILD
        SUNDAE  40   all  SUNDAE WILD
        CONE    10   all  CONE WILD
        LOLLY   4    all  LOLLY WILD
        CHERRY  1.4  all  CHERRY WILD
        ORANGE  0.8  all  ORANGE WILD
        LEMON   0.4  all  LEMON WILD
    )");
    // Count and TimesFor both run from 4 to 9 and so cover each number that When lets through.
    // Seven tricycles give 8 spins at 4 times, worth 32 plain ones; four give 5 plain spins.
    add(FreeSpins{.When = "any>=4 BONUS",
                  .Count = "4:5 5:5 6:8 7:8 8:10 9:10",
                  .TimesFor = "4:1 5:2 6:2 7:4 8:4 9:5",
                  .TellsAll = true});
    add(Tips{.Says = R"(
        FOUR TRICYCLES WIN FREE SPINS
        FIVE TRICYCLES OR MORE MULTIPLY THE WINS OF FREE SPINS
    )"});
    presets("4 BONUS: 3 3 0, 6 BONUS: 3 3 3, 9 BONUS: 4 4 4, SUNDAE: 12 13 15 mega_win");
    tell("WILD", "Stands for any symbol on a line but the tricycle.");
    tell("BONUS",
         "Four of them anywhere bring 5 free spins, nine of them 10, also in free spins. Those that begin them decide "
         "the pay: five double all wins, seven pay them 4 times, and nine 5 times.");
    returns(0.9315, 0x73772ebeb1038733);
}
