/*
 * Describes a machine with one line that pays in two ways: by rows of equal symbols, and by a
 * count of hearts. The hearts are in no row of the line pays, so they win by the count alone. WILD
 * belongs to both.
 */
#include "slots/engine/parts/Machine.h"

// One line of letters. Hearts on all three reels are counted, up to nine; a wild is a heart, too.
MACHINE(Machine084, "Valentine Sorting Office") {
    look({.Main = "#a82a40",
          .Accent = "#ffe0d0",
          .Buttons = "#2a6a9a",
          .InfoButton = "#c8861c",
          .Paper = "#fff0e4",
          .BackgroundMain = "#ffc8c8",
          .Symbols = "HEART heart; HEART_2 heart2; HEART_3 heart3; WILD wild color=#b0283a; STAMP stamp; LETTER "
                     "letter; BAR3 color=#2a5a8a; BAR2 color=#2a5a8a; BAR1 color=#2a5a8a",
          .Music = "machine_music_blossom",
          .Tunes = "5"});
    oldTimer();
    symbols("WILD HEART HEART_2 HEART_3 STAMP LETTER BAR3 BAR2 BAR1 BLANK");
    // The blank before the slash stands in front of each symbol that follows, so symbols have the
    // odd stops. HEART_3, the second symbol, is at stop 3, as the preset for nine hearts shows.
    reels(R"(
          3 | BLANK:24? / BAR1:396 HEART_3:80 BAR2:330 HEART:308 STAMP:100 HEART_2:162 BAR3:286 LETTER:120 WILD:72
              BAR1:396 LETTER:110
          3 | BLANK:24? / BAR2:330 HEART_3:73 BAR1:396 HEART:286 BAR3:286 HEART_2:154 LETTER:120 STAMP:90 WILD:64
              BAR2:330 LETTER:100
          3 | BLANK:24? / LETTER:110 HEART_3:64 BAR1:396 HEART:264 BAR2:330 HEART_2:144 BAR3:286 STAMP:80 WILD:54
              BAR1:374 LETTER:100
    )");
    lines(1, R"(
        STAMP    75  all  STAMP WILD
        LETTER   30  all  LETTER WILD
        BAR3     12  all  BAR3 WILD
        BAR2     7  all  BAR2 WILD
        BAR1     4   all  BAR1 WILD
        ANY BAR  2   all  BAR3 BAR2 BAR1 WILD
    )");
    // HEART_3 HEART_2 WILD count 3 + 2 + 1 = 6 and pay 50. HEART_3 HEART_3 BAR1 would also make 6,
    // but the last reel has no heart. With one on each reel the sum is from 3 to 9, which are just
    // the counts listed.
    add(CountedPays{.Name = "Hearts",
                    .Symbols = "HEART:1 WILD:1 HEART_2:2 HEART_3:3",
                    .Pays = "3:5 4:10 5:25 6:50 7:150 8:500 9:1000",
                    .AreOnEveryReel = true});
    add(Tips{.Says = "HEARTS COUNT ONLY IF EACH REEL BRINGS SOME TO THE LINE"});
    presets("9 HEARTS: 3 3 3 mega_win, 6 HEARTS: 11 11 11 super_win, 3 HEARTS: 7 7 7 big_win");
    tell("WILD", "Stands for any symbol on the line, and counts as one heart: three wilds are three hearts.");
    tell("HEART HEART_2 HEART_3",
         "With hearts all along the line they are counted: 3 pay 5, 4 pay 10, 5 pay 25, 6 pay 50, 7 pay 150, 8 pay 500 "
         "and 9 pay 1,000 times your bet.");
    returns(0.9336, 0x3f2772fd5425f711);
}
