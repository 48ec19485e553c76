/*
 * Ties a held reel to a single symbol. LIVE on the line marks a reel that is full of bulbs, so the
 * hold and the awaited line can be stated with plain symbol names. WILD and LIVE form the group
 * BULBS, and they pay and stand in alike.
 */
#include "slots/engine/parts/Machine.h"

// One line in the power station. A reel full of bulbs stays under current for the next spin.
MACHINE(Machine153, "Powerhouse Sparks") {
    look({.Main = "#1c3a5a",
          .Accent = "#fff49a",
          .Buttons = "#d8602c",
          .InfoButton = "#2a8a8a",
          .Paper = "#f0f0e4",
          .BackgroundMain = "#a8d8f8",
          .Symbols = "WILD bulb; LIVE live; SEVEN color=#c8402c; DIAL dial; COIL coil; BELL color=#c8861c; BAR3 "
                     "color=#1c3a5a; BAR2 color=#1c3a5a; BAR1 color=#1c3a5a",
          .Music = "machine_music_neon",
          .Tunes = "10 25"});
    oldTimer();
    symbols("WILD LIVE SEVEN DIAL COIL BELL BAR3 BAR2 BAR1 BLANK");
    group("BULBS", "WILD LIVE");
    // LIVE sits between two WILD on each strip. When it stops on the line at place 2, the rows
    // above and below show the WILD of places 1 and 3, and the reel is full. Moving one of them
    // would break the link between LIVE and a full reel.
    reels(R"(
          2 | BLANK:49? WILD:44 LIVE:44 WILD:44 BLANK:49? BAR1:200 BLANK:49? SEVEN:70 BLANK:49? BAR2:160
              BLANK:49? COIL:130 BLANK:49? BAR3:140 BLANK:49? DIAL:90 BLANK:49? BELL:120 BLANK:49? BAR1:190
          2 | BLANK:49? WILD:40 LIVE:40 WILD:40 BLANK:49? BAR2:170 BLANK:49? DIAL:80 BLANK:49? BAR1:200 BLANK:49?
              BELL:110 BLANK:49? COIL:120 BLANK:49? BAR3:140 BLANK:49? SEVEN:60 BLANK:49? BAR1:180
          2 | BLANK:49? WILD:36 LIVE:36 WILD:36 BLANK:49? COIL:120 BLANK:49? BAR1:200 BLANK:49? DIAL:70 BLANK:49?
              BAR2:170 BLANK:49? SEVEN:50 BLANK:49? BELL:100 BLANK:49? BAR3:140 BLANK:49? BAR1:180
    )");
    lines(1, R"(
        BULBS    150  all  BULBS
        SEVEN    70   all  SEVEN BULBS
        DIAL     40   all  DIAL BULBS
        BELL     25   all  BELL BULBS
        COIL     15   all  COIL BULBS
        BAR3     15   all  BAR3 BULBS
        BAR2     9    all  BAR2 BULBS
        BAR1     5    all  BAR1 BULBS
        ANY BAR  2    all  BAR3 BAR2 BAR1 BULBS
    )");
    awaits("all LIVE on line");
    // Only LIVE holds a reel. A WILD on the line has a blank on one side, so that reel is not
    // full.
    add(HeldReels{.Symbols = "LIVE",
                  .Games = 1,
                  .Hum = "reel_hum",
                  .Invites = "A Reel Full of Bulbs Stays Lit for One Spin",
                  .Says = "STAYS LIT"});
    presets("LIVE: 2 0 0, BULBS: 2 2 2 mega_win, SEVEN: 7 17 13 super_win");
    tell("WILD LIVE",
         "Bulbs stand for any symbol on the line. If they fill a whole reel, it stays lit for your next spin.");
    returns(0.9357, 0xdc5fb735f7ea4a5f);
}
