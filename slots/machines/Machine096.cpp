/*
 * Describes a machine of one line on which SKELETON is wild but multiplies nothing. Its second set
 * of reels is the first one with heavier blanks, so symbols, pays, order and presets hold for
 * both.
 */
#include "slots/engine/parts/Machine.h"

// One line of a thousand keys. The skeleton key fits every lock.
MACHINE(Machine096, "Keyring Locksmith") {
    look({.Main = "#5a3424",
          .Accent = "#ffe0a0",
          .Buttons = "#3a6a7a",
          .InfoButton = "#8a3a2a",
          .Paper = "#f0e6d4",
          .BackgroundMain = "#c8a080",
          .Symbols = "SKELETON skeleton; KEY key color=#c8861c; LOCK lock; SEVEN color=#a8342a; BELL color=#c8861c; "
                     "BAR3 color=#5a3424; BAR2 color=#5a3424; BAR1 color=#5a3424",
          .Music = "machine_music_clockwork",
          .Tunes = "10"});
    oldTimer();
    symbols("SKELETON SEVEN LOCK KEY BELL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:35? / BAR1:294+ SKELETON:60 BAR2:160 LOCK:90 BELL:150 SEVEN:70 BAR3:140 KEY:110 BAR2:160 BAR1:294+
              BELL:130
          3 | BLANK:35? / BAR3:140 SEVEN:63 BELL:150 LOCK:81 BAR2:160 SKELETON:54 BAR1:294+ BELL:130 BAR1:294+ BAR2:160
              KEY:99
          3 | BLANK:35? / KEY:85 BAR2:160 BAR1:294+ BELL:130 BAR1:294+ SKELETON:46 BAR2:160 LOCK:70 BELL:150 SEVEN:54
              BAR3:140
    )");
    // The row 2 KEYS counts SKELETON and not KEY. Two of them beside any paying symbol win more by
    // that symbol's row, at least the 6.8 of BAR1, so 5 is what they pay beside a blank.
    lines(1, R"(
        SKELETON  500  all    SKELETON
        SEVEN     200  all    SEVEN SKELETON
        LOCK      140   all    LOCK SKELETON
        KEY       90   all    KEY SKELETON
        BELL      40   all    BELL SKELETON
        BAR3      40   all    BAR3 SKELETON
        BAR2      20   all    BAR2 SKELETON
        BAR1      6.8   all    BAR1 SKELETON
        2 KEYS    5    any=2  SKELETON
        ANY BAR   1.9  all    BAR3 BAR2 BAR1 SKELETON
    )");
    presets("KEY: 15 21 1");
    tell("SKELETON", "On the line it stands for any symbol, and two of them pay at least 5 times your bet.");
    returns(0.9254, 0xd27fb255a8580f40);

    forOthers(3);
    // Raises the weight of each blank from 35 to 58. The first reel then weighs 1658 + 11 * 58 =
    // 2296 instead of 2043, and winning lines become rarer while the stops stay where they are.
    blanks(58);
    returns(0.6490, 0x4879fe1ea96ff028);
}
