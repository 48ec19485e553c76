/*
 * Describes a machine of three reels and one line, followed by a second set of reels after
 * forOthers. lines() pays for what reels() brings to the line, and Wheel adds a prize of its own
 * when WHEEL lands there. The second set keeps the symbols and the rows of pays, but puts its own
 * reels, wheel, presets and return in place of the first ones. Weights, pays and wedges together
 * make up the share in returns(), so none of them can change without it.
 */
#include "slots/engine/parts/Machine.h"

// One line of fruit, on which even a single cherry pays. The cartwheel in the middle of the last reel turns the great
// one.
MACHINE(Machine091, "Cherry Cart") {
    look({.Main = "#a81c28",
          .Accent = "#fff0b0",
          .Buttons = "#2a8a4a",
          .InfoButton = "#e8902a",
          .Paper = "#fffaf0",
          .BackgroundMain = "#c8ecfa",
          .Symbols =
              "WHEEL cartwheel; JACKPOT jackpot; H7 seven color=#c8202c; L7 seven color=#2a7a9a; PARASOL parasol; CONE "
              "icecream; CHERRY color=#d02030; BAR3 color=#2a6a3a; BAR2 color=#2a6a3a; BAR1 color=#2a6a3a",
          .Wheel = "wood #c8202c #2a8a4a",
          .WheelGuests = "cherries flies",
          .Music = "machine_music_fiesta",
          .Tunes = "5 >15"});
    oldTimer();
    symbols("WHEEL* JACKPOT H7 L7 PARASOL CONE CHERRY BAR3 BAR2 BAR1 BLANK");
    // The number after a symbol is the weight of its stop. BLANK:50 before the slash sets a blank
    // of that weight beside each listed symbol, so the last reel weighs 1620 + 11 * 50 = 2170 and
    // WHEEL lands on the line in 30 of 2170 spins.
    reels(R"(
          3 | BLANK:50? / PARASOL:170 BAR1:260 L7:130 BAR2:220 H7:90 CHERRY:60 BAR3:180 CONE:210 BAR1:260 JACKPOT:60
              CONE:200
          5 | BLANK:50? / CONE:200 L7:120 CHERRY:64 BAR2:210 BAR3:190 H7:100 CONE:200 PARASOL:180 BAR1:250 BAR2:210
              JACKPOT:56
          7 | BLANK:50? / CONE:220 L7:130 BAR2:230 BAR1:240 PARASOL:160 H7:80 BAR3:170 WHEEL:30 CHERRY:70 JACKPOT:50
              BAR1:240
    )");
    // A line is paid once, by the best row that fits: three H7 fit ANY 7 too, but win 150 and not
    // 175.
    lines(1, R"(
        CHERRY      1000  all    JACKPOT
        H7          150   all    H7
        L7          60    all    L7
        ANY 7       25    all    H7 L7
        PARASOL     40    all    PARASOL
        CONE        20    all    CONE
        3 CHERRIES  50    all    CHERRY
        BAR3        25    all    BAR3
        BAR2        15    all    BAR2
        BAR1        8     all    BAR1
        ANY BAR     3     all    BAR3 BAR2 BAR1
        2 CHERRIES  6     any=2  CHERRY
        1 CHERRY    2     any=1  CHERRY
    )");
    awaits("all JACKPOT on line");
    awaits("all H7 on line");
    awaits("any=3 CHERRY");
    add(Jackpots{.Tiers = "CHERRY 1000"});
    // Each wedge is a pay and its weight. The weights add up to 859 and a turn pays 24785 / 859 =
    // 28.9 bets on average, which makes about 0.40 of the return.
    add(Wheel{.When = "any=1 WHEEL on line",
              .Wedges = "500:7 10:80 30:30 15:80 50:25 20:80 100:15 40:50 25:75 150:10 15:80 30:30 80:12 25:60 40:35 "
                        "10:80 50:30 5:80"});
    add(Tips{.Says = "A WHEEL ON THE LINE TURNS THE GREAT ONE"});
    // Stops count from 0 and each symbol has a blank ahead of it, so symbol n, from 0, is stop 2n
    // + 1. WHEEL is number 7 on the last reel and so stop 15.
    presets("WHEEL: 5 1 15, JACKPOT: 19 21 19 mega_win, H7: 9 11 11 super_win, CHERRY: 11 5 17 big_win");
    tell("CHERRY", "Pays on the line: one twice your bet, two 6 times and three 50 times.");
    tell("JACKPOT", "Three of them on the line pay 1,000 times your bet.");
    tell("WHEEL", "In the middle of the last reel it turns the great cartwheel, which pays 5 to 500 times your bet.");
    returns(0.9287, 0x8f63278d503e15b7);

    forOthers(2);
    reels(R"(
          5 | BLANK:53? / BAR2:230 PARASOL:150 JACKPOT:50 L7:140 BAR1:250 H7:80 CHERRY:62 BAR3:170 PARASOL:160
              CONE:220 BAR1:250
          3 | BLANK:53? / JACKPOT:50 CONE:210 L7:130 BAR1:240 BAR3:180 PARASOL:170 BAR1:240 CHERRY:60 BAR2:220
              BAR3:180 H7:90
          9 | BLANK:53? / BAR2:210 L7:120 JACKPOT:44 BAR2:210 CHERRY:66 WHEEL:30 BAR1:250 CONE:200 PARASOL:170 H7:90
              BAR3:180
    )");
    // Takes the place of the wheel above and doesn't turn beside it. With 500 at weight 1, a turn
    // pays 22085 / 893 = 24.7 bets on average.
    add(Wheel{.When = "any=1 WHEEL on line",
              .Wedges = "500:1 10:90 30:30 15:80 50:25 20:80 100:15 40:50 25:75 150:10 15:80 30:30 80:12 25:60 40:35 "
                        "10:90 50:30 5:100"});
    // These reels have another order of symbols, so the stops have to be given anew.
    presets("WHEEL: 7 3 11, JACKPOT: 5 1 5 mega_win, H7: 11 21 19 super_win, CHERRY: 13 15 9 big_win");
    returns(0.8767, 0xc9b8b76817b52e66);
}
