/*
 * Sets up a one-line machine with free spins on strips of their own. Line wins look at the middle
 * row alone, while tickets count in the whole window, so one just above or below the line helps as
 * well. Each wild doubles the win it is part of, in ordinary and in free spins.
 */
#include "slots/engine/parts/Machine.h"

// One line of films. Three tickets open the late show: twelve free spins, and maybe twelve more.
MACHINE(Machine059, "Open-Air Cinema") {
    look({.Main = "#3a2a5a",
          .Accent = "#ffe08a",
          .Buttons = "#d8483a",
          .InfoButton = "#2a9a9a",
          .Paper = "#f4f0ea",
          .BackgroundMain = "#a890e8",
          .FreeGameMain = "#5a7ad8",
          .Symbols = "WILD_2X filmreel; FG cinematicket; CAMERA filmcamera; POPCORN popcorn; SEVEN color=#d8382a; STAR "
                     "color=#d89a1c; BAR3 color=#3a2a5a; BAR2 color=#3a2a5a; BAR1 color=#3a2a5a",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "2 10"});
    oldTimer();
    symbols("WILD_2X=2 FG* SEVEN STAR CAMERA POPCORN BAR3 BAR2 BAR1 BLANK");
    // Each strip has a single FG between two blanks. It is in view at three stops, its own and the
    // blanks on both sides, which on reel one is 260 + 5 + 5 of a total weight of 2,214.
    reels(R"(
          3 | BLANK:5? / WILD_2X:44 BAR2:240 BAR3:200 CAMERA:150 BAR1:365+ POPCORN:190 FG:260 SEVEN:90 POPCORN:172
              STAR:120 BAR1:328+
          3 | BLANK:5? / BAR1:365+ SEVEN:82 POPCORN:174 WILD_2X:40 BAR2:240 BAR1:328+ BAR3:200 POPCORN:158 FG:242
              CAMERA:138 STAR:110
          3 | BLANK:5? / SEVEN:76 POPCORN:160 FG:224 BAR1:365+ STAR:100 WILD_2X:36 POPCORN:144 CAMERA:126 BAR1:328+
              BAR3:200 BAR2:240
    )");
    // Wilds weigh 420 of 2,582 on the first of these strips, about one stop in 6, against 44 of
    // 2,214 or one in 50 on the ordinary one. FG has to stay on all three, as a round couldn't be
    // prolonged without it.
    reels("late-show", R"(
          6 | WILD_2X:420 BLANK:30 BAR3:200 BLANK:30 STAR:120 BLANK:30 FG:120 BLANK:30 BAR1:260 BLANK:30
              POPCORN:172 BLANK:30 BAR2:240 BLANK:30 SEVEN:90 BLANK:30 CAMERA:150 BLANK:30 BAR1:290 BLANK:30
              POPCORN:190 BLANK:30
          1 | BLANK:30 / FG:112 BAR1:290 BAR2:240 BAR3:200 SEVEN:82 POPCORN:174 BAR1:260 STAR:110 POPCORN:158
              WILD_2X:390 CAMERA:138
         20 | BAR1:260 BLANK:30 WILD_2X:362 BLANK:30 SEVEN:76 BLANK:30 POPCORN:160 BLANK:30 CAMERA:126
              BLANK:30 BAR1:290 BLANK:30 BAR2:240 BLANK:30 BAR3:200 BLANK:30 POPCORN:144 BLANK:30 STAR:100
              BLANK:30 FG:104 BLANK:30
    )");
    // The 50 for three wilds is multiplied too: 50 x 2 x 2 x 2 = 400. SEVEN pays 300 with one wild
    // and 600 with two.
    lines(1, R"(
        WILD_2X  50   all  WILD_2X
        SEVEN    150  all  SEVEN WILD_2X
        STAR     100  all  STAR WILD_2X
        CAMERA   50   all  CAMERA WILD_2X
        POPCORN  20   all  POPCORN WILD_2X
        BAR3     15   all  BAR3 WILD_2X
        BAR2     10   all  BAR2 WILD_2X
        BAR1     3.8  all  BAR1 WILD_2X
        ANY BAR  1.5  all  BAR3 BAR2 BAR1 WILD_2X
    )");
    symbolsMultiply();
    // No reel can show two tickets at once, so three means one on each reel. The condition doesn't
    // say "on line", which is why tickets beside a blank count.
    add(FreeSpins{.When = "any=3 FG", .Count = "12", .Reels = "late-show"});
    add(Landings{.When = "any>=1 WILD_2X"});
    add(Tips{.Says = "THREE TICKETS ON THE LINE OR BESIDE ITS BLANKS WIN FREE SPINS"});
    // Stops belong to the strips in use. The second part of FG_RETRIGGER, 6 1 20, is read on the
    // late-show strips, where these stops are the tickets.
    presets(
        "FG: 13 17 5 free_game, FG_RETRIGGER: 13 17 5 then 6 1 20, WILD: 1 7 11 mega_win, SEVEN: 15 3 1 super_win, "
        "STAR: 19 21 9 super_win");
    tell("WILD_2X",
         "Stands for any symbol on the line but tickets, and doubles your win. Two of them pay it four times.");
    tell("FG", "Three tickets on the line or next to a blank on it win 12 free spins, and in free spins 12 more.");
    returns(0.9278, 0xb6ce36c5cd39d48a);
}
