/*
 * Sets up a machine of three reels and one line with held respins. A seesaw at each end of the
 * line holds its reel, and the middle one turns again on one of three sets of strips until it
 * fails to win. These sets differ from the base strips in the middle reel alone, above all in the
 * weight of its blanks.
 */
#include "slots/engine/parts/Machine.h"

// One line in the playground. Children at both ends of the seesaw hold their reels, and the middle one turns again as
// long as it wins.
MACHINE(Machine074, "Seesaw Playground") {
    look({.Main = "#d85a2a",
          .Accent = "#fff0a0",
          .Buttons = "#2a8ac8",
          .InfoButton = "#5aa83a",
          .Paper = "#fbf6e4",
          .BackgroundMain = "#a8e0f8",
          .Symbols = "WILDR seesaw; SLIDE slide; SWING swing; PAIL pail; SEVEN color=#d8382c; BAR3 color=#2a7ab8; BAR2 "
                     "color=#2a7ab8; BAR1 color=#2a7ab8",
          .Music = "machine_music_candy",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILDR SLIDE SEVEN SWING PAIL BAR3 BAR2 BAR1 BLANK");
    // A blank goes before each symbol after the slash, so the nth symbol sits at stop 2n - 1:
    // WILDR, second on the first reel and third on the last, is at 3 and 5, as in the presets.
    reels(R"(
          3 | BLANK:17? / BAR1:300 WILDR:94 PAIL:202 BAR2:240 SLIDE:94 BAR1:270 SWING:148 BAR3:210 SEVEN:108 PAIL:162
              BAR2:220
          9 | BLANK:17? / BAR2:260 PAIL:188 BAR1:300 SWING:136 SLIDE:108 BAR3:210 BAR2:220 SEVEN:94 PAIL:162 SWING:122
              BAR1:270
          5 | BLANK:17? / BAR1:280 SWING:122 WILDR:80 BAR2:260 PAIL:176 BAR3:210 SLIDE:68 BAR1:270 PAIL:148 SEVEN:80
              BAR2:220
    )");
    // The ends must keep the base strips, or a held stop could show something else than the
    // seesaw.
    reels("sunny", R"(
          3 | = 1
          9 | BLANK:90 / BAR3:220 PAIL:202 BAR2:260 SWING:162 SLIDE:108 BAR1:280 PAIL:176 SEVEN:122 BAR2:240 SWING:136
              BAR1:270
          5 | = 3
    )");
    reels("breezy", R"(
          3 | = 1
          9 | BLANK:180 / BAR2:260 PAIL:188 BAR1:300 SWING:122 SLIDE:68 BAR3:210 BAR2:220 SEVEN:80 PAIL:162 BAR1:280
              BAR1:270
          5 | = 3
    )");
    // Its 11 blanks weigh 4,400 against 1,874 for its symbols, so only about 30 turns in 100 win.
    reels("rainy", R"(
          3 | = 1
          9 | BLANK:400 / BAR2:260 PAIL:136 BAR1:300 SWING:68 SLIDE:28 BAR3:150 BAR2:220 SEVEN:40 PAIL:122 BAR1:280
              BAR1:270
          5 | = 3
    )");
    lines(1, R"(
        SLIDE    250  all  SLIDE WILDR
        SEVEN    150  all  SEVEN WILDR
        SWING    60   all  SWING WILDR
        PAIL     25   all  PAIL WILDR
        BAR3     12   all  BAR3 WILDR
        BAR2     6    all  BAR2 WILDR
        BAR1     4    all  BAR1 WILDR
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILDR
    )");
    awaits("any=2 WILDR on line");
    // No middle strip has a seesaw, so two is the most a line can hold. Between them each symbol
    // but a blank wins, and the first blank ends the respins. Sunny is drawn 2 times in 9 at first
    // and 2 in 5 later.
    add(HeldRespins{.Symbols = "WILDR",
                    .Reels = 2,
                    .AreWhileWins = true,
                    .Sets = "sunny:2 breezy:6 rainy:1",
                    .LaterSets = "sunny:2 breezy:2 rainy:1",
                    .Announced = 1,
                    .Music = "respins_music"});
    presets(
        "SEESAW: 3 9 5 mega_win, RESPIN: 3 0 5, SLIDE: 9 9 13 mega_win, SEVEN: 17 15 19 super_win, SWING: 13 7 3 "
        "big_win");
    tell("WILDR",
         "Stands for any symbol on the line. One at each end holds both reels, and the middle one turns again and "
         "again, as long as it wins.");
    returns(0.9271, 0x663d51c998b0354e);
}
