/*
 * Sets up three reels with one line, pianos that are pushed into it, and a side reel that counts
 * only for big bets. What is written first holds for small bets. From 5,000 on, strips, pays and
 * the side reel are set again, while the nudges, the presets and the symbols' numbers carry on.
 * The stops keep their order in both sets, so the presets fit both.
 */
#include "slots/engine/parts/Machine.h"

// One line of furniture. A piano that stops beside it is pushed into it, and for big bets the van's load beside the
// machine multiplies each win.
MACHINE(Machine222, "Removal Van Shuffle") {
    look({.Main = "#8a4a1c",
          .Accent = "#ffe08a",
          .Buttons = "#2a7a9a",
          .InfoButton = "#b83a3a",
          .Paper = "#f6ecd6",
          .BackgroundMain = "#c8e0e8",
          .Symbols = "PIANO piano; SOFA sofa; CLOCK grandfather; CRATE movingbox; SEVEN color=#c83a2a; BAR3 "
                     "color=#7a3c14; BAR2 "
                     "color=#7a3c14; BAR1 color=#7a3c14",
          .Music = "machine_music_saloon",
          .Tunes = "10"});
    oldTimer();
    symbols("PIANO SEVEN SOFA CLOCK CRATE BAR3 BAR2 BAR1 BLANK X2=2 X4=4 X5=5 X10=10 X25=25");
    // Symbols have the odd stops with a blank on either side. A piano next to the line therefore
    // always has a blank on it, which is what a push needs.
    reels(R"(
         17 | BLANK:56 / BAR2:260 CRATE:200 CLOCK:140 BAR3:200 SEVEN:90 CRATE:180 BAR1:280 BAR3:180 PIANO:60 BAR1:252
              SOFA:110
          7 | BLANK:56 / BAR1:280 SEVEN:82 BAR2:260 PIANO:56 BAR1:252 BAR3:200 CRATE:200 CLOCK:128 BAR3:180 SOFA:102
              CRATE:180
         19 | BLANK:56 / CRATE:200 CLOCK:118 BAR3:200 SOFA:92 BAR2:260 BAR1:280 BAR3:180 CRATE:180 SEVEN:76 PIANO:50
              BAR1:252
    )");
    reels("load", R"(
          4 | X2:120 BLANK:21 X5:45 BLANK:40 X25:4 BLANK:40 X4:50 BLANK:30 X10:20 BLANK:30
    )");
    lines(1, R"(
        PIANO    200  all  PIANO
        SEVEN    120  all  SEVEN PIANO
        SOFA     80   all  SOFA PIANO
        CLOCK    45   all  CLOCK PIANO
        CRATE    16   all  CRATE PIANO
        BAR3     12   all  BAR3 PIANO
        BAR2     10   all  BAR2 PIANO
        BAR1     6    all  BAR1 PIANO
        ANY BAR  2    all  BAR3 BAR2 BAR1 PIANO
    )");
    add(Nudges{.Symbols = "PIANO"});
    // With IsForShow the reel turns but leaves the win as it is.
    add(SideReel{.Reel = "load", .IsForShow = true});
    // In NUDGES the first reel stops at 16, just before the piano at 17, and the second at 8, just
    // after the one at 7. Both are pushed in and complete the line with the sofa at 7 on the
    // third.
    presets("PIANO: 17 7 19 super_win, NUDGES: 16 8 7 super_win, SEVEN: 9 3 17 mega_win, CLOCK: 5 15 3 super_win");
    tell("PIANO", "Stands for any symbol on the line. Above or below a blank on the line, it is pushed into it.");
    tell("X10",
         "From bets of 5,000 on, a number in the middle of the reel at the left multiplies your win. For smaller bets "
         "it doesn't count.");
    returns(0.9348, 0x0032926a8422e7da);

    fromBet(5000);
    reels(R"(
         17 | BLANK:68 / BAR2:260 CRATE:200 CLOCK:140 BAR3:200 SEVEN:90 CRATE:180 BAR1:280 BAR3:180 PIANO:60 BAR1:252
              SOFA:110
          7 | BLANK:68 / BAR1:280 SEVEN:82 BAR2:260 PIANO:56 BAR1:252 BAR3:200 CRATE:200 CLOCK:128 BAR3:180 SOFA:102
              CRATE:180
         19 | BLANK:68 / CRATE:200 CLOCK:118 BAR3:200 SOFA:92 BAR2:260 BAR1:280 BAR3:180 CRATE:180 SEVEN:76 PIANO:50
              BAR1:252
    )");
    // Of a weight of 400, 201 lies on blanks, which leave a win as it is. Counting those as 1, the
    // average is 817 / 400, about 2, against pays of half or a little less.
    reels("load", R"(
          4 | X2:141 BLANK:21 X5:12 BLANK:50 X25:2 BLANK:50 X4:36 BLANK:40 X10:8 BLANK:40
    )");
    lines(1, R"(
        PIANO    100  all  PIANO
        SEVEN    55   all  SEVEN PIANO
        SOFA     40   all  SOFA PIANO
        CLOCK    22   all  CLOCK PIANO
        CRATE    8    all  CRATE PIANO
        BAR3     6    all  BAR3 PIANO
        BAR2     5    all  BAR2 PIANO
        BAR1     3    all  BAR1 PIANO
        ANY BAR  1    all  BAR3 BAR2 BAR1 PIANO
    )");
    // Takes the place of the reel for show, so a sofa at 40 beside X4 pays 160.
    add(SideReel{.Reel = "load"});
    returns(0.9329, 0xbffc456a1a131647);
}
