/*
 * Describes a machine of three reels and five lines: the three rows and both diagonals. Line wins
 * and turns of the wheel are separate: no row of pays names WHEEL, and Wheel looks only for lines
 * that are full of it. About a third of the return comes from the wheel, the rest from the rows,
 * where STEAMER stands in for the others.
 */
#include "slots/engine/parts/Machine.h"

// Five lines along the river. Each of them that is full of paddle wheels turns the great one of the steamer.
MACHINE(Machine092, "Paddle Steamer Belle") {
    look({.Main = "#173a6a",
          .Accent = "#ffe0a0",
          .Buttons = "#c8382c",
          .InfoButton = "#c8861c",
          .Paper = "#f8f4e8",
          .BackgroundMain = "#f0a08a",
          .Symbols = "WHEEL paddle; STEAMER steamer; CAPTAIN captain; WHISTLE whistle; ANCHOR color=#27466e; SEVEN "
                     "color=#c8282c; BAR3 color=#173a6a; BAR2 color=#173a6a; BAR1 color=#173a6a",
          .Wheel = "gold @captain #c8382c #1c4a8a",
          .WheelGuests = "particle/glow rises 212 40 130; particle/glow rises 1068 40 130",
          .Music = "machine_music_saloon",
          .Tunes = "5 25"});
    oldTimer();
    symbols("WHEEL* STEAMER SEVEN CAPTAIN WHISTLE ANCHOR BAR3 BAR2 BAR1 BLANK");
    // A weight says how often its stop comes to the middle row. In the rows above and below, a
    // symbol comes as often as its neighbours do: STEAMER:60 on the first reel lies between two
    // WHISTLE:110, so it shows there with 110 of 2254. Moving a symbol therefore changes the
    // return even if its weight stays.
    reels(R"(
          2 | WHEEL:128 WHEEL:128 BAR2:120 BAR1:130 CAPTAIN:90 ANCHOR:120 BAR2:120 BAR3:110 CAPTAIN:90 ANCHOR:120
              BAR1:130 WHEEL:128 ANCHOR:120 SEVEN:80? BAR2:120 WHISTLE:110 STEAMER:60 WHISTLE:110 BAR3:110 BAR1:130
          9 | BAR3:110 BAR2:120 WHEEL:124 WHISTLE:100 STEAMER:54 BAR2:120 CAPTAIN:100 WHEEL:124 WHEEL:124 WHISTLE:100
              BAR1:130 SEVEN:90? BAR3:110 WHISTLE:100 BAR1:130 BAR2:120 ANCHOR:120 BAR1:130 ANCHOR:120 CAPTAIN:100
          5 | SEVEN:80? WHEEL:126 BAR2:110 BAR3:120 BAR1:130 BAR2:110 CAPTAIN:90 ANCHOR:110 BAR3:120 STEAMER:50
              BAR1:130 WHISTLE:110 ANCHOR:110 WHEEL:126 WHEEL:126 CAPTAIN:90 ANCHOR:110 WHISTLE:110 BAR2:110 BAR1:130
    )");
    // STEAMER is named in each row, which is what makes it wild. Three of them fit all rows and
    // win the best, 100.
    lines(5, R"(
        STEAMER  100  all  STEAMER
        SEVEN    25   all  SEVEN STEAMER
        CAPTAIN  10   all  CAPTAIN STEAMER
        WHISTLE  5    all  WHISTLE STEAMER
        ANCHOR   3    all  ANCHOR STEAMER
        BAR3     5    all  BAR3 STEAMER
        BAR2     2    all  BAR2 STEAMER
        BAR1     1.2  all  BAR1 STEAMER
    )");
    // The weights add up to 254, and a turn pays 3825 / 254 = 15 bets on average.
    add(Wheel{
        .When = "all WHEEL on lines", .ForEachLine = true, .Wedges = "5:80 500:1 10:70 50:5 20:20 100:3 15:60 25:15"});
    add(Tips{.Says = "THREE PADDLE WHEELS ON A LINE TURN THE GREAT ONE"});
    // There are no blanks between these symbols, so stops are plain places in the lists. TWO TURNS
    // stops at the first of two neighbouring wheels on each reel, which fills two rows.
    presets("WHEEL: 0 2 1, TWO TURNS: 0 7 13, STEAMER: 16 4 9 mega_win, SEVEN: 13 11 0 super_win");
    tell("STEAMER", "Stands for any symbol on a line but the paddle wheel.");
    tell("WHEEL",
         "Three paddle wheels on a line turn the great one, once for each such line. It pays 5 to 500 times your bet.");
    returns(0.9379, 0x28b9422130f01863);
}
