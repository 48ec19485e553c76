/*
 * Describes a machine of three reels and one line with two tables of pays, one for fruit and bars
 * and one for the jackpots of the oranges. Each reel has an orange of its own, and by these the
 * jackpots tell which reels the oranges lie on.
 */
#include "slots/engine/parts/Machine.h"

// One line of fruit. Neighbouring oranges win the jackpot on the crates over them.
MACHINE(Machine165, "Orange Seller's Row") {
    look({.Main = "#d8701c",
          .Accent = "#fff0b0",
          .Buttons = "#2a7a4a",
          .InfoButton = "#b8342c",
          .Paper = "#fff6e0",
          .BackgroundMain = "#b8e0f4",
          .Symbols = "ORANGE_1 orange color=#f0861c; ORANGE_2 orange color=#f0861c; ORANGE_3 orange color=#f0861c; "
                     "WILD awning; "
                     "BLOSSOM blossom; JUICE juice; LEMON color=#e0b81c; SEVEN color=#c8342c; BAR3 color=#2a6a4a; BAR2 "
                     "color=#2a6a4a; BAR1 color=#2a6a4a",
          .Music = "machine_music_fiesta",
          .Tunes = ">5 >15"});
    oldTimer();
    // The three oranges look the same but are different symbols: ORANGE_1 is on the first strip
    // alone, ORANGE_2 on the second and ORANGE_3 on the third.
    symbols("ORANGE_1 ORANGE_2 ORANGE_3 WILD SEVEN JUICE BLOSSOM LEMON BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:20? / BAR1:262+ ORANGE_1:50 LEMON:150 BAR2:170 WILD:40 BLOSSOM:130 BAR3:140 ORANGE_1:40 BAR1:249+
              SEVEN:70 JUICE:100
          15 | BLANK:20? / LEMON:140 ORANGE_2:46 BAR2:180 JUICE:90 BAR1:262+ WILD:36 BAR3:140 ORANGE_2:40 BLOSSOM:120
              BAR1:249+ SEVEN:60
          3 | BLANK:20? / BAR2:170 ORANGE_3:40 BAR1:275+ SEVEN:50 BLOSSOM:110 LEMON:140 BAR1:236+ ORANGE_3:34 WILD:30
              BAR3:140 JUICE:80
    )");
    lines(1, R"(
        WILD     300  all  WILD
        SEVEN    150  all  SEVEN WILD
        JUICE    75   all  JUICE WILD
        BLOSSOM  40   all  BLOSSOM WILD
        BAR3     25   all  BAR3 WILD
        LEMON    20   all  LEMON WILD
        BAR2     15   all  BAR2 WILD
        BAR1     4.4  all  BAR1 WILD
        ANY BAR  1.1  all  BAR3 BAR2 BAR1 WILD
    )");
    // The minor rows pair the first reel with the second and the second with the third. Oranges on
    // the first and third alone fit no row, as they aren't neighbours. WILD is missing, so it
    // can't complete a jackpot.
    lines(1, R"(
        MAJOR    1000  all    ORANGE_1 ORANGE_2 ORANGE_3
        MINOR_A  50    any=2  ORANGE_1 ORANGE_2
        MINOR_B  50    any=2  ORANGE_2 ORANGE_3
    )");
    // Names and amounts are those of the rows above, so change both together.
    add(Jackpots{.Tiers = "MINOR_A 50, MINOR_B 50, MAJOR 1000"});
    awaits("all ORANGE_1 ORANGE_2 ORANGE_3 on line");
    add(Landings{.When = "any=2 ORANGE_2 ORANGE_3 on line"});
    // A blank goes before each symbol of a strip, which puts the symbols at odd stops: on the
    // first reel BAR1 is at 1 and ORANGE_1 at 3 and 15.
    presets("MAJOR: 3 15 3 mega_win, MINOR A: 15 3 1 super_win, MINOR B: 1 3 15 super_win, SEVEN: 19 21 7 super_win");
    tell("WILD", "Stands for any symbol on the line but oranges.");
    tell("ORANGE_1 ORANGE_2 ORANGE_3",
         "Two oranges side by side on the line win a Minor Jackpot, three win the Major Jackpot.");
    returns(0.9318, 0xa4918bcd06d9cf4a);
}
