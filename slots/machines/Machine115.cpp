/*
 * Describes a three-reel machine whose chilis do two jobs: three of them win free spins, and in
 * free spins they are also coins with prizes. Both parts watch the same symbol, CH.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Three chilis win free spins, in which each chili pays a prize of its own.
MACHINE(Machine115, "Pepperpot Alley") {
    look({.Main = "#142a7a",
          .Accent = "#ffc04a",
          .Buttons = "#f01870",
          .InfoButton = "#12a07a",
          .BackgroundMain = "#6ad0c8",
          .FreeGameMain = "#ff7a5a",
          .Symbols = "* ink=#3a0a2a; S3 seven3; S2 seven2; S1 seven1; B3 bar3; B2 bar2; B1 bar1; CH chili",
          .Music = "machine_music_fiesta",
          .Tunes = ">5 >15 >30"});
    symbols("BLANK W1 S3 S2 S1 B3 B2 B1 CH*");
    reels(R"(
          3 | BLANK:2 B1:2 BLANK:8 CH:10 BLANK:8 S3:3 BLANK:2 S2:2 BLANK:2 B3:3 BLANK:3 S2:6 BLANK:4 S3:3 BLANK:4
            S1:7 BLANK:6 B2:6 BLANK:3 B1:6 BLANK:3 B3:10
          3 | BLANK:5 B2:10 BLANK:9 CH:10 BLANK:9 S3:2 BLANK:2 W1:4 B1:5 BLANK:3 W1:4 BLANK:3 B3:1 S2:3 BLANK:3
            S1:3 BLANK:3 W1:5 BLANK:3 B1:3 W1:4 S3:6
          3 | BLANK:10 S2:5 BLANK:8 CH:10 BLANK:8 S3:1 BLANK:1 S2:1 BLANK:6 B1:6 BLANK:5 B3:4 BLANK:5 B1:6 BLANK:3
            S3:2 BLANK:3 B1:7 BLANK:7 S1:7 BLANK:1 B2:10
    )");
    // W1 stands on the middle strip alone, so a line holds one at most: S3 W1 S3 pays 30, while S3
    // W1 S1 fits just ANY_7 and pays 2.4.
    lines(5, R"(
        777      30   all  W1 S3
        77       20   all  W1 S2
        7        15   all  W1 S1
        BAR3     10   all  W1 B3
        BAR2     5    all  W1 B2
        BAR1     2    all  W1 B1
        ANY_7    2.4  all  W1 S3 S2 S1
        ANY_BAR  0.8  all  W1 B3 B2 B1
    )");
    add(FreeSpins{.When = "any>=3 CH", .Count = "8"});
    // Each value is followed by its weight. The weights add up to 100, so a chili is worth 0.5 +
    // 1.35 + 1.2 = 3.05 on average. Two chilis of 2 and 4 pay 6.
    add(ValuedCoins{.Coin = "CH", .Values = "2:25 3:45 4:30", .In = "FreeSpins", .Pays = true});
    add(Tips{.Says = "THREE CHILIES IN FULL VIEW WIN 8 FREE SPINS"});
    tell("W1", "Stands for any seven or bar on a line.");
    tell("CH",
         "Three of them in full view win 8 free spins. In these each one in full view pays 2, 3 or 4 times your bet.");
    returns(0.9323, 0xad67de02bef7b2fe);
}
