/*
 * Starts from Machine076 and gives it other strips and features. BONUS on the line opens the
 * suitcases, and Wheel2 then multiplies what they held, while WHEEL on the line turns the globe
 * for a prize or a jackpot. The look and the PickBoard refer to the second wheel by its name, so a
 * new name has to go into all three places.
 */
#include "slots/engine/parts/Machine.h"

// The digits of Last Pump to Plenty, with suitcases that are picked and a globe that turns.
MACHINE(Machine065, "Jetset Flapboard") {
    LIKE(Machine076);
    look({.Main = "#1e3448",
          .Accent = "#ffe27a",
          .Buttons = "#e8602c",
          .InfoButton = "#12a0a0",
          .BackgroundMain = "#ffc07a",
          .FreeGameMain = "#80d0ff",
          .Symbols = "* ink=#101c28; WHEEL globe",
          .Wheel = "silver #e8602c #1e4a6e; Wheel2 silver @suitcase #1a8ab0 #1e3448",
          .WheelGuests = "suitcase rides 200 655 90",
          .Music = "machine_music_classic",
          .DancesAwaited = 0});
    symbols("1 2 5 10 0 00 BL BONUS* WHEEL*");
    group("PRINTED", "1 2 5 10 0 00 BONUS WHEEL");
    // BONUS and WHEEL stand on the third reel alone, so a spin can bring one of them to the line
    // but not both.
    reels(R"(
          9 | BL:15 1:2 BL:15 2:1 BL:15 5:1 BL:17 1:2 BL:15 10:1 BL:15 1:1
          5 | BL:25 1:2 BL:25 2:1 BL:25 0:1 BL:25 1:3 BL:25 5:1 BL:25 2:2
          7 | BL:31 1:8 BL:31 2:5 BL:31 BONUS:2 BL:31 00:1 BL:30 5:1 BL:25 WHEEL:1 BL:25 0:5
    )");
    without("MoneyStacks");
    // The weights of DrawnPicks add up to 1000: 85% of the boards give three picks, 10% four and
    // 5% five, out of twelve suitcases.
    add(PickBoard{.When = "any=1 BONUS on line",
                  .DrawnPicks = "3:850 4:100 5:50",
                  .Prizes = "10:1 7.5:1 5:2 4:3 3:5 2.5:5 2:5 1.5:5 1:73",
                  .Wheel = "Wheel2",
                  .Title = "WHERE WOULD YOU LIKE TO GO?",
                  .Cover = "suitcase",
                  .Rows = "4 4 4",
                  .Left = "REMAINING",
                  .TellsCoins = true});
    // These weights add up to 10000, so GRAND comes once in 10000 turns, and 5 in more than half
    // of them.
    add(Wheel{.When = "any=1 WHEEL on line",
              .Wedges = "GRAND:1 MAJOR:5 MINOR:10 50:300 37.5:500 25:800 15:1000 10:2000 5:5384"});
    add(Wheel{.Name = "Wheel2",
              .Wedges = "20:1 15:2 10:5 8:5 6:5 5:5 4:30 3:200 2:1100",
              .Title = "MULTIPLIES WHAT YOU HAVE FOUND",
              .Reported = "pick_bonus"});
    add(Jackpots{.Tiers = "MINOR 62.5 0.000138, MAJOR 125 0.000138, GRAND 250 0.000055"});
    add(Tips{.Says = "BONUS AND WHEEL COUNT ONLY ON THE LINE"});
    // Stops count from 0 and include the blanks. On the third reel BONUS is stop 5 and WHEEL stop
    // 11, so a change to the strip moves them.
    presets(R"(
        RANDOM RESPIN 1: 0 0 0 DigitRespins=always, RANDOM RESPIN 2: 0 5 0 DigitRespins=always
        BLANK BLANK O: 0 0 13, BLANK BLANK OO: 0 0 7, BLANK O O: 0 5 13
        BLANK O OO: 0 5 7, BONUS: 0 0 5, BASE+BONUS: 1 1 5, WHEEL: 0 0 11, No win: 0 0 0
        Small win: 0 0 3, Medium win: 0 0 9, Super win: 0 9 9, Mega win: 1 1 1
    )");
    tell("BONUS", "On the line it lets you open three suitcases or more. Then a wheel multiplies what you have found.");
    tell("WHEEL", "On the line it turns the globe, where a prize of up to 50 times your bet or a jackpot is waiting.");
    returns(0.9358, 0xc3444fe82b40979d);
}
