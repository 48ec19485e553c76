/*
 * Sets up a one-line game with two ways to win: three symbols on the line, or three cranks in
 * sight, which turn a wheel. The wheel's condition does not name the line, so it is met by cranks
 * in any row. MONKEY is listed in every pay, which lets it stand for the others, but not in that
 * condition, so it can't replace a crank.
 */
#include "slots/engine/parts/Machine.h"

// One line of music, which wins seldom, but much. Three cranks anywhere in sight play the organ: its wheel is worth a
// hundred bets.
MACHINE(Machine026, "Street Organ Waltz") {
    look({.Main = "#6a1c4a",
          .Accent = "#ffd890",
          .Buttons = "#1f7a7e",
          .InfoButton = "#d8862a",
          .Paper = "#fbf2e0",
          .BackgroundMain = "#ffe8c8",
          .Symbols = "bonus crank; MONKEY monkey; PIPES pipes; DRUM drum; NOTES notes; SEVEN color=#b82a5a; BAR3 "
                     "color=#6a1c4a; BAR2 color=#6a1c4a; BAR1 color=#6a1c4a",
          .Wheel = "gold @notes #b82a5a #1f7a7e",
          .WheelGuests = "notes rises 90 190 90; notes rises 1190 190 90",
          .Music = "machine_music_carnival",
          .Tunes = "8 30"});
    oldTimer();
    symbols("bonus* MONKEY SEVEN PIPES DRUM NOTES BAR3 BAR2 BAR1 BLANK");
    // A blank comes before each symbol, so symbols have the odd stops and blanks the even ones.
    // The crank at stop 9 of the first reel is also in sight at 8 and 10, which gives it 10 + 200
    // + 10 of a weight of 1,958.
    reels(R"(
          3 | BLANK:10? / BAR3:160 PIPES:100 NOTES:150 BAR1:314+ bonus:200 MONKEY:50 DRUM:130 SEVEN:70 BAR2:190
              NOTES:170 BAR1:314+
          5 | BLANK:10? / bonus:190 DRUM:140 BAR3:150 PIPES:90 MONKEY:46 BAR1:304+ NOTES:160 SEVEN:80 DRUM:140 BAR1:304+
              BAR2:200
          7 | BLANK:10? / NOTES:180 BAR3:150 PIPES:110 SEVEN:60 MONKEY:40 BAR2:190 BAR3:150 DRUM:120 BAR1:417+
              bonus:194 PIPES:80
    )");
    lines(1, R"(
        MONKEY   1500  all  MONKEY
        SEVEN    200   all  SEVEN MONKEY
        PIPES    100   all  PIPES MONKEY
        DRUM     60    all  DRUM MONKEY
        NOTES    30    all  NOTES MONKEY
        BAR3     30    all  BAR3 MONKEY
        BAR2     16    all  BAR2 MONKEY
        BAR1     5.8   all  BAR1 MONKEY
        MUSIC    4     all  PIPES DRUM NOTES MONKEY
        ANY BAR  1.2   all  BAR3 BAR2 BAR1 MONKEY
    )");
    // Each wedge is a prize and its weight. The weights add up to 431 and prizes times weights to
    // 45,625, so a turn pays about 106 bets on average.
    add(Wheel{.When = "any>=3 bonus",
              .Wedges = "1000:11 25:45 50:40 100:35 25:40 75:45 500:20 50:45 25:40 250:25 75:40 25:45"});
    add(Landings{.When = "any>=1 bonus"});
    add(Tips{.Says = "THREE CRANKS ON THE LINE OR BESIDE ITS BLANKS TURN THE WHEEL"});
    presets("WHEEL: 9 1 19, MONKEY: 11 9 9 mega_win, SEVEN: 15 15 7 super_win, DRUM: 13 3 15 big_win");
    tell("MONKEY", "Stands for any symbol on the line but the crank.");
    tell("bonus",
         "Three cranks on the line or next to a blank on it turn the wheel of the organ, which pays 25 to 1,000 times "
         "your bet.");
    returns(0.9336, 0xa563e9659f2412d8);
}
