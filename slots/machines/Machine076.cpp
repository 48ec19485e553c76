#include "slots/engine/parts/Machine.h"

// One line of digits, which pays half the number that they spell. Noughts at its end are held while the others turn
// again, and a winged oil can offers stacks of money.
MACHINE(Machine076, "Last Pump to Plenty") {
    look({.Main = "#0f8a86",
          .Accent = "#fff0c0",
          .Buttons = "#e03a34",
          .InfoButton = "#2c5ab8",
          .BackgroundMain = "#ffb48a",
          .FreeGameMain = "#b090ff",
          .Symbols = "* ink=#0c3034",
          .Music = "machine_music_saloon",
          .DancesAwaited = 0});
    symbols("1 2 5 10 0 00 BL BONUS*");
    group("PRINTED", "1 2 5 10 0 00 BONUS");
    reels(R"(
          9 | BL:15 1:2 BL:15 2:1 BL:15 5:1 BL:17 1:2 BL:15 10:1 BL:15 1:1
          5 | BL:25 1:2 BL:25 2:1 BL:25 0:1 BL:25 1:3 BL:25 5:1 BL:25 2:2
          7 | BL:31 1:8 BL:31 2:5 BL:31 BONUS:2 BL:31 00:1 BL:31 5:1 BL:31 0:5
    )");
    reels("lucky", R"(
          0 | BL:10 1:7 BL:10 2:6 BL:10 5:6 BL:10 1:8 BL:10 10:7 BL:10 1:6
          0 | BL:25 1:2 BL:20 2:6 BL:25 5:1 BL:25 1:3 BL:25 5:1 BL:25 2:2
          0 | BL:25 1:8 BL:25 2:5 BL:30 1:2 BL:30 2:1 BL:29 5:1 BL:29 2:5
    )");
    lines(1, "NUMBER 0.5 any>=1 1 2 5 10 0 00");
    symbolsSpell();
    add(DigitRespins{.Two = {R"(
                1     2    5    10  BL
            0   10    10   4    1   500
            1   10    10   4    2   1600
            2   10    10   4    2   300
            5   10    10   4    2   100
            BL  1600  300  100  10  5387
                             )",
                             R"(
                1     2    5    10  BL
            0   1     1    1    1   1000
            1   1     1    1    1   500
            2   1     1    1    1   100
            5   1     1    1    1   50
            BL  500   100  10   1   7723
                             )"},
                     .First = {"1 2 5 10 BL \n 0 5000 2000 500 10 2490", "1 2 5 10 BL \n 0 5000 2000 500 10 2490"},
                     .Again = {"1 2 5 10 BL \n 0 2000 500 10 2 7488", "1 2 5 10 BL \n 0 500 50 10 1 9439"},
                     .LuckyReels = "lucky",
                     .Luck = 0.02});
    add(MoneyStacks{.When = "any=1 BONUS on line",
                    .Offers = R"(
        50+25+0.5:1 10+0.5+5:2 10+2.5+1:3 10+1+0.5:5 2.5+5+0.5:10 1.5+5+2:20 0.5+2.5+1:59
        50+2+1:1 2.5+25+1.5:2 10+2.5+1.5:3 5+1.5+2.5:5 5+2.5+0.5:10 0.5+5+1:20 1+2.5+0.5:59
        50+2.5+2:1 25+5+2.5:2 10+1.5+2:3 5+2.5+1.5:5 5+0.5+2:10 2.5+1.5+2:20 2.5+1+0.5:59
        2.5+50+0.5:1 10+2.5+5:2 10+5+1:3 10+1.5+1:10 5+0.5+2:20 1+2.5+1.5:10 0.5+1+1.5:54
        50+10+1:1 25+5+0.5:2 10+5+0.5:3 2.5+5+1:10 1.5+5+0.5:20 0.5+2+2.5:10 0.5+1.5+1:54
                    )",
                    .WorthTaking = "10.04915702 9.062933 7.8797 6.055 0"});
    add(WelcomeSpins{.Stops = "6: 0 0 5"});
    add(Suspense{.After = "PRINTED"});
    add(Suspense{.Name = "BonusSuspense", .Before = "BONUS", .OnLine = true, .Reels = "3", .Chance = 0.5});
    add(Landings{.When = "any>=1 1 2 5 10 0 00 on line"});
    add(Tips{.Says = "A BONUS ON THE LINE MAKES YOU FIVE OFFERS"});
    add(Greeting{.Symbols = "1 2 5 10 0 00 BONUS"});
    presets(R"(
        RANDOM RESPIN 1: 0 0 0 DigitRespins=always, RANDOM RESPIN 2: 0 5 0 DigitRespins=always
        BLANK BLANK O: 0 0 11 free_game, BLANK BLANK OO: 0 0 7, BLANK O O: 0 5 11
        BLANK O OO: 0 5 7, BONUS: 0 0 5 mini_game, BASE+BONUS: 1 1 5, No win: 0 0 0 no_win
        Small win: 0 0 3 small_win, Medium win: 0 0 9 medium_win, Super win: 0 9 9 super_win, Mega win: 1 1 1 mega_win
        Mega win1: 1 1 1 scripted_win, Mega win2: 1 1 3 scripted_win, Mega win3: 1 1 9 scripted_win
    )");
    tell("1 2 5 10", "The digits on the line make a number. You win half of it times your bet.");
    tell("0 00",
         "At the end of the line they are held, and the other reels turn once more. With some luck, all reels do so "
         "when the line stays empty.");
    tell("BONUS", "On the line it makes you five offers, one after the other. Take one, and its money is yours.");
    returns(0.9340, 0xf9bf169fd85be60d);

    forOthers(1);
    reels(R"(
          9 | BL:15 1:2 BL:14 2:2 BL:15 5:1 BL:17 1:2 BL:14 10:2 BL:15 1:1
          5 | BL:25 1:2 BL:25 2:1 BL:25 0:1 BL:25 1:3 BL:24 5:2 BL:25 2:2
          7 | BL:31 1:8 BL:31 2:5 BL:31 BONUS:2 BL:31 00:1 BL:31 5:1 BL:31 0:5
    )");
    returns(1.2079, 0x2528d8b931524702);
}
