#include "slots/engine/parts/Machine.h"

// One line along the ropewalk. Men at both ends of the rope hold their reels, and the middle one turns again as long as
// it wins.
MACHINE(Machine177, "Ropewalk Tug") {
    look({.Main = "#2a4a6a",
          .Accent = "#ffe0a8",
          .Buttons = "#b8542a",
          .InfoButton = "#2a8a7a",
          .Paper = "#f2ead4",
          .BackgroundMain = "#c8d8e0",
          .Symbols = "WILDR tug; KNOT knot; WINCH winch; SPIKE spike; SEVEN color=#b83a2c; BAR3 color=#2a4a6a; BAR2 "
                     "color=#2a4a6a; BAR1 color=#2a4a6a",
          .Music = "machine_music_sea",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILDR KNOT SEVEN WINCH SPIKE BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:17? / BAR1:300 WILDR:94 SPIKE:202 BAR2:240 KNOT:94 BAR1:270 WINCH:148 BAR3:210 SEVEN:108 SPIKE:162
              BAR2:220
          9 | BLANK:17? / BAR2:260 SPIKE:188 BAR1:300 WINCH:136 KNOT:108 BAR3:210 BAR2:220 SEVEN:94 SPIKE:162
              WINCH:122 BAR1:270
          5 | BLANK:17? / BAR1:280 WINCH:122 WILDR:80 BAR2:260 SPIKE:176 BAR3:210 KNOT:68 BAR1:270 SPIKE:148 SEVEN:80
              BAR2:220
    )");
    reels("taut", R"(
          3 | = 1
          9 | BLANK:90 / BAR3:220 SPIKE:202 BAR2:260 WINCH:162 KNOT:108 BAR1:280 SPIKE:176 SEVEN:122 BAR2:240
              WINCH:136 BAR1:270
          5 | = 3
    )");
    reels("firm", R"(
          3 | = 1
          9 | BLANK:180 / BAR2:260 SPIKE:188 BAR1:300 WINCH:122 KNOT:68 BAR3:210 BAR2:220 SEVEN:80 SPIKE:162 BAR1:280
              BAR1:270
          5 | = 3
    )");
    reels("slack", R"(
          3 | = 1
          9 | BLANK:400 / BAR2:260 SPIKE:136 BAR1:300 WINCH:68 KNOT:28 BAR3:150 BAR2:220 SEVEN:40 SPIKE:122 BAR1:280
              BAR1:270
          5 | = 3
    )");
    lines(1, R"(
        KNOT    250  all  KNOT WILDR
        SEVEN    150  all  SEVEN WILDR
        WINCH    60   all  WINCH WILDR
        SPIKE     25   all  SPIKE WILDR
        BAR3     12   all  BAR3 WILDR
        BAR2     6    all  BAR2 WILDR
        BAR1     4    all  BAR1 WILDR
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILDR
    )");
    awaits("any=2 WILDR on line");
    add(HeldRespins{.Symbols = "WILDR",
                    .Reels = 2,
                    .AreWhileWins = true,
                    .Sets = "taut:2 firm:6 slack:1",
                    .LaterSets = "taut:2 firm:2 slack:1",
                    .LaterFrom = 5});
    presets(
        "TUG: 3 9 5 mega_win, RESPIN: 3 0 5, KNOT: 9 9 13 mega_win, SEVEN: 17 15 19 super_win, WINCH: 13 7 3 big_win");
    tell("WILDR",
         "Stands for any symbol on the line. Two of them hold the outer reels, and the middle one turns again and "
         "again, as long as it wins.");
    returns(0.9300, 0x926a2626fe470dec);
}
