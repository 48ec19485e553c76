/*
 * Sets up a three-reel machine with one line, whose wilds lie in stacks of three. NudgedStacks
 * moves a reel to the middle of its stack, then HeldRespins keeps the full reels and turns the
 * others, until a spin fills no further reel.
 */
#include "slots/engine/parts/Machine.h"

// One line of barrels. A reel that shows any of a stack of them rolls on until it is full, and is held while the others
// turn again.
MACHINE(Machine188, "Cooper's Barrels") {
    look({.Main = "#6a3a1c",
          .Accent = "#ffd08a",
          .Buttons = "#3a7a4a",
          .InfoButton = "#a83a2c",
          .Paper = "#f4e6c8",
          .BackgroundMain = "#f0b878",
          .Symbols =
              "WILD barrel; JUG jug; MALLET mallet; GRAPES grapes; SEVEN color=#a82a2c; BAR3 color=#6a3a1c; BAR2 "
              "color=#6a3a1c; BAR1 color=#6a3a1c",
          .Music = "machine_music_saloon",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN GRAPES MALLET JUG BAR3 BAR2 BAR1 BLANK");
    // Five stops of each reel bring barrels into sight: the wilds at 0 to 2, the blank at 3 and
    // the last blank at 21. Each weighs 8, together 40. Stop 1 shows the full stack, and the nudge
    // leads there from the other four.
    reels(R"(
          1 | WILD:8 WILD:8 WILD:8 BLANK:8 BAR1:290 BLANK:37? SEVEN:76 BLANK:37? BAR2:230 BLANK:37? JUG:144 BLANK:37?
              BAR3:190 BLANK:37? GRAPES:88 BLANK:37? MALLET:122 BLANK:37? BAR1:290 BLANK:37? BAR2:210 BLANK:8
          1 | WILD:8 WILD:8 WILD:8 BLANK:8 BAR2:230 BLANK:37? GRAPES:76 BLANK:37? BAR1:290 BLANK:37? MALLET:110
              BLANK:37? JUG:132 BLANK:37? BAR3:190 BLANK:37? SEVEN:66 BLANK:37? BAR1:290 BLANK:37? BAR2:210 BLANK:8
          1 | WILD:8 WILD:8 WILD:8 BLANK:8 JUG:132 BLANK:37? BAR1:290 BLANK:37? GRAPES:66 BLANK:37? BAR2:230 BLANK:37?
              SEVEN:56 BLANK:37? MALLET:100 BLANK:37? BAR3:190 BLANK:37? BAR1:290 BLANK:37? JUG:122 BLANK:8
    )");
    lines(1, R"(
        WILD     200  all  WILD
        SEVEN    120  all  SEVEN WILD
        GRAPES   80   all  GRAPES WILD
        MALLET   40   all  MALLET WILD
        JUG      25   all  JUG WILD
        BAR3     12   all  BAR3 WILD
        BAR2     6    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD
    )");
    add(NudgedStacks{.Wild = "WILD"});
    add(HeldRespins{.Symbols = "WILD", .PlaysAllHeld = true});
    add(Tips{.Says = "A BARREL ON THE LINE OR BESIDE ITS BLANKS FILLS ITS REEL"});
    // RESPIN shows barrels on the first reel alone, as the stops 6 lie between plain blanks. 2
    // BARRELS fills two reels at once and leaves the last to turn.
    presets("RESPIN: 2 6 6, 2 BARRELS: 0 2 6, WILD: 1 1 1 mega_win, SEVEN: 6 16 12 super_win");
    tell("WILD",
         "Stands for any symbol. Where one is on the line or next to a blank on it, its reel rolls on until it is full "
         "of barrels and stays, and the others turn again, as long as each spin fills another reel.");
    returns(0.9325, 0xe7e049e35d048130);
}
