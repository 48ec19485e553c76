/*
 * Describes a machine with five lines and no wild, whose three kinds of balls pay alone and in
 * mixes. The rows for them go from strict to loose, so a line of balls can fit up to three rows.
 * What awaits() names are the same three balls as in the loosest row.
 */
#include "slots/engine/parts/Machine.h"

// Five lines over three shops. Their golden balls pay most alone, and still well together.
MACHINE(Machine088, "Three Pawnbrokers") {
    look({.Main = "#2a4a34",
          .Accent = "#ffe08a",
          .Buttons = "#a8502a",
          .InfoButton = "#5a3a8a",
          .Paper = "#f0ecd8",
          .BackgroundMain = "#c8b878",
          .Symbols = "BALL_A pawn color=#c8743a; BALL_B pawn color=#b8c4d0; BALL_C pawn color=#f0b82a; WATCH watch; "
                     "RING jewel2; SEVEN color=#a8342a; BAR3 color=#2a4a34; BAR2 color=#2a4a34; BAR1 color=#2a4a34",
          .Music = "machine_music_classic",
          .Tunes = "4 10 50",
          .DancesAwaited = 3});
    oldTimer();
    symbols("BALL_A BALL_B BALL_C SEVEN WATCH RING BAR3 BAR2 BAR1 BLANK");
    // On each strip the copper ball weighs most and the golden one least, as on the first with
    // 259, 189 and 130. Their pays of 160, 400 and 500 run the other way.
    reels(R"(
          3 | BLANK:51 / BAR1:739 BALL_C:130? BAR2:160 WATCH:100 RING:150 BALL_A:259? BAR3:140 SEVEN:80 BAR2:160
              BALL_B:189? RING:130
          3 | BLANK:51 / BAR2:170 BALL_A:241? RING:140 SEVEN:70 BAR1:484 BALL_C:120? BAR3:140 WATCH:90 BALL_B:172?
              BAR1:435 BAR2:160
          3 | BLANK:51 / RING:130 BALL_B:164? BAR1:484 SEVEN:60 BAR2:170 BALL_C:103? WATCH:80 BAR3:140 BALL_A:216?
              BAR1:435 BAR2:150
    )");
    // Three BALL_C fit GOLDEN BALLS at 500, GOLD SILVER at 100 and ANY BALLS at 50. BALL_C BALL_C
    // BALL_B starts at 100, and any BALL_A among other balls leaves 50.
    lines(5, R"(
        GOLDEN BALLS  500  all  BALL_C
        SILVER BALLS  400  all  BALL_B
        COPPER BALLS  160  all  BALL_A
        GOLD SILVER   100   all  BALL_C BALL_B
        ANY BALLS     50   all  BALL_C BALL_B BALL_A
        SEVEN         50   all  SEVEN
        WATCH         25   all  WATCH
        RING          10    all  RING
        BAR3          10    all  BAR3
        BAR2          5    all  BAR2
        BAR1          2.6  all  BAR1
        ANY BAR       1.2 all  BAR3 BAR2 BAR1
    )");
    awaits("all BALL_A BALL_B BALL_C on lines");
    presets("GOLD: 3 11 11 mega_win, BALLS: 11 3 3 super_win, SEVEN: 15 7 7 big_win");
    tell("BALL_A BALL_B BALL_C",
         "The pawnbrokers' balls pay as soon as three of them hang on a line, whatever their metal. They take their "
         "time, and are worth it.");
    returns(0.9297, 0x058b65adde812f73);
}
