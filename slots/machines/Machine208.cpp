/*
 * Sets up five lines without wilds, and pays for a window full of crowns that take the place of
 * the lines. Crowns lie in stacks of three, just as high as the window, so a full window needs
 * each reel to stop in the middle of a stack. Anything less is left to the lines.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of old books. A window full of crowns is a library of its own.
MACHINE(Machine208, "Two Crowns Bindery") {
    look({.Main = "#5a1418",
          .Accent = "#ffe8b8",
          .Buttons = "#2a5a5a",
          .InfoButton = "#a8702a",
          .Paper = "#f4ead4",
          .BackgroundMain = "#d8b088",
          .Symbols = "GOLD crown color=#d89a1c; SILVER crown color=#b8c4d0; BOOK tome; QUILL quill; SEVEN "
                     "color=#8a1c24; CLOVER color=#2a6a4a; DIAMOND color=#a83a2a",
          .Music = "machine_music_temple",
          .Tunes = "5 15"});
    oldTimer();
    symbols("GOLD SILVER BOOK QUILL SEVEN CLOVER DIAMOND");
    // Gold and silver stacks lie apart, so a reel full of crowns is of one colour. The middle of a
    // stack is at stop 3 or 10.
    reels(R"(
          3 | DIAMOND:900 CLOVER:800 GOLD:160 GOLD:160 GOLD:160 DIAMOND:900 SEVEN:400 CLOVER:800 QUILL:600 SILVER:220
              SILVER:220 SILVER:220 DIAMOND:900 BOOK:500 CLOVER:800 QUILL:600
          3 | CLOVER:800 QUILL:600 SILVER:210 SILVER:210 SILVER:210 DIAMOND:900 BOOK:480 CLOVER:800 DIAMOND:900
              GOLD:150 GOLD:150 GOLD:150 CLOVER:800 SEVEN:380 QUILL:600 DIAMOND:900
          3 | QUILL:600 DIAMOND:900 GOLD:140 GOLD:140 GOLD:140 CLOVER:800 BOOK:460 DIAMOND:900 CLOVER:800 SILVER:200
              SILVER:200 SILVER:200 SEVEN:360 DIAMOND:900 QUILL:600 CLOVER:800
    )");
    // Nine golds fit the mixed row, too, but are to get 200. Without alone, five lines of GOLD
    // would add 5 times 20.
    anywhere(R"(
        GOLD STACK    200  any=9  GOLD
        SILVER STACK  150  any=9  SILVER
        MIXED STACK   100  any=9  GOLD SILVER
    )")
        .alone();
    // CROWNS is for both colours on a line: GOLD SILVER GOLD makes 6.
    lines(5, R"(
        GOLD     20   all  GOLD
        SILVER   12   all  SILVER
        CROWNS   6    all  GOLD SILVER
        SEVEN    15   all  SEVEN
        BOOK     9   all  BOOK
        QUILL    5.6    all  QUILL
        CLOVER   2    all  CLOVER
        DIAMOND  1.4  all  DIAMOND
    )");
    // MIXED has silver in the middle, as that strip has its two stacks the other way round.
    presets("GOLD: 3 10 3 mega_win, MIXED: 3 3 3 mega_win, BOOK: 13 6 6");
    tell("GOLD SILVER",
         "Crowns come in stacks. A window full of them pays 100 times your bet, all in silver 150 and all in gold 200, "
         "in place of the lines.");
    returns(0.9282, 0x105d354e2bb5e4f1);
}
