/*
 * Sets up a one-line machine with two separate kinds of wins: usual rows of three alike, and a
 * count of sevens over the whole line. Sevens appear in no row, so the two never pay for the same
 * symbols.
 */
#include "slots/engine/parts/Machine.h"

// One line of cloth labels. The sevens on it are counted, however many each label has: nine of them win most.
MACHINE(Machine053, "Sevenfold Tailor") {
    look({.Main = "#2a2c3c",
          .Accent = "#ffd9a0",
          .Buttons = "#b03a3a",
          .InfoButton = "#3a6a7a",
          .Paper = "#f0e8d8",
          .BackgroundMain = "#d8c8b0",
          .Symbols = "7 seven; 77 seven2; 777 seven3; BUTTON button; BAR3 color=#3a4a6a; BAR2 color=#3a4a6a; BAR1 "
                     "color=#3a4a6a",
          .Music = "machine_music_classic",
          .Tunes = "10"});
    oldTimer();
    symbols("7 77 777 BUTTON BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:48? / BAR1:180 777:80 BAR2:150 7:208 BUTTON:100 77:144 BAR3:140 7:208 BAR1:180 BUTTON:100
              BAR2:150
          3 | BLANK:48? / BAR2:150 777:72 BAR1:180 7:192 BAR3:140 77:136 BUTTON:100 7:192 BAR1:180 BUTTON:90 BAR2:150
          3 | BLANK:48? / BAR1:180 777:60 BUTTON:90 7:176 BAR2:150 77:126 BAR3:140 7:176 BAR1:180 BAR2:150 BUTTON:90
    )");
    lines(1, R"(
        BUTTON   40  all  BUTTON
        BAR3     20  all  BAR3
        BAR2     10  all  BAR2
        BAR1     6   all  BAR1
        ANY BAR  2   all  BAR3 BAR2 BAR1
    )");
    // A seven needn't be on all reels: 777 beside two blanks counts 3 and gives the bet back, and
    // 777 77 with a bar counts 5 and pays 10. Counts of 1 and 2 pay nothing. About 0.75 of the
    // return of 0.9327 comes from here, so small changes weigh heavily.
    add(CountedPays{.Name = "Sevens", .Symbols = "7:1 77:2 777:3", .Pays = "3:1 4:5 5:10 6:25 7:75 8:200 9:1000"});
    // Stop 3 is 777 on each reel, 3 * 3 = 9, and stop 11 is 77, 3 * 2 = 6.
    presets("9 SEVENS: 3 3 3 mega_win, 6 SEVENS: 11 11 11 super_win, BUTTON: 9 13 5 big_win");
    tell("7 77 777",
         "Sevens on the line are counted: 3 give your bet back, 4 pay 5, 5 pay 10, 6 pay 25, 7 pay 75, 8 pay 200 and 9 "
         "pay 1,000 times your bet.");
    returns(0.9327, 0x2921d0b1f26c777b);
}
