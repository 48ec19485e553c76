/*
 * Sets up a three-reel game with one line and no free spins, in which sevens come in three
 * colours, each with a doubling twin. A twin completes lines of its own colour or of mixed sevens,
 * and symbolsMultiply then applies the values given in the symbol list to the prize of the line.
 */
#include "slots/engine/parts/Machine.h"

// One line on the omnibus. Sevens on the upper deck count double, and multiply each other.
MACHINE(Machine178, "Double Decker Sevens") {
    look({.Main = "#b82420",
          .Accent = "#fff4d8",
          .Buttons = "#1f4a8a",
          .InfoButton = "#2a8a5a",
          .Paper = "#faf2e0",
          .BackgroundMain = "#b8d8e8",
          .Symbols = "2XH7 double7 color=#d8343a; 2XM7 double7 color=#1f5aa8; 2XL7 double7 color=#a0e87c; H7 seven "
                     "color=#d8343a; M7 seven color=#1f5aa8; L7 seven color=#a0e87c; BUS bus; BAR3 color=#5a1a1c; BAR2 "
                     "color=#5a1a1c; BAR1 color=#5a1a1c",
          .Music = "machine_music_fiesta",
          .Tunes = ">3 10"});
    oldTimer();
    symbols("2XH7=2 2XM7=2 2XL7=2 H7 M7 L7 BUS BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:30? / BAR1:335+ H7:80 BAR2:160 2XL7:50 L7:130 BUS:110 M7:100 2XH7:24 BAR3:140 2XM7:34 BAR1:319+
          3 | BLANK:30? / BAR2:170 2XM7:30 L7:120 H7:70 BAR1:339+ 2XL7:46 BAR3:140 M7:90 BUS:100 2XH7:20 BAR1:305+
          3 | BLANK:30? / L7:110 2XH7:16 BAR1:339+ M7:80 BAR2:170 2XL7:40 BUS:90 BAR3:140 H7:60 2XM7:26 BAR1:305+
    )");
    // Doubles are listed with the sevens alone, so they can't complete a line of buses or bars. A
    // line of H7, 2XM7 and L7 is mixed and pays 25 times 2, or 50.
    lines(1, R"(
        H7       100  all  H7 2XH7
        M7       100   all  M7 2XM7
        L7       60   all  L7 2XL7
        ANY 7    25   all  H7 M7 L7 2XH7 2XM7 2XL7
        BUS      50   all  BUS
        BAR3     30   all  BAR3
        BAR2     18    all  BAR2
        BAR1     3.2   all  BAR1
        ANY BAR  1.3  all  BAR3 BAR2 BAR1
    )");
    add(Landings{.When = "any>=1 2XH7 2XM7 2XL7 on line"});
    symbolsMultiply();
    // The first preset stops on 2XH7 three times, which pays 100 times 2 times 2 times 2, or 800.
    presets("DOUBLES: 15 19 3 mega_win, BUS: 11 17 13 big_win");
    tell("2XH7 2XM7 2XL7", "A double seven doubles the win. Three of them pay eight times as much.");
    returns(0.9356, 0xb4a4c86fb0d95967);
}
