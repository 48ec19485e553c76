/*
 * Sets up a one-line machine where two kinds of wild share a group name in the pay rules, though
 * only WILD3X multiplies. The line is judged where the reels stop, and then the last reel may
 * still shift by one stop if that pays more.
 */
#include "slots/engine/parts/Machine.h"

// One line of trains. The third track has points: half the time it moves by one place if that wins more.
MACHINE(Machine058, "Signal Box Three") {
    look({.Main = "#a82824",
          .Accent = "#fff0c0",
          .Buttons = "#2a6a4a",
          .InfoButton = "#2a5a9a",
          .Paper = "#f4ecdc",
          .BackgroundMain = "#a8d0e8",
          .Symbols = "WILD3X signal3; WILD signal; SEVEN color=#b02a24; ENGINE engine; LAMP lamp; "
                     "BAR3 color=#2a4a3a; BAR1 color=#2a4a3a",
          .Music = "machine_music_clockwork",
          .Tunes = ">5 >20"});
    oldTimer();
    symbols("WILD3X=3 WILD SEVEN ENGINE LAMP BAR3 BAR1 BLANK");
    group("WILDS", "WILD3X WILD");
    reels(R"(
          3 | BLANK:64? / BAR1:324+ WILD:40 BAR3:170 ENGINE:100 LAMP:150 SEVEN:80 BAR3:150 WILD3X:14 LAMP:130 BAR1:294+
              ENGINE:70
          3 | BLANK:64? / BAR3:180 WILD:36 BAR1:293+ SEVEN:70 LAMP:150 ENGINE:90 BAR1:266+ WILD3X:12 BAR3:170 LAMP:120
              BAR1:240+
          3 | BLANK:64? / LAMP:130 WILD:32 BAR1:281+ ENGINE:80 BAR3:180 SEVEN:60 BAR1:267+ WILD3X:10 LAMP:120 BAR3:160
              BAR1:240+
    )");
    // The mark on 1000! keeps the multipliers off that prize: three WILD3X pay 1,000, not 27,000.
    // SEVEN with two WILD3X pays 100 x 3 x 3 = 900.
    lines(1, R"(
        WILDS    1000!  all  WILDS
        SEVEN    100    all  SEVEN WILDS
        ENGINE   60     all  ENGINE WILDS
        LAMP     25     all  LAMP WILDS
        BAR3     14     all  BAR3 WILDS
        BAR1     4      all  BAR1 WILDS
        ANY BAR  1.7    all  BAR3 BAR1 WILDS
    )");
    symbolsMultiply();
    // Blanks and symbols take turns on the strip and no rule pays a blank, so a shift can only
    // help when the reel has stopped on a blank. Stops 11 7 12 show SEVEN SEVEN BLANK; with chance
    // 0.49 reel three moves to stop 11, and the line pays 100.
    add(Nudges{.Reels = "3", .Chance = 0.49, .AreForWins = true});
    presets("SIGNALS: 3 3 3 mega_win, POINTS: 11 7 12, ENGINE: 7 11 7 big_win");
    tell("WILD WILD3X",
         "Signals stand for any symbol on the line, and each one with three arms triples the win. Three signals pay as "
         "listed.");
    tell("SEVEN ENGINE LAMP",
         "The third reel has points: if a neighbour wins more, it may still be switched onto the line.");
    returns(0.9334, 0xb1321d2b3c7411fe);
}
