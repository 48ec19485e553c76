/*
 * Varies Machine089 with its own look, strips, pays and drum prizes. It takes over the drums' rule
 * and changes just some of its fields, so the rest still follows the other machine. Bets from 5000
 * on get a second setting with heavier blanks.
 */
#include "slots/engine/parts/Machine.h"

// The drums of Machine089 on the march, which pay a little better, behind a line of uniforms that wins more often.
MACHINE(Machine227, "Drummer's Parade") {
    LIKE(Machine089);
    look({.Main = "#b0482a",
          .Accent = "#fff0a8",
          .Buttons = "#2a7a5a",
          .InfoButton = "#2a6ab0",
          .Paper = "#f6f0e0",
          .BackgroundMain = "#b8e0f8",
          .Symbols =
              "BONUS sidedrum; TUBA shako; TRUMPET bugle; CYMBALS boots; SEVEN color=#c8402a; BAR3 color=#1f5a4a; "
              "BAR2 color=#1f5a4a; BAR1 color=#1f5a4a",
          .Music = "machine_music_fiesta",
          .Tunes = "15"});
    reels(R"(
          5 | BLANK:17? / TUBA:200 BAR1:300 CYMBALS:280 BAR2:220 TRUMPET:240 BAR1:260 SEVEN:150 CYMBALS:240 BAR3:190
              TRUMPET:180 BAR2:170
         13 | BLANK:17? / BAR1:280 TRUMPET:230 BAR2:230 CYMBALS:290 SEVEN:140 BAR1:250 TUBA:180 CYMBALS:210 BAR3:200
              BAR2:160 TRUMPET:140
         19 | BLANK:17? / CYMBALS:270 BAR1:270 TUBA:160 BAR2:220 TRUMPET:210 BAR1:240 CYMBALS:200 SEVEN:120 BAR3:190
              BONUS:20 BAR2:150
    )");
    // The last row takes any mix of the three uniform symbols: TUBA, CYMBALS, TRUMPET pays 1,
    // while three TUBA pay 60.
    lines(1, R"(
        SEVEN         100  all  SEVEN
        TUBA          60   all  TUBA
        TRUMPET       30   all  TRUMPET
        CYMBALS       15   all  CYMBALS
        BAR3          20   all  BAR3
        BAR2          12   all  BAR2
        BAR1          6    all  BAR1
        ANY BAR       2    all  BAR3 BAR2 BAR1
        FULL UNIFORM  1    all  TUBA TRUMPET CYMBALS
    )");
    // This is a copy of the rule that LIKE brought along, so LIKE has to come first. Without the
    // add below, the changes would stay in the copy.
    auto drums = added<PrizeDrums>();
    drums.CountsThis = true;
    // Each row is one drum, with weights that add up to 100. The first one averages 2.2 + 1.5 +
    // 0.92 + 1.8 + 3.4 = 9.82.
    drums.Drums = R"(
        20:11 50:3 2:46 30:6 10:34
        10:31 100:1 3:56 40:4 25:8
        15:19 75:2 5:68 30:3 20:8
        15:33 100:1 2:57 40:3 25:6
        15:20 50:2 5:69 40:3 20:6
        10:33 75:1 3:53 40:3 25:10
    )";
    add(drums);
    presets(
        "BONUS: 0 1 19 mini_game, SEVEN: 13 9 15 mega_win, TUBA: 1 13 5 mega_win, TRUMPET: 9 3 9 super_win, BAR3: 17 "
        "17 17 super_win");
    returns(0.9324, 0xf0ca6a4dc91b1704);

    // What follows holds for the higher bets: blanks weigh 19 instead of 17, and the return drops
    // from 0.9324 to 0.9264.
    fromBet(5000);
    blanks(19);
    returns(0.9264, 0x84fe6440897a0371);
}
