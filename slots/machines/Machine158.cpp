/*
 * Describes a machine with five reels and 30 lines, where vans carry values instead of paying on
 * lines. ValuedCoins gives each SCAT2 an amount or a jackpot, HoldAndRespin collects them, and
 * Jackpots defines the tiers both refer to by name.
 */
#include "slots/engine/parts/Machine.h"

// 30 lines over five drums, paid from the left. Six vans that bring chips are held while every other place of the
// window spins again by itself, and a whole fleet of them wins the jackpot.
MACHINE(Machine158, "Chip Van Fleet") {
    look({.Main = "#c8502a",
          .Accent = "#fff0a0",
          .Buttons = "#2a7a9a",
          .InfoButton = "#6a4a9a",
          .Paper = "#f6f2e4",
          .BackgroundMain = "#f8d0a0",
          .Symbols = "SCAT2 chipvan; WILD driver; SEVEN color=#c83a2a; BURGER burger; SODA soda; KETCHUP ketchup; BAR3 "
                     "color=#2a5a7a; BAR2 color=#2a5a7a; BAR1 color=#2a5a7a",
          .Music = "machine_music_fiesta",
          .Tunes = "1 5 15"});
    oldTimer();
    symbols("WILD SEVEN BURGER SODA KETCHUP BAR3 BAR2 BAR1 SCAT2* BLANK");
    // Each strip has its three vans side by side, so one reel can bring several at once.
    reels(R"(
          4 | BLANK:230 BAR1:90 KETCHUP:60 BAR2:76 SODA:44 WILD:28? BAR3:60 SCAT2:11 SCAT2:15 SCAT2:11 BAR1:80
              BURGER:30 KETCHUP:50 BAR2:66 BLANK:230 SEVEN:22 BAR1:70 SODA:34
          9 | BLANK:230 BAR2:80 SODA:46 BAR1:96 WILD:28? KETCHUP:62 BURGER:32 BAR3:62 SCAT2:11 SCAT2:15 SCAT2:11
              BAR2:70 BLANK:230 SEVEN:20 BAR1:84 KETCHUP:46 BAR3:44
         13 | BLANK:230 KETCHUP:64 BAR1:94 BURGER:34 BAR2:78 SCAT2:11 SCAT2:15 SCAT2:11 SODA:48 BAR3:64 WILD:28?
              BAR1:80 BLANK:230 SEVEN:20 KETCHUP:44 BAR2:66
          2 | BLANK:230 BAR3:66 BAR1:92 SODA:46 BLANK:230 SEVEN:22 KETCHUP:62 BAR2:80 WILD:28? BAR1:76 BURGER:32
              SCAT2:11 SCAT2:15 SCAT2:11 BAR3:50 KETCHUP:42 BAR2:60
          7 | BLANK:230 SODA:48 BAR2:78 KETCHUP:60 BAR1:94 SCAT2:11 SCAT2:15 SCAT2:11 BURGER:30 BAR3:66 WILD:28?
              BAR2:64 BAR1:70 BLANK:230 SEVEN:20 SODA:30
    )");
    // SCAT2 has no row here, so vans never pay on a line. BURGER BURGER WILD from the left pays 1,
    // as three burgers.
    lines(30, R"(
        run with WILD  5    4    3
        WILD           150  30   6
        SEVEN          60   12   2
        BURGER         25   5    1
        SODA           12   2    0.6
        KETCHUP        6    1    0.4
        BAR3           6    1    0.4
        BAR2           3    0.6  0.2
        BAR1           3    0.6  0.2
    )");
    add(Jackpots{
        .Tiers = "MINI 10, MINOR 20, MAJOR 50, MEGA 500 0.001", .Announced = "MEGA", .Keys = "machine158_jackpot_*"});
    // The weights add up to 1295, and MAJOR has 10 of them. MEGA is not among the values: it is
    // named only as the prize for a full window. The tier names must match those in Jackpots.
    add(ValuedCoins{.Coin = "SCAT2",
                    .Values = "0.5:150 1:250 2:250 3:200 4:150 5:100 6:50 7:45 8:35 MINI:30 MINOR:25 MAJOR:10"});
    add(HoldAndRespin{.From = 6, .Chance = "1 in 8", .HardCell = "1 in 501", .FullWins = "MEGA"});
    add(Tips{.Says = "SIX VANS START RESPINS, AND THEN THEY PAY"});
    // In CASH_CHIP, stops 8 and 9 are the middle vans of the first two reels. With their
    // neighbours above and below they make six, just enough for From.
    presets("CASH_CHIP: 8 9 1 2 2 mini_game, FLEET: 8 9 6 12 6, SEVEN: 15 13 13 5 14 super_win");
    tell("WILD", "The driver stands for any symbol on a line but a van.");
    tell("SCAT2",
         "Six vans or more are held, and every other place spins again: three times, and three times anew after each "
         "van that joins them. Then all pay what is written on them. A full window wins the MEGA jackpot.");
    returns(0.9353, 0x949d1676e9d17978);
}
