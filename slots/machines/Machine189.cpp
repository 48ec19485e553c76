/*
 * Sets up a three-reel machine with one line and a multiplying reel beside it. The line is judged
 * first; if a WILD takes part in the win, SideReel turns the strip called coach, and the symbol it
 * stops on multiplies the prize. A posthorn without a win does not turn it.
 */
#include "slots/engine/parts/Machine.h"

// One line of mountain mail. A posthorn in a win calls the coach: the reel at the left turns, and multiplies.
MACHINE(Machine189, "Mountain Posthorn") {
    look({.Main = "#c8901a",
          .Accent = "#fff0b0",
          .Buttons = "#2a4a7a",
          .InfoButton = "#b83a2c",
          .Paper = "#f8f2dc",
          .BackgroundMain = "#f0d8f0",
          .Symbols = "WILD posthorn; COACH mailcoach; HORSE coachhorse; LETTER sealedletter; STAMP poststamp; SEVEN "
                     "color=#b82a2c",
          .Music = "machine_music_snow",
          .Tunes = "10 25"});
    oldTimer();
    symbols("WILD COACH SEVEN HORSE LETTER STAMP BLANK");
    symbols("X2=2 X3=3 X4=4 X5=5 X7=7 X10=10 X12=12 X15=15 X20=20 X50=50");
    reels(R"(
          7 | BLANK:40? / SEVEN:110 HORSE:130 STAMP:255+ LETTER:180 WILD:30 HORSE:116 COACH:90 STAMP:228+ LETTER:162
              WILD:28 STAMP:204+
         11 | BLANK:40? / LETTER:166 STAMP:255+ HORSE:120 SEVEN:102 STAMP:228+ COACH:82 LETTER:150 WILD:28 STAMP:204+
              HORSE:108 WILD:24
          3 | BLANK:40? / WILD:26 LETTER:152 SEVEN:92 STAMP:255+ HORSE:110 WILD:22 STAMP:228+ LETTER:136 HORSE:98
              STAMP:204+ COACH:76
    )");
    // The weights add up to 79, so X50 comes once in 79 turns, and the mean factor is 531 / 79,
    // about 6.7.
    reels("coach", R"(
          0 | X50:1 X20:3 X15:3 X12:5 X10:6 X7:7 X5:20 X4:14 X3:11 X2:9
    )");
    lines(1, R"(
        WILD     200  all  WILD
        COACH    80   all  COACH WILD
        SEVEN    40   all  SEVEN WILD
        HORSE    12   all  HORSE WILD
        LETTER   5    all  LETTER WILD
        STAMP    2    all  STAMP WILD
        MAIL     1    all  LETTER STAMP WILD
    )");
    add(SideReel{.Name = "Coach", .Reel = "coach", .IsAfterWins = true, .TurnedBy = "WILD", .BuildsUp = 10});
    add(Landings{.When = "any>=1 WILD on line"});
    add(Tips{.Says = "A POSTHORN IN A WIN TURNS THE REEL THAT MULTIPLIES IT"});
    // HORN stops on HORSE WILD HORSE, worth 12, of which the coach makes 24 to 600. COACH shows
    // three coaches without a posthorn, so its 80 is not multiplied.
    presets("WILD: 9 15 1 mega_win, COACH: 13 11 21 mega_win, HORN: 3 15 9 super_win, SEVEN: 1 7 5 super_win");
    tell("WILD",
         "The posthorn stands for any symbol on the line. If it is in a win, the reel at the left turns and multiplies "
         "it by 2 to 50.");
    returns(0.9293, 0x49192e1a9849be52);
}
